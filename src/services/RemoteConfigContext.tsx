import { type ReactNode, useEffect, useState } from 'react'
import { onForeground } from '../platform/appState'
import { createFieldContext } from './fieldContext'
import { logError } from './logging'
import { type RemoteConfig, remoteConfig } from './remoteConfig'

const [Provider, useFields] = createFieldContext<RemoteConfig>('RemoteConfigContext')
export const useRemoteConfigContext = useFields

const AT_START: RemoteConfig = { mandatoryUpdate: false, maintenanceScreen: false, userOrigins: [] }

/** Asks at the start, and when the app comes back after the last answer has grown old. */
export function RemoteConfigContextProvider({ children }: { children: ReactNode }) {
  const [config, setConfig] = useState(AT_START)

  useEffect(() => {
    const update = () =>
      remoteConfig
        .update()
        .then(setConfig)
        .catch(error => logError(`Error in RemoteConfigContextProvider.updateConfig —> ${error}`))
    void update()
    return onForeground(() => remoteConfig.isOld() && void update())
  }, [])

  return <Provider value={config}>{children}</Provider>
}
