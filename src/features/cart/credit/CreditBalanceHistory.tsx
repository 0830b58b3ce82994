import { View } from 'react-native'
import { Divider } from '../../../components/layout/Divider'
import { useCreditBalanceHistory } from '../../../data/creditHooks'
import { formatPrice } from '../../../utils/formatPrice'
import { useMerchantContext } from '../../merchants/MerchantContext'
import { useActiveShop } from '../../merchants/useActiveShop'
import { CreditBalanceHistoryItem } from './CreditBalanceHistoryItem'

/** Every change of the credit, in the merchant's order. */
export function CreditBalanceHistory() {
  const { priceFormatOnFrontend } = useMerchantContext(['priceFormatOnFrontend'])
  const { merchantUuid, customerUuid } = useActiveShop()
  const { data: entries } = useCreditBalanceHistory({ merchantUuid, childCustomerUuid: customerUuid })
  return (
    <View>
      <Divider />
      {entries?.map(({ id, attributes: { createdAt, amount, operationType } }) => {
        const sum = formatPrice({
          price: amount.value,
          decimalPrecision: amount.decimalPrecision,
          numberFormatOptions: priceFormatOnFrontend.MERCHANT_CATALOGUE_ITEMS,
        })
        const label = operationType.charAt(0) + operationType.slice(1).toLowerCase()
        return <CreditBalanceHistoryItem key={id} date={createdAt} label={label} credit={sum} total={sum} />
      })}
      <Divider />
    </View>
  )
}
