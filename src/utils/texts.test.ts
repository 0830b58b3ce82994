import { clampAmount } from './clampAmount'
import { concatAddress } from './concatAddress'
import { getInitials } from './getInitials'
import { getUuid } from './getUuid'

const address = {
  street: 'Hauptstraße',
  houseNumber: '5',
  zip: '10115',
  city: 'Berlin',
  country: 'Deutschland',
}

test.each([
  [address, 'Hauptstraße 5, 10115 Berlin, Deutschland'],
  [{ ...address, houseNumber: undefined }, 'Hauptstraße, 10115 Berlin, Deutschland'],
  [{ ...address, country: undefined }, 'Hauptstraße 5, 10115 Berlin,'],
  [{ ...address, street: '', houseNumber: undefined }, ', 10115 Berlin, Deutschland'],
  [undefined, '-'],
])('an address stands on one line', (given, line) => expect(concatAddress(given)).toBe(line))

test.each([
  ['', 0],
  ['12a', 12],
  ['b7', 0],
  ['00012', 9999],
  ['-5', -5],
])('the typed amount "%s" is %i', (text, amount) => expect(clampAmount(text)).toBe(amount))

test.each([
  [' anna maria schmidt ', 'AM'],
  ['bar', 'B'],
  ['anna  maria', 'A'],
  [undefined, ''],
])('the initials of "%s" are "%s"', (name, initials) => expect(getInitials(name)).toBe(initials))

test('ids are random, of version 4', () => {
  const ids = Array.from({ length: 50 }, getUuid)
  expect(new Set(ids).size).toBe(50)
  for (const id of ids) expect(id).toMatch(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/)
})
