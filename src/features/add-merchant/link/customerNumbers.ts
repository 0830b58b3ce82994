import { findNewShop } from '../../businesses/findNewShop'
import type { Customer, Selection } from '../../merchants/activeSelection'

type Linked = { customerId: string; merchantUuid: string; numbers: readonly string[] }

/** The shop of the last number. There is none to go to while the merchant has yet to confirm any of them. */
export function findLinkedShop(
  customers: readonly (Customer | null)[],
  { numbers, ...atMerchant }: Linked,
): Selection | undefined {
  const shops = numbers.map(customerNumber => findNewShop(customers, { ...atMerchant, customerNumber }))
  const isPending = shops.some(({ connection }) => connection?.customerConnectionStatus === 'INACTIVE')
  const target = shops.at(-1)
  return target?.connection && !isPending ? target : undefined
}

/** "100 (and 200, 300)" */
export const listNumbers = ([first = '', ...others]: readonly string[], and: string) =>
  others.length > 0 ? `${first} (${and} ${others.join(', ')})` : first
