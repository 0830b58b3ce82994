export {
  type BannerEvent,
  BannerEventTracker,
  type TrackerClientConfiguration,
  type TrackerMerchantContext,
  type TrackerUserInfo,
} from './BannerEventTracker'
