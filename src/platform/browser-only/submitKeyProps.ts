/** Only needed in browsers. */
export const getSubmitKeyProps = () => ({})
