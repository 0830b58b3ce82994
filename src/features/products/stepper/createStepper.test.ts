import { createStepper, type Draft, type StepperInputs, viewStepper } from './createStepper'

beforeEach(() => jest.useFakeTimers({ now: new Date('2026-03-05T12:00:00Z') }))

/** A stepper in a row whose list gives it back each amount that it reports, unless the list is `deaf`. */
function makeStepper(given: Partial<StepperInputs> = {}, isDeaf = false) {
  let draft: Draft | undefined
  const stepper = createStepper(next => {
    draft = next
  })
  const log: string[] = []
  const note =
    (name: string) =>
    (amount?: number): void =>
      void log.push(amount === undefined ? name : `${name} ${amount}`)
  let inputs: StepperInputs = {
    id: 'saft',
    amount: 0,
    onValueChange(amount) {
      note('value')(amount)
      if (!isDeaf) give({ amount: Math.max(amount, 0) })
    },
    onPressIncrementProductAmount: note('plus'),
    onPressDecrementProductAmount: note('minus'),
    onBlurTextInput: note('left'),
    onInvalidAction: note('refused'),
    ...given,
  }
  function give(changes: Partial<StepperInputs>) {
    inputs = { ...inputs, ...changes }
    stepper.follow(inputs)
  }
  give({})
  return {
    ...stepper,
    give,
    /** "closed", or what stands in the field. */
    shown() {
      const { value, isOpen } = viewStepper(draft, inputs)
      return isOpen ? `${value < 0 ? '' : value}` : 'closed'
    },
    told: () => log.splice(0),
  }
}

test.each([
  ['opens at the first plus', 0, 'ADD', '1', ['value 1', 'plus 1']],
  ['closes at the last minus', 1, 'SUBTRACT', 'closed', ['value 0', 'minus 0']],
  ['ends at the largest amount', 9999, 'ADD', '9999', ['value 9999', 'plus 9999']],
] as const)('a tap %s', (_, amount, step, shown, told) => {
  const stepper = makeStepper({ amount }, true)
  stepper.tap(step)
  // The row has not heard of it yet, and the person already sees it.
  expect(stepper.shown()).toBe(shown)
  expect(stepper.told()).toEqual(told)
})

test('taps faster than the list still count one by one', () => {
  const stepper = makeStepper({ amount: 2 }, true)
  for (const _ of [1, 2, 3]) stepper.tap('ADD')
  expect(stepper.told()).toEqual(['value 3', 'plus 3', 'value 4', 'plus 4', 'value 5', 'plus 5'])
  expect(stepper.shown()).toBe('5')
})

test('a hold counts slowly four times, then fast, and reports once', () => {
  const stepper = makeStepper({ amount: 10 })
  stepper.hold('ADD')
  const seen = [[0, stepper.shown()]]
  for (let time = 50; time <= 2600; time += 50) {
    jest.advanceTimersByTime(50)
    if (stepper.shown() !== seen.at(-1)?.[1]) seen.push([time, stepper.shown()])
  }
  expect(seen).toEqual([
    [0, '11'],
    [500, '12'],
    [900, '13'],
    [1300, '14'],
    [1700, '15'],
    [2250, '16'],
    [2400, '17'],
    [2550, '18'],
  ])
  expect(stepper.told()).toEqual([])
  stepper.release()
  expect(stepper.told()).toEqual(['value 18', 'plus 18'])
  jest.runAllTimers()
  expect(stepper.shown()).toBe('18')
})

test('a hold on a closed stepper shows its amount at the release, one on minus ends at 0', () => {
  const stepper = makeStepper()
  stepper.hold('ADD')
  jest.advanceTimersByTime(1000)
  expect(stepper.shown()).toBe('closed')
  stepper.release()
  expect(stepper.shown()).toBe('3')

  stepper.hold('SUBTRACT')
  jest.advanceTimersByTime(5000)
  expect(stepper.shown()).toBe('0')
  stepper.release()
  expect(stepper.shown()).toBe('closed')
  expect(stepper.told()).toEqual(['value 3', 'plus 3', 'value 0', 'minus 0'])
})

test.each([
  ['each keystroke counts', ['1', '12'], '12', ['value 1', 'value 12']],
  ['what is no number is ignored', ['x'], '5', []],
  ['too much is as much as possible', ['12345'], '9999', ['value 9999']],
  ['0 takes the product out', ['0'], 'closed', ['value 0']],
  ['an emptied field waits for the next number', ['', '7'], '7', ['value 7']],
])('typing: %s', (_, texts, shown, told) => {
  const stepper = makeStepper({ amount: 5 })
  texts.forEach(stepper.type)
  expect(stepper.shown()).toBe(shown)
  expect(stepper.told()).toEqual(told)
})

test('a field that is left empty takes the product out, any other tells what it holds', () => {
  const stepper = makeStepper({ amount: 5 })
  stepper.leaveField()
  stepper.type('')
  expect(stepper.shown()).toBe('')
  stepper.leaveField()
  expect(stepper.shown()).toBe('closed')
  expect(stepper.told()).toEqual(['left 5', 'value -1', 'left 0'])
})

test('after the deadline nothing changes, and every attempt is told', () => {
  const deadline = '2026-03-05T12:00:01Z'
  const stepper = makeStepper({ amount: 5, deadline, shouldCheckForActionValidity: true })
  stepper.tap('ADD')
  stepper.told()
  jest.advanceTimersByTime(2000)
  stepper.tap('ADD')
  stepper.type('7')
  stepper.hold('ADD')
  jest.advanceTimersByTime(500)
  stepper.release()
  expect(stepper.told()).toEqual([
    ...['refused', 'value 6', 'plus 6'],
    'refused',
    ...['refused', 'refused', 'value 6', 'plus 6'],
  ])
  expect(stepper.shown()).toBe('6')
})

test.each([undefined, '', 'soon'])('a deadline of %p stops nobody', deadline => {
  const stepper = makeStepper({ deadline, shouldCheckForActionValidity: true })
  stepper.tap('ADD')
  expect(stepper.shown()).toBe('1')
})

describe('an amount that changes elsewhere', () => {
  test('is shown, also when it goes back to what it was before a tap', () => {
    const stepper = makeStepper({ amount: 1 })
    stepper.tap('ADD')
    // the service refuses it
    stepper.give({ amount: 1 })
    expect(stepper.shown()).toBe('1')
  })

  test('waits while a finger is down or the field is empty', () => {
    const stepper = makeStepper({ amount: 5 })
    stepper.hold('ADD')
    stepper.give({ amount: 9 })
    expect(stepper.shown()).toBe('6')
    stepper.release()
    expect(stepper.shown()).toBe('6')
    stepper.type('')
    stepper.give({ amount: 9 })
    expect(stepper.shown()).toBe('')
  })
})

test('a recycled stepper forgets the product before, even in the middle of a hold', () => {
  const stepper = makeStepper({ amount: 5 })
  stepper.hold('ADD')
  stepper.give({ id: 'milch', amount: 2 })
  jest.runAllTimers()
  stepper.release()
  expect(stepper.shown()).toBe('2')
  expect(stepper.told()).toEqual([])
})
