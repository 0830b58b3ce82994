import { act, fireEvent, render, screen } from '@testing-library/react'
import { AmountControlModal } from './AmountControlModal'
import { SteppersRest } from './SteppersRest'

jest.mock('../../../i18n/TranslationContext', () => ({
  useAppTranslations: () => ({ i18n: { t: (key: string) => key } }),
}))
beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

const pass = (time: number) => act(() => jest.advanceTimersByTime(time))

test('a finger that stays down counts on, but not once the steppers rest', () => {
  const amounts: number[] = []
  const stepper = (isResting: boolean) => (
    <SteppersRest value={isResting}>
      <AmountControlModal
        currentAmount={3}
        onValueChange={amount => amounts.push(amount)}
        onPressIncrementProductAmount={jest.fn()}
        onPressDecrementProductAmount={jest.fn()}
      />
    </SteppersRest>
  )
  const { rerender } = render(stepper(false))
  fireEvent.mouseDown(screen.getByTestId('amount-control-plus'))
  pass(500)
  expect(amounts).toEqual([4, 5, 6])

  rerender(stepper(true))
  pass(1000)
  expect(amounts).toEqual([4, 5, 6])
})
