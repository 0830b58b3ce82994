import { AnalyticsCore } from '@brenvo/analytics'
import { useState } from 'react'
import { useSubmit } from '../../../components/hooks/useSubmit'
import { showGenericError } from '../../../components/snackbar/errorMessages'
import { usePostUserSources } from '../../../data/userHooks'
import { useAnalyticsContext } from '../../../services/AnalyticsContext'
import { useOfflineStatus } from '../../../services/connection'
import { inTime } from '../../../services/inTime'
import { logError } from '../../../services/logging'
import { registrationDate } from '../../../services/pageNames'
import { useRemoteConfigContext } from '../../../services/RemoteConfigContext'
import { useLogin } from '../../../services/signInState'
import { useUserId } from '../userStore'

const { Events } = AnalyticsCore

/** The key of the choice that people write themselves. */
const OTHER = 'other'

export function useUserOriginScreen() {
  const { userOrigins } = useRemoteConfigContext(['userOrigins'])
  const { analytics } = useAnalyticsContext(['analytics'])
  const { userId } = useUserId()
  const { isOffline } = useOfflineStatus()
  const { handleLogin: navigateToApp } = useLogin()
  /** By label, in the order of the first presses. */
  const [selection, setSelection] = useState<ReadonlyMap<string, boolean>>(new Map())
  /** There is none while its choice is off. */
  const [freeText, setFreeText] = useState<string>()

  const { mutateAsync: postSources, mutate: postSourcesLater } = usePostUserSources({
    onError: error => {
      logError(`Error in UserOriginScreen.usePostUserSources.onError —> ${JSON.stringify(error.body)}`)
      showGenericError()
    },
  })
  const { submit, button, isSending } = useSubmit({
    isRepeatable: true,
    send: async () => {
      const labels = [...selection.keys()].filter(label => selection.get(label))
      const sources = freeText ? [freeText, ...labels] : labels
      analytics?.track(Events.clickNextSourceScreen, { 'Source Selected': sources, ...registrationDate() })
      if (sources.length === 0) return
      const answers = { userUuid: userId, sources }
      if (!isOffline) return inTime(postSources(answers))
      // The answers wait for the line, and the person doesn't. He goes first: a sign-in drops all that waits.
      await navigateToApp()
      postSourcesLater(answers)
    },
    onSuccess: () => navigateToApp(),
    // our curiosity keeps nobody out
    onFailure: () => void navigateToApp(),
  })

  const onSelectOrigin = (key: string, label: string) => {
    if (key === OTHER) setFreeText(before => (before === undefined ? '' : undefined))
    else setSelection(before => new Map(before).set(label, !before.get(label)))
  }

  return {
    chips: userOrigins.map(({ key, label }, index) => ({
      testID: `user-origin-${index}`,
      text: label,
      isSelected: key === OTHER ? freeText !== undefined : Boolean(selection.get(label)),
      onPress: () => onSelectOrigin(key, label),
    })),
    freeText,
    setFreeText,
    submit,
    button: { ...button, disabled: isSending },
    skip: () => {
      analytics?.track(Events.clickSkipSourceScreen, registrationDate())
      void navigateToApp()
    },
  }
}
