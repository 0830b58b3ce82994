/** Only needed in browsers. */
export const getPrefixProps = (_prefix: string) => ({})
