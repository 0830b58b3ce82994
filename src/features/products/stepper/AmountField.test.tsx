import { act, fireEvent, render, screen } from '@testing-library/react'
import { useState } from 'react'
import { AmountField } from './AmountField'

/** A field with the amount 24. A click types all texts before React renders again, as on a busy phone. */
function TypedAtOnce({ texts }: { texts: string[] }) {
  const [amount, setAmount] = useState('24')
  const type = () => {
    for (const value of texts) fireEvent.change(screen.getByRole('textbox'), { target: { value } })
  }
  return (
    <button type="button" onClick={type}>
      <AmountField value={amount} onChangeText={text => setAmount(String(Number.parseInt(text, 10)))} />
    </button>
  )
}

test.each([
  ['a key that was hit by mistake leaves the amount selected', ['-'], '24', [0, 2]],
  ['the next digit replaces it, and those after that are added', ['-', '-3'], '3', [1, 1]],
  ['what the keyboard types while it closes is ignored', ['3,', '35'], '3', [1, 1]],
])('%s', (_, texts, amount, selection) => {
  render(<TypedAtOnce texts={texts} />)
  fireEvent.click(screen.getByRole('button'))
  const field = screen.getByRole<HTMLInputElement>('textbox')
  expect(field.value).toBe(amount)
  expect([field.selectionStart, field.selectionEnd]).toEqual(selection)
})

test('an amount that changes before the user has typed a digit stays selected', () => {
  const view = render(<AmountField value="9" onChangeText={() => {}} />)
  const field = screen.getByRole<HTMLInputElement>('textbox')
  act(() => field.focus())
  view.rerender(<AmountField value="10" onChangeText={() => {}} />)
  expect([field.selectionStart, field.selectionEnd]).toEqual([0, 2])
})
