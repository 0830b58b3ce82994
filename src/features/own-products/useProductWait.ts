import { useEffect, useRef } from 'react'
import { hideOverlay, showOverlay } from '../../components/overlays/overlay'
import { whenSettled } from '../../data/whenSettled'
import { translate } from '../../i18n/translate'
import { currentSession } from '../../services/session'
import { useActiveShop } from '../merchants/useActiveShop'
import { checkProduct } from './ownProductOperations'
import type { ProductChange } from './productChanges'
import { readCartsAndListsAnew, readSearchesAnew } from './productReadings'
import { startPolling } from './startPolling'
import { useConnection } from './useConnection'

/** A change of a product reaches search, carts and lists only after a while. This waits for it. */
export function useProductWait() {
  const { customerBusinessUnitUuid: id, merchantBusinessUnitUuid } = useActiveShop()
  const shop = { ...useConnection(), id, merchantBusinessUnitId: merchantBusinessUnitUuid }
  const watched = useRef<ReturnType<typeof startPolling>>(undefined)
  useEffect(
    () => () => {
      if (watched.current?.cancel()) hideOverlay()
    },
    [],
  )

  const poll = ({ directSku, judge }: ProductChange, onEnd: () => void) => {
    // the wait may be cut short or run out, and a cart that was read too early would pass for fresh all day
    whenSettled(readCartsAndListsAnew)
    return startPolling(
      () => checkProduct(shop, directSku).then(judge),
      () => {
        readCartsAndListsAnew()
        onEnd()
      },
    )
  }

  return {
    /** Covers the app until the change shows or the person goes on. Reading the products anew is up to `onEnd`. */
    waitInFront(change: ProductChange, onEnd: () => void) {
      watched.current = poll(change, () => {
        hideOverlay()
        onEnd()
      })
      showOverlay({
        title: translate('components.fullScreenOverlay.title'),
        text: translate('components.fullScreenOverlay.text'),
        ctaText: translate('components.fullScreenOverlay.cta'),
        closeModal: watched.current.stop,
      })
    },

    /** For a person who has gone elsewhere before the service answered: nothing gets in his way. */
    waitBehind(change: ProductChange) {
      const wait = poll(change, readSearchesAnew)
      currentSession().onEnd(wait.cancel)
    },
  }
}
