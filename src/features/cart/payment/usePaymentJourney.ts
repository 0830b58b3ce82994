import { useEffect, useState } from 'react'
import { Routes, type ScreenProps } from '../../../navigation/routes'
import { holdUpdates } from '../../../services/updates'
import { useActiveShop } from '../../merchants/useActiveShop'
import { usePaymentContext } from './PaymentContext'

type Navigation = ScreenProps<'PAYMENT_METHODS_SCREEN'>['navigation']

/** From the choice of a method on until the cart is back, paid or not. */
export function usePaymentJourney(navigation: Navigation) {
  const { customerBusinessUnitUuid: unit } = useActiveShop()
  const payment = usePaymentContext(['resetPaymentContextState', 'interruptPayment'])
  useEffect(holdUpdates, [])

  // belong to the cart of this payment, also when another one is shown already
  const [{ resetPaymentContextState, interruptPayment }] = useState(payment)
  useEffect(
    () =>
      navigation.addListener('beforeRemove', () => {
        const isOnPaymentPage = navigation.getState().routes.at(-1)?.name === Routes.PAYMENT
        if (isOnPaymentPage) interruptPayment()
        else resetPaymentContextState()
      }),
    [navigation, resetPaymentContextState, interruptPayment],
  )

  const [payingUnit] = useState(unit)
  useEffect(() => {
    if (unit !== payingUnit) navigation.popToTop()
  }, [unit, payingUnit, navigation])
}
