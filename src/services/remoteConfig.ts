import { deviceFacts } from '../platform/deviceFacts'
import { fetchRemoteValues } from '../platform/remoteConfig'
import { remoteConfigUrl } from './config'
import { Analytics, analyticsKeys } from './eventAnalytics'
import { safeJsonParse } from './safeJsonParse'
import { Storage } from './storage'

type UserOrigin = { key: string; label: string }
export type RemoteConfig = {
  /** This version of the app must be replaced from the store. */
  mandatoryUpdate: boolean
  maintenanceScreen: boolean
  /** Answers to where a new user heard of the app. */
  userOrigins: UserOrigin[]
}

/** Seconds for which fetched values count as new. */
const FETCH_INTERVAL = 600
const ATTEMPTS = 10
const STORAGE_KEY = 'REMOTE_CONFIG'

type Fetched = { values: Record<string, string>; fetchedAt: number }
type Inputs = { fetchValues: (() => Promise<Record<string, string>>) | undefined; appVersion: string }

/** Keeps what was fetched last, so that a version that must go can't get past by starting offline. */
export function createRemoteConfig({ fetchValues, appVersion }: Inputs) {
  let fetched: Fetched | undefined

  function latest(): Fetched {
    fetched ??= safeJsonParse<Fetched>(Storage.getItem(STORAGE_KEY) || 'null') ?? { values: {}, fetchedAt: 0 }
    return fetched
  }

  // a clock that was set back must not make old values new
  const isOld = () => Math.abs(Date.now() - latest().fetchedAt) > FETCH_INTERVAL * 1000

  async function fetchAnew() {
    for (let attempt = 0; fetchValues && attempt < ATTEMPTS; attempt++) {
      try {
        fetched = { values: { ...(await fetchValues()) }, fetchedAt: Date.now() }
        Storage.setItem(STORAGE_KEY, JSON.stringify(fetched))
        return
      } catch (error) {
        const customMessage = 'remoteConfig().fetch() failed'
        Analytics.logEvent(analyticsKeys.errors.errorGettingRemoteConfig, {
          customMessage,
          error: `${error}`,
        })
      }
    }
  }

  function readList<Entry>(key: string): Entry[] {
    const list = safeJsonParse<Entry[]>(latest().values[key] || '[]')
    return Array.isArray(list) ? list : []
  }

  return {
    isOld,
    async update(): Promise<RemoteConfig> {
      if (isOld()) await fetchAnew()
      const inMaintenance = readList<string>('lumaroMaintenanceScreen')
      return {
        mandatoryUpdate: readList<string>('lumaroMustUpdateApp').includes(appVersion),
        maintenanceScreen: inMaintenance.includes(appVersion) || inMaintenance.includes('all'),
        userOrigins: readList<UserOrigin>('lumaroUserOrigins').filter(origin => origin?.key && origin.label),
      }
    },
  }
}

export const remoteConfig = createRemoteConfig({
  fetchValues: remoteConfigUrl ? fetchRemoteValues.bind(undefined, remoteConfigUrl) : undefined,
  appVersion: deviceFacts.appVersion,
})
