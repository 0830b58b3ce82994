import { Button } from '../../../components/buttons/Button'
import { useAppTranslations } from '../../../i18n/TranslationContext'
import { useMerchantContext } from '../../merchants/MerchantContext'
import { usePaymentContext } from '../payment/PaymentContext'
import { PAYMENT_STATUS } from '../payment/payments'
import { getOrderSubmitButtonTranslationKey } from './orderInput'

type Props = {
  isOffline: boolean
  isBlocked: boolean
  isOrdering: boolean
  onPress: () => void
  /** Nothing can be ordered without an address to deliver to. */
  hasAddress: boolean
  editAddress: () => void
}

/** The button that matters most. */
export function OrderButton({ isOffline, isBlocked, isOrdering, onPress, hasAddress, editAddress }: Props) {
  const { i18n } = useAppTranslations(['i18n'])
  const { paymentEnabled } = useMerchantContext(['paymentEnabled'])
  const { paymentStatus } = usePaymentContext(['paymentStatus'])
  const mustPay = paymentEnabled && paymentStatus !== PAYMENT_STATUS.PROCESS_COMPLETED
  if (!hasAddress)
    return <Button type="secondary" text={i18n.t('cartListScreen.addMerchant')} onPress={editAddress} />
  return (
    <Button
      type="blue"
      testID="place-order-button"
      text={i18n.t(getOrderSubmitButtonTranslationKey(isOffline, mustPay))}
      loading={isOrdering}
      disabled={isBlocked}
      onPress={onPress}
    />
  )
}
