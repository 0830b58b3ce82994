import { BannerEventTracker } from '@brenvo/banner-tracker'
import { eventsCollectorServiceUrl } from './config'
import { registerSignOutStep } from './signIn'

export const bannerTrackerSingleton = BannerEventTracker.getInstance(
  eventsCollectorServiceUrl,
  'JIX Mobile App',
)

registerSignOutStep('banner tracker', () => bannerTrackerSingleton.reset())
