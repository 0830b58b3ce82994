import type { CartPair } from '../../../data/cart/cartDocument'
import { resetCart } from '../../../data/cart/cartUpdates'
import { NavigationWrapper } from '../../../navigation/navigationRef'
import { logError } from '../../../services/logging'
import { Storage } from '../../../services/storage'
import { useMerchantContext } from '../../merchants/MerchantContext'
import { useOrderHistoryContext } from '../../orders/OrderHistoryContext'
import { usePaymentContext } from '../payment/PaymentContext'

/** What follows a placed order. The person learns of it at once: nothing that fails here can make it look failed. */
export function useFinishOrder({ cart, usedCredit }: { cart: CartPair; usedCredit: boolean }) {
  const { refetchCreditBalance } = useMerchantContext(['refetchCreditBalance'])
  const { resetPaymentContextState } = usePaymentContext(['resetPaymentContextState'])
  const { refetch: refetchOrders } = useOrderHistoryContext(['refetch'])

  return (orderId: string) => {
    const followUps: (() => unknown)[] = [
      () => Storage.setItem(Storage.Keys.THERE_IS_A_NEW_ORDER, orderId),
      () => NavigationWrapper.resetToOrderSuccess(),
      () => resetCart(cart),
      () => usedCredit && refetchCreditBalance(),
      resetPaymentContextState,
      refetchOrders,
    ]
    for (const run of followUps) void attempt(run)
  }
}

async function attempt(run: () => unknown) {
  try {
    await run()
  } catch (error) {
    logError(`Error in CartScreen.handleConvertCartToOrderSuccess —> ${error}`)
  }
}
