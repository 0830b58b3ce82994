import { type HomeFacts, type HomeState, homeState } from './homeState'

const shop: HomeFacts = {
  isLoading: false,
  didFail: false,
  errors: [null, null],
  isShopKnown: true,
  hasBusiness: true,
  hasMerchant: true,
  hasPendingConnection: false,
  isDeactivated: false,
}
const nothingKnown = { isShopKnown: false, hasBusiness: false, hasMerchant: false }
const brokenLine = new TypeError('Network request failed')
const refusal = { status: 500 }

test.each<[string, Partial<HomeFacts>, HomeState]>([
  ['an ordinary day', {}, 'shop'],
  ['a new try after a failure', { ...nothingKnown, isLoading: true, didFail: true }, 'loading'],
  ['a first start without a line is no missing business', { ...nothingKnown, didFail: true }, 'failed'],
  [
    'a weak line, and a merchant never read',
    { didFail: true, errors: [null, brokenLine], isShopKnown: false },
    'failed',
  ],
  ['a weak line leaves a known shop in place', { didFail: true, errors: [brokenLine, null] }, 'shop'],
  ['a refusal is told, also of a known shop', { didFail: true, errors: [brokenLine, refusal] }, 'failed'],
  ['no business', nothingKnown, 'no business'],
  ['no merchant', { hasMerchant: false }, 'no merchant'],
  [
    'a new request to a merchant who had deactivated',
    { hasPendingConnection: true, isDeactivated: true },
    'pending',
  ],
  ['deactivated', { isDeactivated: true }, 'deactivated'],
])('%s', (_, facts, state) => {
  expect(homeState({ ...shop, ...facts })).toBe(state)
})
