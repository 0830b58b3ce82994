import { StackActions } from '@react-navigation/native'
import { act, fireEvent } from '@testing-library/react'
import { useRef } from 'react'
import { type RouteParams, Routes } from '../../navigation/routes'
import { goBack, open, ref, routes } from './testStack'
import { useConfirmBack } from './useConfirmBack'
import { useCustomBack } from './useCustomBack'
import { useCustomBackV2 } from './useCustomBackV2'

const { HOME, CART, CHAT, CONFIRMATION_DIALOGUE_BOTTOM_SHEET: QUESTION } = Routes
const pop = () => act(() => ref.dispatch(StackActions.pop()))

describe('a sheet', () => {
  const followUp = jest.fn()
  const onHardwareBackPress = jest.fn()
  beforeEach(() => {
    followUp.mockClear()
    open(() => {
      const customGoBackRef = useRef(() => {
        ref.goBack()
        followUp(routes())
      })
      useCustomBackV2({ customGoBackRef, onHardwareBackPress })
    })
  })

  test('goes back by its own step, and what follows finds it gone', () => {
    goBack()
    expect(followUp.mock.calls).toEqual([[[HOME]]])
  })

  test('closed by the back button plays its animation, then goes without a follow-up', () => {
    fireEvent.keyDown(document, { key: 'Escape' })
    expect([onHardwareBackPress.mock.calls.length, routes()]).toEqual([1, [HOME, CART]])
    goBack()
    expect([followUp.mock.calls.length, routes()]).toEqual([0, [HOME]])
  })
})

test.each([
  ['held', false, [HOME, CART]],
  ['passed through', true, [HOME]],
])('a screen hears of its pop, which is %s', (_, isPassedThrough, left) => {
  const step = jest.fn()
  open(() => void useCustomBack(step, isPassedThrough))
  pop()
  expect([step.mock.calls.length, routes()]).toEqual([1, left])
})

test('a form with unsaved input asks before any way out, and lets that way go on once confirmed', () => {
  // the question carries what to do next, which navigation state that is written to disk could not
  jest.spyOn(console, 'warn').mockImplementation()
  open(() => useConfirmBack(true))
  act(() => ref.reset({ routes: [{ name: CHAT }] }))
  expect(routes()).toEqual([HOME, CART, QUESTION])

  goBack() // cancelled
  expect(routes()).toEqual([HOME, CART])

  goBack()
  const question = ref.getCurrentRoute()?.params as RouteParams[typeof QUESTION]
  goBack()
  act(() => question.actionButtonCallback())
  expect(routes()).toEqual([HOME])
})

test('a form without unsaved input lets everything go', () => {
  open(() => useConfirmBack(false))
  goBack()
  expect(routes()).toEqual([HOME])
})
