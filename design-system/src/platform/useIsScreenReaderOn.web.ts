/** Browsers don't tell. There, screen readers press a control itself, even if something covers it. */
export const useIsScreenReaderOn = () => false
