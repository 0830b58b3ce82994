import { StyleSheet, View } from 'react-native'
import { Button } from '../../components/buttons/Button'
import { ListEmptyMessage } from '../../components/ListEmptyMessage'
import { useAppTranslations } from '../../i18n/TranslationContext'
import { theme } from '../../theme/theme'
import { isMerchantApi } from '../merchants/connectionState'
import { useMerchantContext } from '../merchants/MerchantContext'

type Props = { reason: 'nothingFound' | 'error' | 'offline'; onRetry: () => void }

/** Stands in place of the products: why there are none, and what helps. */
export function NoProducts({ reason, onRetry }: Props) {
  const { i18n } = useAppTranslations(['i18n'])
  const { customerDetails } = useMerchantContext(['customerDetails'])
  const isApi = isMerchantApi(customerDetails.activeMerchant?.merchantType)
  const text = {
    nothingFound: isApi
      ? 'merchantShopScreen.api.noProductsFound'
      : 'merchantShopScreen.nonApi.noProductsFound',
    error: 'merchantShopScreen.errorProducts',
    offline: 'alerts.networkProblems',
  } as const
  return (
    <View>
      <ListEmptyMessage message={i18n.t(text[reason])} />
      {reason === 'error' && (
        <Button text={i18n.t('global.retry')} testID="retry-button" onPress={onRetry} style={styles.retry} />
      )}
    </View>
  )
}

const styles = StyleSheet.create({ retry: { marginTop: theme.spacing[6] } })
