import { Platform } from 'react-native'
import { FramedPage } from '../../../components/WebView'
import { useAppTranslations } from '../../../i18n/TranslationContext'
import { Routes, type ScreenProps } from '../../../navigation/routes'
import { deviceFacts } from '../../../platform/deviceFacts'
import { paymentWidgetURL, shopUrl } from '../../../services/config'
import { logError } from '../../../services/logging'
import { safeJsonParse } from '../../../services/safeJsonParse'
import { buildPaymentPage } from './buildPaymentPage'
import { usePaymentContext } from './PaymentContext'
import { paymentBrands } from './paymentMethods'
import { isPaymentReturn } from './paymentReturn'
import { PAYMENT_STATUS } from './payments'

/** The provider's page. It counts as paid once it comes back to the shop; the cart then sends the order. */
export function PaymentScreen({ navigation, route }: ScreenProps<'PAYMENT'>) {
  const { checkoutId, selectedPaymentMethod } = route.params
  const { i18n } = useAppTranslations(['i18n'])
  const { updatePaymentStatus } = usePaymentContext(['updatePaymentStatus'])

  const html = buildPaymentPage({
    checkoutId,
    brands: paymentBrands[selectedPaymentMethod],
    shopUrl: shopUrl ?? '',
    widgetUrl: paymentWidgetURL ?? '',
  })
  const follow = (address: string) => {
    if (!isPaymentReturn(address, shopUrl ?? '', checkoutId)) return
    updatePaymentStatus(PAYMENT_STATUS.PROCESS_COMPLETED)
    navigation.navigate(Routes.CART, undefined, { pop: true })
  }
  return (
    <FramedPage
      title={i18n.t('payment.paymentMethod.title')}
      userAgent={`${Platform.OS} brenvo/${deviceFacts.appVersion}`}
      source={{ html }}
      onAddress={follow}
      onMessage={logWidgetError}
    />
  )
}

/** The widget tells the person itself. Only the error's name is sure to hold nothing private. */
function logWidgetError(text: string) {
  logError(`Error in PaymentScreen.widget -> ${safeJsonParse<{ name?: string }>(text)?.name}`)
}
