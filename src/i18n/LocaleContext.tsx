import { type ReactNode, useEffect, useState, useSyncExternalStore } from 'react'
import { queryClient } from '../data/queryClient'
import { useGetUserProfile, usePatchUserProfileInfo } from '../data/userHooks'
import { createFieldContext } from '../services/fieldContext'
import { logError } from '../services/logging'
import { registerSignOutStep } from '../services/signIn'
import { AuthenticationState, useAuthenticationState } from '../services/signInState'
import { useOnForeground } from '../services/useOnForeground'
import { decideLocale } from './decideLocale'
import { type LocaleSupported, mapBELocaleFromLocize } from './languages'
import {
  fetchStoredLocale,
  followStoredLocales,
  readPendingLocale,
  setPendingLocale,
  storeLocale,
} from './storedLocale'

type LocaleContext = {
  appLocale: LocaleSupported
  setNewAppLocale: (locale: LocaleSupported) => void
  /** Notes a language that the profile must learn after the next sign-in. */
  setLocaleToUpdateWith: (locale?: LocaleSupported) => void
  /** Counts choices and returns to the app: reasons to try again what failed. */
  attempt: number
}

const [Provider, useFields] = createFieldContext<LocaleContext>('LocaleContext')
export const useLocaleContext = useFields

// what one person's profile never learnt is not for the next one's
registerSignOutStep('language', () => setPendingLocale(undefined))

/** The language of the app: chosen here, or in the profile by way of another device. */
export function LocaleContextProvider({ children }: { children: ReactNode }) {
  const { authenticationState } = useAuthenticationState()
  const isSignedIn = authenticationState === AuthenticationState.AUTHENTICATED
  const chosen = useSyncExternalStore(followStoredLocales, () => fetchStoredLocale().appLocale)
  const pending = useSyncExternalStore(followStoredLocales, readPendingLocale)
  const [attempt, setAttempt] = useState(0)
  const { teachProfile, taughtProfile } = useTeachProfile()

  const profile = useGetUserProfile({
    enabled: isSignedIn && !pending,
    staleTime: 0,
    refetchOnMount: 'always',
  })
  const { id, attributes } = profile.data?.data ?? {}
  // a service that takes a language and never shows it would otherwise be told without end
  const isWithoutLanguage = id !== undefined && id !== taughtProfile
  const profileLanguage = attributes?.language || (isWithoutLanguage ? null : undefined)
  const { show, teach } = decideLocale({ isSignedIn, profileLanguage, pending, chosen })

  // biome-ignore lint/correctness/useExhaustiveDependencies: each attempt sends anew
  useEffect(() => {
    if (teach) teachProfile(teach)
  }, [teach, attempt])

  // the device's own language counts as chosen from the first start on
  useEffect(() => storeLocale(chosen), [chosen])

  useOnForeground(() => {
    if (!isSignedIn) return
    if (pending && countOpen() === 0) setAttempt(attempt + 1)
    void profile.refetch()
  })

  const setNewAppLocale = (locale: LocaleSupported) => {
    storeLocale(locale)
    // noted before it is sent: the app may be closed in between
    if (isSignedIn) setPendingLocale(locale)
    setAttempt(attempt + 1)
  }
  const value = { appLocale: show, setNewAppLocale, setLocaleToUpdateWith: setPendingLocale, attempt }
  return <Provider value={value}>{children}</Provider>
}

/** They go out one after the other, so that the last choice is the one that stays. */
const scope = { id: 'profile-language' }
const countOpen = () => queryClient.isMutating({ predicate: ({ options }) => options.scope?.id === scope.id })

function useTeachProfile() {
  const [taughtProfile, setTaughtProfile] = useState<string>()
  const { mutate } = usePatchUserProfileInfo({
    scope,
    onSuccess: (answer, { language }) => {
      setTaughtProfile(answer?.data?.id)
      if (countOpen() === 1 && readPendingLocale() === language) setPendingLocale(undefined)
    },
    onError: ({ body }) =>
      logError(
        `Error in LocaleContextProvider.usePatchUserProfileInfo.onError -> ${JSON.stringify(body ?? null)}`,
      ),
  })
  const teachProfile = (locale: LocaleSupported) => mutate({ language: mapBELocaleFromLocize(locale) })
  return { teachProfile, taughtProfile }
}
