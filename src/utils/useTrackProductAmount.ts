import { AnalyticsCore } from '@brenvo/analytics'
import type { Product } from '@brenvo/api-client'
import { useAnalyticsContext } from '../services/AnalyticsContext'
import { useOfflineStatus } from '../services/connection'
import { formatPrice } from './formatPrice'

const { Events } = AnalyticsCore

export const TrackAmountAction = { TYPED: 'TYPED', INCREMENT: 'INCREMENT', DECREMENT: 'DECREMENT' } as const
export type TrackAmountAction = keyof typeof TrackAmountAction

const EVENTS: Record<TrackAmountAction, string> = {
  TYPED: Events.typedQuantityAmountPicker,
  INCREMENT: Events.clickAddAmountPicker,
  DECREMENT: Events.clickReduceAmountPicker,
}

type TrackedProduct = Pick<Product, 'name' | 'directSku' | 'salesUnit' | 'typePackagingUnit'> &
  Partial<Pick<Product, 'flags' | 'price'>>

type Change = {
  action: TrackAmountAction
  /** Told with a typed amount only. */
  amount: number
  product: TrackedProduct
  selectedSalesUnitId?: string
}

/** Reports each use of a stepper, with what was ordered and at what price. */
export function useTrackProductAmount() {
  const { analytics } = useAnalyticsContext(['analytics'])
  const { isOffline } = useOfflineStatus()

  return {
    handleProductAmountAction({ action, amount, product, selectedSalesUnitId }: Change) {
      const unit = product.price?.salesUnits?.find(({ salesUnitId }) => salesUnitId === selectedSalesUnitId)
      const { value = 0, decimalPrecision = 0 } = unit?.price ?? unit?.total ?? {}
      const flags = product.flags ?? []
      analytics?.track(EVENTS[action], {
        Price: formatPrice({ price: value, decimalPrecision }),
        Flags: flags,
        'Article Name': product.name,
        '# flags': flags.length,
        'Article No.': product.directSku,
        'Container Size': product.salesUnit ?? '',
        Packaging: product.typePackagingUnit ?? '',
        'Used Offline Mode': isOffline,
        ...(action === 'TYPED' && { Quantity: amount }),
      })
    },
  }
}
