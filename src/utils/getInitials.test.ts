import { getInitials } from './getInitials'

test.each([
  [' anna maria schmidt ', 'AM'],
  ['bar', 'B'],
  ['anna  maria', 'A'],
  [undefined, ''],
])('the initials of "%s" are "%s"', (name, initials) => expect(getInitials(name)).toBe(initials))
