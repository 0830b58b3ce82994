import type { ShopService } from '@brenvo/api-client'
import library from 'jquery/dist/jquery.min.js'
import { Platform } from 'react-native'
import { FramedPage } from '../../../components/WebView'
import { useAppTranslations } from '../../../i18n/TranslationContext'
import { deviceFacts } from '../../../platform/deviceFacts'
import { paymentWidgetURL, shopUrl } from '../../../services/config'
import { logError } from '../../../services/logging'
import { safeJsonParse } from '../../../services/safeJsonParse'
import { buildPaymentPage } from './buildPaymentPage'
import { paymentBrands } from './paymentMethods'

type Props = {
  checkoutId: string
  method: ShopService.PaymentMethod
  onAddress: (address: string) => void
}

export default function PaymentPage({ checkoutId, method, onAddress }: Props) {
  const { i18n } = useAppTranslations(['i18n'])
  return (
    <FramedPage
      title={i18n.t('payment.paymentMethod.title')}
      userAgent={`${Platform.OS} brenvo/${deviceFacts.appVersion}`}
      source={{
        html: buildPaymentPage({
          checkoutId,
          brands: paymentBrands[method],
          shopUrl: shopUrl ?? '',
          widgetUrl: paymentWidgetURL ?? '',
          library,
        }),
      }}
      onAddress={onAddress}
      onMessage={logWidgetError}
    />
  )
}

/** The widget tells the person itself. Only the error's name is sure to hold nothing private. */
function logWidgetError(text: string) {
  logError(`Error in PaymentScreen.widget -> ${safeJsonParse<{ name?: string }>(text)?.name}`)
}
