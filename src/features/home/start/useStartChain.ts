import { useEffect, useEffectEvent } from 'react'
import { usePopupContext } from '../../../components/popup/PopupContext'
import { useIsScreenActive } from '../../../services/useIsScreenActive'
import { useMerchantContext } from '../../merchants/MerchantContext'
import { useBlockerPopup } from '../../merchants/terms/useBlockerPopup'
import { usePartnerTerms } from '../../merchants/terms/usePartnerTerms'
import { useConsentBasedCampaignContext } from '../../promotions/consent/ConsentBasedCampaignContext'
import { useConsentBasedCampaignPopup } from '../../promotions/consent/useConsentBasedCampaignPopup'
import { useOrderReminder } from '../../reminder/useOrderReminder'
import { useNewLookModalContext } from '../../tour/NewLookModalContext'
import { useTutorialContext } from '../../tour/TutorialContext'
import { useOnboardingTour } from '../../tour/useOnboardingTour'
import { isInPlainView, nextStartQuestion, type StartQuestion } from './startChain'

/** A question waits until screens and popups have stopped moving, and is dropped if the answer changes meanwhile. */
const SETTLING_TIME = 350

/** Asks Home's questions, one after the other, and tells when none is in the way. */
export function useStartChain(home: Parameters<typeof useOnboardingTour>[0]) {
  const { getEnqueuedPopupIds } = usePopupContext(['getEnqueuedPopupIds'])
  // the terms can't be put off, so their popup doesn't wait
  useBlockerPopup({ isUndismissable: true })
  const askAboutCampaigns = useConsentBasedCampaignPopup()
  const { offerTour, startTour } = useOnboardingTour(home)
  const { isReminderDue, offerReminder } = useOrderReminder()
  const facts = { ...useStartFacts(), isReminderDue }
  const question = nextStartQuestion(facts)

  const ask = useEffectEvent((due: StartQuestion) => {
    // a popup is drawn a frame after it was asked for
    if (getEnqueuedPopupIds().length > 0) return
    if (due === 'new look') offerTour()
    if (due === 'tour') void startTour()
    if (due === 'campaigns') askAboutCampaigns()
    if (due === 'reminder') offerReminder()
  })
  useEffect(() => {
    const timer = setTimeout(() => ask(question), SETTLING_TIME)
    return () => clearTimeout(timer)
  }, [question])
  return { isInPlainView: isInPlainView(facts) }
}

function useStartFacts() {
  const { job } = usePopupContext(['job'])
  const { isLoading, customerDetails } = useMerchantContext(['isLoading', 'customerDetails'])
  const tour = useTutorialContext(['status', 'canStart'])
  return {
    isHomeActive: useIsScreenActive(),
    isPopupShown: job !== undefined,
    isShopKnown: !isLoading,
    isShopFresh: !customerDetails.customerListLoading,
    terms: usePartnerTerms()?.status,
    newLook: useNewLookModalContext(['status']).status,
    tour: tour.status,
    canTourStart: tour.canStart,
    campaigns: useConsentBasedCampaignContext(['TOCStatus']).TOCStatus,
  }
}
