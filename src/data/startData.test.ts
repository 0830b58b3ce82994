import { DefaultStoreHelper } from '../services/atoms'
import { appSignOut } from '../services/signIn'
import { setIdTokenAtom } from '../services/signInState'
import { cartUpdates, requestMapManager } from './cart/cartUpdates'
import { persistence } from './persistence'
import { queryClient } from './queryClient'
import { startData } from './startData'

jest.mock('../services/logging')

const signIn = (sub: string) =>
  DefaultStoreHelper.defaultStoreSetter(setIdTokenAtom, `x.${btoa(JSON.stringify({ sub }))}.x`)

beforeAll(() => {
  jest.useFakeTimers()
  startData()
})
beforeEach(() => appSignOut())

test.each([
  { end: 'a session that ran out', isChosen: false, next: 'anna', kept: 1 },
  { end: 'a session that ran out', isChosen: false, next: 'ben', kept: 0 },
  { end: 'a sign-out', isChosen: true, next: 'anna', kept: 0 },
])("after $end, $next finds $kept of anna's amounts and payments", async ({ isChosen, next, kept }) => {
  signIn('anna')
  const cart = { customerBusinessUnitUuid: 'bar', merchantBusinessUnitUuid: 'drinks' }
  cartUpdates.change({ ...cart, directSku: 'cola', attributes: { amount: 12 } })
  persistence.keepPayment('bar', { checkoutId: 'paid' })
  queryClient.setQueryData(['orders'], 'can be read again')
  persistence.flush()

  await appSignOut({ isChosen })
  signIn(next)
  expect([requestMapManager.all().length, persistence.payments().length]).toEqual([kept, kept])
  expect(queryClient.getQueryData(['orders'])).toBeUndefined()
})
