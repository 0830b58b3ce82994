export { Analytics } from './Analytics'
export { AnalyticsCore, type AnalyticsPlugin, type Properties } from './AnalyticsCore'
export { createOutbox } from './createOutbox'
export { type AnalyticsEvent, MixpanelPlugin } from './MixpanelPlugin'
