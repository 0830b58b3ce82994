/** Only needed in browsers. */
export const UsernameField = (_props: { value: string }) => null
