import type { TermsAndConditionsStatus } from '../../merchants/terms/TCManagerContext'
import type { TOCStatus } from '../../promotions/consent/consentStatus'
import { isUnderWay, type TutorialStatus } from '../../tour/createTour'
import type { NewLookModalStatus } from '../../tour/NewLookModalContext'

export type StartQuestion = 'nothing' | 'terms' | 'new look' | 'tour' | 'campaigns' | 'reminder'

export type StartFacts = {
  /** In front, and the splash is over. */
  isHomeActive: boolean
  isPopupShown: boolean
  /** Until then nobody knows whether the merchant has terms of his own. */
  isShopKnown: boolean
  /** The list of businesses isn't being read anew, which may add or remove steps of the tour. */
  isShopFresh: boolean
  /** Missing for a merchant who has none. */
  terms: TermsAndConditionsStatus | undefined
  newLook: NewLookModalStatus
  tour: TutorialStatus
  canTourStart: boolean
  campaigns: TOCStatus
  /** The business sends reminders, and this device was never asked whether it wants them. */
  isReminderDue: boolean
}

const isCovered = ({ isPopupShown, tour }: StartFacts) => isPopupShown || isUnderWay(tour)

/** What Home asks now. One question at a time, and none overtakes an earlier one that may still come. */
export function nextStartQuestion(facts: StartFacts): StartQuestion {
  const { terms = 'ACCEPTED', newLook, tour, campaigns } = facts
  if (!facts.isHomeActive) return 'nothing'
  if (terms === 'NOT_ACCEPTED') return 'terms'

  if (isCovered(facts) || !facts.isShopKnown) return 'nothing'

  // a modal that was seen is settled, however it was left
  const startsUnasked = tour === 'WAITING_FOR_STEPS' || (tour === 'PENDING' && newLook === 'NOT_NEEDED')
  if (newLook === 'PENDING') return facts.isShopFresh ? 'new look' : 'nothing'
  if (startsUnasked && facts.canTourStart) return facts.isShopFresh ? 'tour' : 'nothing'

  if (terms !== 'ACCEPTED' || campaigns === 'PENDING' || campaigns === 'UPDATING') return 'nothing'
  if (campaigns === 'NOT_ACCEPTED') return 'campaigns'
  return facts.isReminderDue ? 'reminder' : 'nothing'
}

/** Nothing lies over Home, and no question is about to. */
export const isInPlainView = (facts: StartFacts) =>
  facts.isHomeActive && !isCovered(facts) && nextStartQuestion(facts) === 'nothing'
