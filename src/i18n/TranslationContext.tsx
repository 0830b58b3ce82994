// STAND-IN, its owner replaces it
import { type ReactNode, useState } from 'react'
import { createFieldContext } from '../services/fieldContext'
import { initI18n } from './initI18n'
import type { AppTexts } from './translate'

const [Provider, useFields] = createFieldContext<{ i18n: AppTexts }>('TranslationContext')
export const useAppTranslations = useFields
export function TranslationContextProvider({ children }: { children: ReactNode }) {
  const [i18n] = useState(() => initI18n('de-DE'))
  return <Provider value={{ i18n }}>{children}</Provider>
}
