import { act, fireEvent } from '@testing-library/react'
import { Routes } from '../../navigation/routes'
import { cover, open, ref, routes } from '../hooks/testStack'
import { useSheetScreen } from './useSheetScreen'

const { HOME, CART: SHEET, CHAT: COVER } = Routes
type Screen = ReturnType<typeof useSheetScreen>

let steps: string[]
const step = (name: string) => () => steps.push(`${name} over ${routes()?.at(-1)}`)
const pressBack = () => fireEvent.keyDown(document, { key: 'Escape' })

function openSheet() {
  steps = []
  const screen = open(() => useSheetScreen({ onClosed: step('closed') }))
  const moveOut = jest.fn()
  screen.current.sheet.ref.current = { close: moveOut, expand: jest.fn(), scrollToTop: jest.fn() }
  return { screen: screen.current, moveOut, finishMoving: () => act(() => screen.current.sheet.onClose()) }
}

test.each<[string, (screen: Screen) => void, string[]]>([
  ['its cross', screen => screen.close(), []],
  ['the back button', pressBack, []],
  ['a choice', screen => screen.closeThen(step('followed')), [`followed over ${HOME}`]],
  ['a reset', screen => screen.closeBy(() => ref.reset({ routes: [{ name: HOME }] })), []],
])('a sheet that is closed by %s tells so once, before it goes', (_, close, after) => {
  const { screen, moveOut, finishMoving } = openSheet()
  close(screen)
  expect([moveOut.mock.calls.length, steps]).toEqual([1, []])
  finishMoving()
  expect([steps, routes()]).toEqual([[`closed over ${SHEET}`, ...after], [HOME]])
})

test('a covered sheet leaves the back button alone, and closes only itself', () => {
  const { screen, moveOut, finishMoving } = openSheet()
  cover()
  pressBack()
  expect(moveOut).not.toHaveBeenCalled()

  screen.closeThen(step('followed'))
  finishMoving()
  expect([steps, routes()]).toEqual([[`closed over ${COVER}`], [HOME, COVER]])
})
