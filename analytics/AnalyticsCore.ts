import { Events } from './events'
import { Screens } from './screens'

export type Properties = Record<string, unknown>

/** A service that receives what people do. */
export type AnalyticsPlugin = {
  identify(userId: string): Promise<void>
  track(event: string, properties?: Properties): void
  reset(): void
  setGlobalProperties(properties: Properties): void
}

/** The applications that report to the same service. */
export const Client = {
  App: 'App',
  Web: 'Web',
  Backoffice: 'Backoffice',
  'Brenvo Website': 'Brenvo Website',
  'Merchant Center': 'Merchant Center',
} as const

export const UserType = {
  Merchant: 'Merchant',
  Customer: 'Customer',
  'Customer Success': 'Customer Success',
} as const

/** Hands each call on to every plugin, in their order. */
export class AnalyticsCore {
  static readonly Events = Events
  static readonly Screens = Screens
  static readonly Client = Client
  static readonly UserType = UserType

  private readonly plugins: AnalyticsPlugin[]

  constructor(plugins: AnalyticsPlugin[]) {
    this.plugins = plugins
  }

  /** Succeeds even when a plugin could not identify the user. */
  async identify(userId: string): Promise<void> {
    await Promise.allSettled(this.plugins.map(plugin => plugin.identify(userId)))
  }

  track(event: string, properties?: Properties) {
    for (const plugin of this.plugins) plugin.track(event, properties)
  }

  /** Forgets the user. */
  reset() {
    for (const plugin of this.plugins) plugin.reset()
  }

  /** These ride along on every later event; a property without a value stops doing so. */
  setGlobalProperties(properties: Properties) {
    for (const plugin of this.plugins) plugin.setGlobalProperties(properties)
  }
}
