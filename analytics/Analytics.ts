import { AnalyticsCore } from './AnalyticsCore'
import { MixpanelPlugin } from './MixpanelPlugin'

type Settings = {
  mixpanel: ConstructorParameters<typeof MixpanelPlugin>[0]
  isLoggingEnabled?: boolean
}

/** The core with the plugin that an app reports through. */
export class Analytics {
  readonly instance: AnalyticsCore

  constructor({ mixpanel, isLoggingEnabled }: Settings) {
    this.instance = new AnalyticsCore({ plugins: [new MixpanelPlugin(mixpanel)], isLoggingEnabled })
  }
}
