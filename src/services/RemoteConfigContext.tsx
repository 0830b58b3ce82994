import { type ReactNode, useEffect, useState } from 'react'
import { onForeground } from '../platform/appState'
import { createFieldContext } from './fieldContext'
import { logError } from './logging'
import { type RemoteConfig, remoteConfig } from './remoteConfig'

/** `isSettled` once the first asking has ended, with an answer or without. */
const [Provider, useFields] = createFieldContext<RemoteConfig & { isSettled: boolean }>('RemoteConfigContext')
export const useRemoteConfigContext = useFields

const AT_START: RemoteConfig = { mandatoryUpdate: false, maintenanceScreen: false, userOrigins: [] }

/** Asks at the start, and when the app comes back after the last answer has grown old. */
export function RemoteConfigContextProvider({ children }: { children: ReactNode }) {
  const [config, setConfig] = useState(AT_START)
  const [isSettled, setIsSettled] = useState(false)

  useEffect(() => {
    const update = () =>
      remoteConfig
        .update()
        .then(setConfig)
        .catch(error => logError(`Error in RemoteConfigContextProvider.updateConfig —> ${error}`))
    void update().then(() => setIsSettled(true))
    return onForeground(() => remoteConfig.isOld() && void update())
  }, [])

  return <Provider value={{ ...config, isSettled }}>{children}</Provider>
}
