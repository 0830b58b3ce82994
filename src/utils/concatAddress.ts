import type { Address } from '@brenvo/api-client'
import { concatStrings } from './concatStrings'

/** "Hauptstraße 5, 10115 Berlin, Deutschland". The commas stay, whatever is missing. */
export function concatAddress(address: Partial<Address> | null | undefined): string {
  if (!address) return '-'
  const { street, houseNumber, zip, city, country } = address
  return [concatStrings(street, houseNumber), concatStrings(zip, city), country]
    .map((part, index) => (index > 0 && part ? ` ${part}` : part))
    .join()
}
