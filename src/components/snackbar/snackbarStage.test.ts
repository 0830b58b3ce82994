import { createSnackbarStage } from './snackbarStage'

beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

function createMessages() {
  const stage = createSnackbarStage<{ text: string; duration: number; onDismiss: () => void }>()
  const dismissed: string[] = []
  return {
    ...stage,
    dismissed,
    show: (text: string, duration = 2500) =>
      stage.show({ text, duration, onDismiss: () => dismissed.push(text) }),
    shown: () => (stage.getState().isVisible ? stage.getState().message?.text : undefined),
  }
}

test('a message leaves when it has rested for its time, not before it rests', () => {
  const { show, settle, shown, dismissed, getState } = createMessages()
  show('A')
  jest.advanceTimersByTime(10_000)
  expect(shown()).toBe('A')
  settle()
  jest.advanceTimersByTime(2499)
  expect(shown()).toBe('A')
  jest.advanceTimersByTime(1)
  expect(shown()).toBeUndefined()
  expect(dismissed).toEqual(['A'])
  expect(getState().message?.text).toBe('A') // it can still be read on its way out
  settle()
  expect(getState().message).toBeUndefined()
})

test('a message that takes the place of another one ends that one, and has its whole time', () => {
  const { show, settle, shown, dismissed } = createMessages()
  show('A')
  settle()
  jest.advanceTimersByTime(2000)
  show('B')
  expect(dismissed).toEqual(['A'])
  jest.advanceTimersByTime(2499)
  expect(shown()).toBe('B')
  jest.advanceTimersByTime(1)
  expect(dismissed).toEqual(['A', 'B'])
})

test('taps during the exit, and a time that is up after a tap, dismiss nothing again', () => {
  const { show, settle, dismiss, dismissed } = createMessages()
  show('A')
  settle()
  dismiss()
  dismiss()
  jest.advanceTimersByTime(10_000)
  expect(dismissed).toEqual(['A'])
})

test('no message stays for ever, whenever it comes', () => {
  const { show, settle, dismiss, shown, dismissed } = createMessages()
  show('A')
  show('B') // while A still moves in
  settle()
  dismiss()
  show('C') // while B moves out
  settle()
  jest.advanceTimersByTime(2500)
  expect(shown()).toBeUndefined()
  expect(dismissed).toEqual(['A', 'B', 'C'])
})

test('a message that is shown by the end of another one stays', () => {
  const stage = createSnackbarStage<{ duration: number; onDismiss?: () => void }>()
  const next = { duration: 1000 }
  stage.show({ duration: 1000, onDismiss: () => stage.show(next) })
  stage.settle()
  jest.advanceTimersByTime(1000)
  expect(stage.getState()).toEqual({ message: next, isVisible: true })
})
