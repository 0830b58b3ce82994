import { cleanup, fireEvent, render, screen } from '@testing-library/react'
import type { ComponentProps } from 'react'
import { SelectSection } from './SelectSection'

jest.mock('../../i18n/TranslationContext')
afterEach(cleanup)

type Props = Partial<ComponentProps<typeof SelectSection>>

/** Gives each selection that the section has asked for. */
function show(props: Props) {
  const changes: string[][] = []
  const choices = ['a', 'b'].map(id => ({ id, label: id }))
  render(<SelectSection choices={choices} selected={['a']} onChange={ids => changes.push(ids)} {...props} />)
  return changes
}

test.each<[string, Props, string[][]]>([
  ['always one', {}, [['b']]],
  ['one or none', { singleSelect: true }, [[], ['b']]],
  ['several', { multiSelect: true }, [[], ['a', 'b']]],
  ['one or none, though several are allowed', { singleSelect: true, multiSelect: true }, [[], ['b']]],
  ['disabled', { multiSelect: true, disabled: true }, []],
])('a tap on what is chosen, and one on another: %s', (_, props, expected) => {
  const changes = show(props)
  fireEvent.click(screen.getByText('a'))
  fireEvent.click(screen.getByText('b'))
  expect(changes).toEqual(expected)
})

test.each([
  ['a text is chosen', 'a', ' Kiepe ', [['Kiepe']]],
  ['blanks leave the choice alone', 'a', '  ', []],
  ['an erased text is no longer chosen', 'Kiepe', '', [[]]],
])('a choice of one’s own: %s', (_, chosen, value, expected) => {
  const changes = show({ canCreateChoice: true, selected: [chosen] })
  fireEvent.change(screen.getByRole('textbox'), { target: { value } })
  fireEvent.keyDown(screen.getByRole('textbox'), { key: 'Enter' })
  expect(changes).toEqual(expected)
})
