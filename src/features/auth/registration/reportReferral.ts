import { Analytics } from '../../../services/eventAnalytics'
import { trackAction } from '../../../services/logging'
import { RegistrationStore } from './registrationStore'

/** Credits a step to the campaign that brought the person here, if one did. */
export function reportReferral(event: string) {
  if (!RegistrationStore.referralTracking) return
  const { source, medium, campaign, additional = '' } = RegistrationStore.referralTracking
  const parameters = {
    event_name: event,
    utm_source: source,
    utm_medium: medium,
    utm_campaign: campaign,
    additional,
  }
  Analytics.logEvent(event, parameters)
  void trackAction(event, parameters)
}
