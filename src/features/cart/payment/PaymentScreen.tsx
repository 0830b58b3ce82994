import { lazy, Suspense } from 'react'
import { PageLoading } from '../../../components/WebView'
import { Routes, type ScreenProps } from '../../../navigation/routes'
import { shopUrl } from '../../../services/config'
import { usePaymentContext } from './PaymentContext'
import { isPaymentReturn } from './paymentReturn'
import { PAYMENT_STATUS } from './payments'

/** Brings a large library along, which few people need. */
const PaymentPage = lazy(() => import('./PaymentPage'))

/** The provider's page. It counts as paid once it comes back to the shop; the cart then sends the order. */
export function PaymentScreen({ navigation, route }: ScreenProps<'PAYMENT'>) {
  const { checkoutId, selectedPaymentMethod } = route.params
  const { updatePaymentStatus } = usePaymentContext(['updatePaymentStatus'])

  const follow = (address: string) => {
    if (!isPaymentReturn(address, shopUrl ?? '', checkoutId)) return
    updatePaymentStatus(PAYMENT_STATUS.PROCESS_COMPLETED)
    navigation.navigate(Routes.CART, undefined, { pop: true })
  }
  return (
    <Suspense fallback={<PageLoading />}>
      <PaymentPage checkoutId={checkoutId} method={selectedPaymentMethod} onAddress={follow} />
    </Suspense>
  )
}
