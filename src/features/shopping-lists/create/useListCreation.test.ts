import { renderHook } from '@testing-library/react'
import { fetchShoppingLists } from '../../../data/shoppingListHooks'
import { useListCreation } from './useListCreation'

const listOf = (id: string) => ({ id, attributes: { name: 'Keller', clientReadOnly: false } })

jest.mock('../../../data/shoppingListHooks', () => ({
  fetchShoppingLists: jest.fn(),
  useCreateShoppingList: () => ({ mutateAsync: async () => undefined }),
}))
jest.mock('../../merchants/useActiveShop', () => ({ useActiveShop: () => ({}) }))
jest.mock('../ShoppingListsContext', () => ({
  useShoppingListsContext: () => ({ shoppingLists: [listOf('old')] }),
}))

test.each([
  ['the new one of two with its name', ['old', 'new'], { id: 'new' }],
  ['no other one: its name is taken then', ['old'], { status: 409 }],
  ['none that is missing from the answer', [], { message: expect.stringContaining("wasn't found") }],
])('a creation gives %s', async (_, ids, outcome) => {
  jest.mocked(fetchShoppingLists).mockResolvedValue({ data: ids.map(listOf) } as never)
  const { result } = renderHook(useListCreation)
  expect(await result.current('Keller').catch(error => error)).toMatchObject(outcome)
})
