import { statusOf } from '../queryClient'
import { shopService } from '../restClients'
import { changeListItems } from './changeListItems'

test.each([
  ['the others are changed if another user has removed one', 'ac', 'ac', ['abc', 'ac'], 'done'],
  ['nothing is left to do if another user has removed all', '', '', ['abc'], 'done'],
  ['a rejection is an error if all items are still listed', 'abc', '', ['abc'], 404],
])('of several items, %s', async (_, listed, accepted, requests, outcome) => {
  const list = { data: [...listed].map(id => ({ id })) }
  jest.spyOn(shopService.shoppingList, 'businessGetShoppingListItems').mockResolvedValue(list as never)
  const send = jest.fn(async (ids: readonly string[]) => {
    if (!ids.every(id => accepted.includes(id))) throw Object.assign(new Error(), { status: 404 })
  })
  const change = changeListItems('bar', [...'abc'], id => id, send)
  expect(await change.then(() => 'done', statusOf)).toBe(outcome)
  expect(send.mock.calls.map(([ids]) => ids.join(''))).toEqual(requests)
})
