import { getInitials } from './getInitials'

test.each([
  ['anna maria schmidt', 'AM'],
  ['  anna  ', 'A'],
  ['öl & essig', 'Ö&'],
  ['', ''],
  ['anna  schmidt', ''],
  [undefined, ''],
])('the initials of %p are %p', (name, initials) => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined)
  expect(getInitials(name)).toBe(initials)
})
