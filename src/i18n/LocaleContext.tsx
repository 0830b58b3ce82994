// STAND-IN, its owner replaces it
import { type ReactNode, useState } from 'react'
import { createFieldContext } from '../services/fieldContext'

type Value = {
  appLocale: string
  setNewAppLocale: (l: string) => void
  setLocaleToUpdateWith: (l: string) => void
}
const [Provider, useFields] = createFieldContext<Value>('LocaleContext')
export const useLocaleContext = useFields
export function LocaleContextProvider({ children }: { children: ReactNode }) {
  const [appLocale, setNewAppLocale] = useState('de-DE')
  return (
    <Provider value={{ appLocale, setNewAppLocale, setLocaleToUpdateWith: () => undefined }}>
      {children}
    </Provider>
  )
}
