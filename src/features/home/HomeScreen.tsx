import { ScreenContainer } from '../../components/layout/ScreenContainer'
import { Text } from '../../theme/Text'
import { useMerchantContext } from '../merchants/MerchantContext'

export function HomeScreen() {
  const { customerDetails } = useMerchantContext(['customerDetails'])
  return (
    <ScreenContainer
      mainHeader={
        <Text variant="title" role="heading" testID="active-shop">
          {customerDetails.activeMerchant?.name}
        </Text>
      }
    >
      <Text variant="copyRegular">{customerDetails.activeBusinessUnit?.name}</Text>
    </ScreenContainer>
  )
}
