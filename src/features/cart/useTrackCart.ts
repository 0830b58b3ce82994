import { AnalyticsCore } from '@brenvo/analytics'
import { useIsFocused } from '@react-navigation/native'
import { useEffect, useState } from 'react'
import type { SelectedCart } from '../../data/cart/cartDocument'
import { Routes } from '../../navigation/routes'
import { useTrackScreen } from '../../services/useTrackScreen'
import { makeDataForAnalytics } from './ordering/cartAnalytics'

/** Reports each look at the cart. Who comes back from a question about a row hasn't opened it anew. */
export function useTrackCart(cart: SelectedCart | undefined) {
  const isFocused = useIsFocused()
  const [question, setQuestion] = useState<'open' | 'answered'>()
  useEffect(() => {
    setQuestion(now => {
      if (isFocused) return now && 'answered'
      return now === 'answered' ? undefined : now
    })
  }, [isFocused])
  useTrackScreen({
    screenName: Routes.CART,
    params: [AnalyticsCore.Events.viewCart, makeDataForAnalytics(cart ?? { cartItems: [] })],
    isTrackingPaused: !cart || question !== undefined,
  })
  return { pauseTracking: () => setQuestion('open') }
}
