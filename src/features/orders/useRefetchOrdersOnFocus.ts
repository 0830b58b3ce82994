import { useIsFocused } from '@react-navigation/native'
import { useEffect, useEffectEvent } from 'react'
import { orderPlacement } from '../cart/ordering/orderPlacement'
import { useOrderHistoryContext } from './OrderHistoryContext'

/**
 * Refetches the orders whenever the screen is focused, if the last fetch has failed, or as long as the service
 * hasn't confirmed an order. The app sends users to this screen to see whether such an order has arrived, or
 * whether a colleague has ordered their cart.
 */
export function useRefetchOrdersOnFocus() {
  const isFocused = useIsFocused()
  const { orders, error, refetch } = useOrderHistoryContext(['orders', 'error', 'refetch'])
  // if there are no orders, the screen shows the error, with a retry button
  const isOutdated = Boolean(error) && orders.length > 0
  const refetchIfNecessary = useEffectEvent(() => {
    if (isOutdated || orderPlacement.hasUnconfirmedOrders()) void refetch()
  })
  useEffect(() => {
    if (isFocused) refetchIfNecessary()
  }, [isFocused])
}
