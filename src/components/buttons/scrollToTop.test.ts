import { ActionTypes, Synchronizer } from '../../services/synchronizer'
import { ComponentType, followList, onViewableItemsChanged } from './scrollToTop'

const seeRow = (index: number, onTopReached?: () => void) =>
  onViewableItemsChanged({ changed: [{ index }], onTopReached })

test('the button comes deep in the list and goes near its top, whatever else happens in between', () => {
  const button = jest.fn()
  const otherKind = jest.fn()
  const onTopReached = jest.fn()
  const removals = [
    followList(ComponentType.SHOPPING_LIST, button),
    followList(ComponentType.SHOPPING_LIST_UTILS, otherKind),
  ]

  seeRow(0, onTopReached)
  seeRow(49, onTopReached)
  expect(button).not.toHaveBeenCalled()

  seeRow(50, onTopReached)
  seeRow(60, onTopReached)
  expect(button.mock.calls).toEqual([[true]])

  // Someone adds a product far down in the list.
  Synchronizer.getInstance().dispatch({ type: ActionTypes.NEW_CART_ITEM_ADDED })
  seeRow(11, onTopReached)
  expect(onTopReached).not.toHaveBeenCalled()
  seeRow(10, onTopReached)
  seeRow(0, onTopReached)
  expect(button.mock.calls).toEqual([[true], [false]])
  expect(onTopReached).toHaveBeenCalledTimes(1)
  expect(otherKind).not.toHaveBeenCalled()

  for (const remove of removals) remove()
  seeRow(50)
  expect(button).toHaveBeenCalledTimes(2)
})

test('a list that opens while another of its kind shows its button gets its own', () => {
  const removeFirst = followList(ComponentType.SHOPPING_LIST, () => undefined)
  seeRow(50)
  const second = jest.fn()
  const removeSecond = followList(ComponentType.SHOPPING_LIST, second)
  seeRow(50)
  expect(second.mock.calls).toEqual([[true]])
  removeFirst()
  removeSecond()
})
