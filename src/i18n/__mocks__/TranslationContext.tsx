// What `jest.mock('…/TranslationContext')` gives: no provider is needed, and a text is the last word of its key.
const texts = { i18n: { t: (key: string) => key.split('.').at(-1) } }

export const useAppTranslations = () => texts
