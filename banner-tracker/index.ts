export {
  type BannerEvent,
  BannerEventTracker,
  isObjectTruthy,
  type TrackerClientConfiguration,
  type TrackerLogEntry,
  type TrackerMerchantContext,
  type TrackerUserInfo,
} from './BannerEventTracker'
