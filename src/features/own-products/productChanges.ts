import { logError } from '../../services/logging'
import type { UGCProduct } from './ownProductOperations'
import { type ProductTexts, toFormValues } from './productForm'
import type { Verdict } from './startPolling'

/** A change that the service has taken, and how to tell by a search for the product that it shows. */
export type ProductChange = { directSku: string; judge: (found: UGCProduct | undefined) => Verdict }

export const created = (directSku: string): ProductChange => ({
  directSku,
  judge: found => (found ? 'there' : 'notYet'),
})

export const deleted = (directSku: string): ProductChange => ({
  directSku,
  judge: found => (found ? 'notYet' : 'there'),
})

const shownInRows = ['name', 'salesUnit', 'typePackagingUnit'] as const

/** The search finds an edited product all along, at first with its old texts. */
export const edited = (directSku: string, saved: ProductTexts): ProductChange => ({
  directSku,
  judge(found) {
    if (found && found.directSku !== directSku) {
      logError('Product direct sku received from ProductCheckQuery does not match with original product id')
      return 'never'
    }
    const shown = toFormValues(found)
    return shownInRows.every(name => shown[name].trim() === saved[name].trim()) ? 'there' : 'notYet'
  },
})
