export { AnalyticsCore, type AnalyticsPlugin, type Properties } from './AnalyticsCore'
export { type AnalyticsEvent, MixpanelPlugin } from './MixpanelPlugin'
