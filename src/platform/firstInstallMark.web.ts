/** Browsers forget everything about a site together. */
export const firstInstallMark = { isSet: (): boolean => true, set: (): void => undefined }
