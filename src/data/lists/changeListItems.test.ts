import { startSession } from '@/services/session'
import { mutations } from '../mutations'
import { historyOf, queryClient, statusOf } from '../queryClient'
import { shopService } from '../restClients'
import { getMutationOptions } from '../runMutation'
import { changeListItems } from './changeListItems'

const fetchItems = jest.spyOn(shopService.shoppingList, 'businessGetShoppingListItems')
const removeItems = jest.spyOn(shopService.shoppingList, 'businessBulkDeleteShoppingListItems')
const notFound = Object.assign(new Error(), { status: 404 })
const listOf = (ids: string) => ({ data: [...ids].map(id => ({ id })) }) as never

test.each([
  ['the others are removed if another user has removed one', 'ac', 'ac', ['abc', 'ac'], 'done'],
  ['nothing is left to do if another user has removed all', '', '', ['abc'], 'done'],
  ['nothing is left to do if another user has deleted the list', undefined, '', ['abc'], 'done'],
  ['a rejection is an error if all items are still listed', 'abc', '', ['abc'], 409],
])('of several items that were removed offline, %s', async (_, listed, accepted, requests, outcome) => {
  fetchItems.mockImplementation((async () => listOf(listed ?? (await Promise.reject(notFound)))) as never)
  const sent: string[] = []
  removeItems.mockImplementation((async (_list: string, { data }: { data: { attributes: string[] } }) => {
    sent.push(data.attributes.join(''))
    if (!data.attributes.every(id => accepted.includes(id))) throw notFound
  }) as never)
  const variables = { shoppingListUuid: 'bar', attributes: [...'abc'] }
  historyOf(variables).wasDelayed = true
  const { mutationFn } = getMutationOptions(mutations.deleteShoppingListItems)
  const removal = mutationFn?.(variables, { client: queryClient, meta: undefined })
  expect(await removal?.then(() => 'done', statusOf)).toBe(outcome)
  expect(sent).toEqual(requests)
})

test.each(['timeout', 'sign-out'])('after a %s, the change is not sent again', async event => {
  let respond = (_list: never) => {}
  fetchItems.mockReturnValue(new Promise(resolve => (respond = resolve)) as never)
  const send = jest.fn(() => Promise.reject(notFound))
  const change = changeListItems('bar', [...'abc'], id => id, send)
  if (event === 'timeout') change.cancel?.()
  else startSession()
  respond(listOf('ac'))
  await change
  expect(send).toHaveBeenCalledTimes(1)
})
