import type { Address } from '@brenvo/api-client'
import { NON_BREAKING_SPACE } from '@brenvo/design-system'

type Given = Partial<Address> | null | undefined
type Addressee = { name?: string; name2?: string; address?: Given }

const join = (parts: (string | undefined)[], gap: string) => parts.filter(Boolean).join(gap)

const streetAndTown = (address: Given, gap: string) => [
  join([address?.street, address?.houseNumber], gap),
  join([address?.zip, address?.city], gap),
]

/** "Hauptstraße 5, 10115 Berlin, Deutschland". The commas stay, whatever is missing. */
export function concatAddress(address: Given): string {
  if (!address) return '-'
  return [...streetAndTown(address, ' '), address.country]
    .map((part, index) => (index > 0 && part ? ` ${part}` : part))
    .join()
}

/** "Hauptstraße 5, 10115 Berlin": on a card the country would push the town out. */
export const shortAddress = (address: Given): string => join(streetAndTown(address, ' '), ', ') || '-'

/** Where a cart will go, line by line. Without an address, dashes stand for the unit's names. */
export function cartAddress({ name, name2, address }: Addressee = {}): string {
  const names = [name, name2].map(given => given && (address ? given : '-'))
  return join([...names, address?.name1, ...streetAndTown(address, NON_BREAKING_SPACE)], '\n')
}

/** Where an order went, line by line. */
export function orderAddress({ name2, address }: Addressee = {}): string {
  if (!address) return ''
  return join([address.name, name2, ...streetAndTown(address, NON_BREAKING_SPACE), address.name1], '\n')
}
