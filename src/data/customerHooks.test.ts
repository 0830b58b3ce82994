import type { Profile } from '@brenvo/api-client'
import { onlineManager } from '@tanstack/react-query'
import {
  fetchCustomerWithMerchantConnections,
  fetchMerchantConnectionsByParentCustomerUuid,
  getConnectionsGroupedByMerchant,
} from './customerHooks'
import { customerKeyFactory, userQueryKeyFactory } from './keys'
import { paged } from './paging'
import { queryClient } from './queryClient'
import { customerService } from './restClients'
import { showProfileChange } from './userHooks'

jest.mock('../services/logging')

onlineManager.setEventListener(() => undefined)
onlineManager.setOnline(true)

test.each([
  ['more rows follow', { offset: 10, limit: 10, total: 21 }, 20],
  ['the total is a multiple of the page size', { offset: 10, limit: 10, total: 20 }, 20],
  ['the last page', { offset: 10, limit: 10, total: 19 }, undefined],
  ['no rows at all', { offset: 0, limit: 10, total: 0 }, undefined],
  ['a page that says nothing', undefined, undefined],
])('the next page: %s', (_case, meta, offset) => {
  expect(paged(10, async () => ({ meta })).getNextPageParam({ meta })).toBe(offset)
})

test('whoever hears of a new merchant reads the connections, however fresh the known ones are', async () => {
  const read = jest
    .spyOn(customerService.customer, 'businessGetCustomerMerchantConnectionsList')
    .mockImplementation(() => Promise.resolve({ data: [] }) as never)
  await fetchMerchantConnectionsByParentCustomerUuid('bistro')
  await fetchMerchantConnectionsByParentCustomerUuid('bistro')
  expect(read).toHaveBeenCalledTimes(2)
})

test('whoever has just made a business is not given a list that was asked for before', async () => {
  const answers: ((list: unknown) => void)[] = []
  jest
    .spyOn(customerService.customer, 'businessGetCustomerListWithMerchantConnections')
    .mockImplementation(() => new Promise(resolve => answers.push(resolve)) as never)
  const lists = [{ data: [] }, { data: [{ id: 'bistro' }] }]
  queryClient.setQueryData(customerKeyFactory.businessGetCustomerListWithMerchantConnections, lists[0])

  const readings = lists.map(() => fetchCustomerWithMerchantConnections())
  for (const [index, answer] of answers.entries()) answer(lists[index])
  expect(await Promise.all(readings)).toEqual([lists[1], lists[1]])
  expect(answers).toHaveLength(2)
})

test('connections are grouped by merchant, in the order in which each comes first', () => {
  const connections = ['b', 'a', '', 'b'].map((merchantUuid, id) => ({ merchantUuid, id }))
  const groups = getConnectionsGroupedByMerchant(connections)
  expect([...(groups ?? [])].map(([merchant, rows]) => [merchant, rows.map(({ id }) => id)])).toEqual([
    ['b', [0, 3]],
    ['a', [1]],
  ])
  expect(getConnectionsGroupedByMerchant(undefined)).toBeNull()
})

test('a changed profile shows at once, and what the answer lacks stays', () => {
  const key = userQueryKeyFactory.businessGetUserProfileInfo
  const read = () =>
    queryClient.getQueryData<{ data: { attributes: Partial<Profile> } }>(key)?.data.attributes
  showProfileChange({ language: 'en-US' })
  expect(read()).toBeUndefined()

  queryClient.setQueryData(key, {
    data: { id: 'anna', attributes: { firstName: 'Anna', language: 'de-DE' } },
  })
  showProfileChange({ language: 'en-US' })
  expect(read()).toEqual({ firstName: 'Anna', language: 'en-US' })
  expect(queryClient.getQueryState(key)?.isInvalidated).toBe(true)
})
