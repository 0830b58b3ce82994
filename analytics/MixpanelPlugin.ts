import type { AnalyticsPlugin, Properties } from './AnalyticsCore'
import { createOutbox } from './createOutbox'

export type AnalyticsEvent = { name: string; properties: Properties }

type Settings = {
  token: string | undefined
  /** Keeps who is using the app over restarts. */
  storage: { getItem(key: string): string | null | undefined; setItem(key: string, value: string): void }
  /** Delivers one event; a refusal fails with its `status`. Absent where the service has no address. */
  send: ((event: AnalyticsEvent, token: string) => Promise<void>) | undefined
}

type Identity = { deviceId: string; userId?: string }

const STORAGE_KEY = 'PRODUCT_ANALYTICS'

const newDevice = (): Identity => ({ deviceId: `${Date.now()}-${Math.random().toString(36).slice(2)}` })

/** Reports to the product-analytics service. */
export class MixpanelPlugin implements AnalyticsPlugin {
  private readonly storage: Settings['storage']
  private readonly outbox
  private identity: Identity | undefined
  private globalProperties: Properties = {}

  constructor({ token, storage, send }: Settings) {
    if (!token) throw new Error('Error in MixpanelPlugin.constructor —> no mixpanel token provided')
    if (!send)
      throw new Error('Error in MixpanelPlugin.constructor —> no MixpanelPlugin instance was created')
    this.storage = storage
    this.outbox = createOutbox<AnalyticsEvent>(event => send(event, token))
  }

  async identify(userId: string) {
    this.remember({ ...this.who(), userId })
  }

  track(name: string, properties?: Properties) {
    const everywhere = { ...this.globalProperties, ...this.who(), time: Date.now() }
    this.outbox.add({ name, properties: { ...everywhere, ...properties } })
  }

  reset() {
    this.remember(newDevice())
    this.outbox.clear()
  }

  setGlobalProperties(properties: Properties) {
    this.globalProperties = { ...this.globalProperties, ...properties }
  }

  /** Read at the first need: the store may not be open when the app's files load. */
  private who(): Identity {
    if (this.identity) return this.identity
    try {
      this.identity = JSON.parse(this.storage.getItem(STORAGE_KEY) ?? '')
    } catch {
      // nothing stored yet, or damaged
    }
    return this.identity ?? this.remember(newDevice())
  }

  private remember(identity: Identity) {
    this.identity = identity
    this.storage.setItem(STORAGE_KEY, JSON.stringify(identity))
    return identity
  }
}
