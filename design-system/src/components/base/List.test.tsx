// biome-ignore lint/correctness/noUndeclaredDependencies: the tools of tests belong to the whole repository
import { render, screen } from '@testing-library/react'
import { List } from './List'

const Line = () => <hr />
const list = (names: string[]) => (
  <List separator={Line}>
    {names.map(name => (
      <input key={name} aria-label={name} />
    ))}
  </List>
)

test('the other children stay what they are when the first one goes', () => {
  const { rerender } = render(list(['a', 'b', 'c']))
  const before = screen.getByLabelText('b')
  rerender(list(['b', 'c']))
  expect(screen.getByLabelText('b')).toBe(before)
  expect(screen.getAllByRole('separator')).toHaveLength(1)
})
