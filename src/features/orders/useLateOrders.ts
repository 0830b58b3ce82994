import { useIsFocused } from '@react-navigation/native'
import { useEffect } from 'react'
import { orderPlacement } from '../cart/ordering/orderPlacement'
import { useOrderHistoryContext } from './OrderHistoryContext'

/** An order whose answer got lost may arrive long after. Whoever is sent here to look for it must find it. */
export function useLateOrders() {
  const isFocused = useIsFocused()
  const { refetch } = useOrderHistoryContext(['refetch'])
  useEffect(() => {
    if (isFocused && orderPlacement.hasDoubts()) void refetch()
  }, [isFocused, refetch])
}
