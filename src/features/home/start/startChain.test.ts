import { nextStartQuestion, type StartFacts, type StartQuestion } from './startChain'

/** Every question is still open, but for the terms. */
const firstStart: StartFacts = {
  isHomeActive: true,
  isPopupShown: false,
  isShopKnown: true,
  isShopFresh: true,
  terms: undefined,
  newLook: 'PENDING',
  tour: 'PENDING',
  canTourStart: true,
  campaigns: 'NOT_ACCEPTED',
  isReminderDue: true,
}
const newStep = { newLook: 'NOT_NEEDED', tour: 'WAITING_FOR_STEPS' } as const
const afterTour = { ...newStep, canTourStart: false } as const
const afterCampaigns = { ...afterTour, campaigns: 'ACCEPTED' } as const

test.each<[string, Partial<StartFacts>, StartQuestion]>([
  ['terms come before all else', { terms: 'NOT_ACCEPTED' }, 'terms'],
  ['terms stay the answer while their popup shows', { terms: 'NOT_ACCEPTED', isPopupShown: true }, 'terms'],
  ['who has a shop is offered the tour', {}, 'new look'],
  ['terms that are not known yet do not hold the offer up', { terms: 'PENDING' }, 'new look'],
  ['the offer waits for the list of businesses, and the rest with it', { isShopFresh: false }, 'nothing'],
  ['who has no shop gets the tour unasked', { newLook: 'NOT_NEEDED' }, 'tour'],
  ['a step that was never seen starts the tour again', newStep, 'tour'],
  ['the tour waits for the list of businesses', { ...newStep, isShopFresh: false }, 'nothing'],
  ['a tour with nothing to show is passed', afterTour, 'campaigns'],
  ['so is one that was stopped', { ...newStep, tour: 'STOPPED' }, 'campaigns'],
  ['so is one that was skipped', { ...newStep, tour: 'SKIPPED' }, 'campaigns'],
  ['so is an offer that was swiped away', { newLook: 'SEEN' }, 'campaigns'],
  ['so is an offer that was taken without a step', { newLook: 'SEEN', canTourStart: false }, 'campaigns'],
  [
    'campaigns do not wait for a known list that is read anew',
    { ...afterTour, isShopFresh: false },
    'campaigns',
  ],
  ['campaigns wait until the terms are known', { ...afterTour, terms: 'PENDING' }, 'nothing'],
  ['campaigns follow accepted terms', { ...afterTour, terms: 'ACCEPTED' }, 'campaigns'],
  ['the reminder comes last', afterCampaigns, 'reminder'],
  ['it follows a campaign that was closed', { ...afterTour, campaigns: 'ACKNOWLEDGED' }, 'reminder'],
  ['it does not overtake unknown campaigns', { ...afterTour, campaigns: 'PENDING' }, 'nothing'],
  ['nor those that are read anew', { ...afterTour, campaigns: 'UPDATING' }, 'nothing'],
  ['nor terms that are being accepted', { ...afterCampaigns, terms: 'UPDATING' }, 'nothing'],
  ['all is answered', { ...afterCampaigns, isReminderDue: false }, 'nothing'],
])('%s', (_, facts, question) => {
  expect(nextStartQuestion({ ...firstStart, ...facts })).toBe(question)
})

test.each<Partial<StartFacts>>([
  { isHomeActive: false },
  { isShopKnown: false },
  { isPopupShown: true },
  { tour: 'STARTING' },
  { tour: 'RUNNING' },
  { tour: 'HIDING' },
])('nothing opens while %j', obstacle => {
  for (const stage of [{}, newStep, afterTour, afterCampaigns])
    expect(nextStartQuestion({ ...firstStart, ...stage, ...obstacle })).toBe('nothing')
})
