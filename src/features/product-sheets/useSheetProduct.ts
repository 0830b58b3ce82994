import { useEffect } from 'react'
import { useAppTranslations } from '../../i18n/TranslationContext'
import { useOfflineStatus } from '../../services/connection'
import { logError } from '../../services/logging'
import { useActiveCartQuery } from '../cart/useActiveCartQuery'
import { makeProduct } from '../products/productModel'
import { getSheetFace } from './sheetFace'
import { type ProductName, useFoundProduct } from './useFoundProduct'

type Options = {
  /** The sheet shows amounts, and is of no use without them. */
  needsCart: boolean
  /** Under this name its failures are logged. */
  sheetName: string
}

/** The product that a sheet is about, and what the sheet shows as long as that isn't to be had. */
export function useSheetProduct(name: ProductName, { needsCart, sheetName }: Options) {
  const { i18n } = useAppTranslations(['i18n'])
  const { isOffline } = useOfflineStatus()
  const search = useFoundProduct(name)
  const cart = useActiveCartQuery()
  const { record, isRefetching } = search
  const cartError = needsCart ? cart.error : null
  const error = search.error ?? cartError
  // a cart that was never read forgets its error with each new try: the product would show up, only to vanish again
  const isCartRetried = cart.isFetching && (cart.isError || (cart.isPending && cart.isFetched))
  const isAwaited = search.isAwaited || (needsCart && isCartRetried)
  const face = getSheetFace({ isFound: Boolean(record), isAwaited, hasFailed: Boolean(error), isOffline })

  useEffect(() => {
    if (face === 'error') logError(`Error in ${sheetName} -> ${error ?? 'product is undefined'}`)
  }, [face, error, sheetName])

  return {
    face,
    product: record && makeProduct(record, i18n.t),
    isRefetching,
    /** Asks again for whatever is missing. */
    retry() {
      if (search.error || !record) search.refetch()
      if (cartError) void cart.refetch()
    },
  }
}
