import { BusinessManagmentIcon, ChevronRight, DrillDownElement } from '@brenvo/design-system'
import { Button } from '../../components/buttons/Button'
import { ScreenContainer } from '../../components/layout/ScreenContainer'
import { useAppTranslations } from '../../i18n/TranslationContext'
import { Routes, type ScreenProps } from '../../navigation/routes'
import { appSignOut } from '../../services/signIn'
import { theme } from '../../theme/theme'

export function MyAccountScreen({ navigation }: ScreenProps<'MY_ACCOUNT'>) {
  const { i18n } = useAppTranslations(['i18n'])
  return (
    <ScreenContainer
      testID="MyAccountScreen"
      mainHeader={<ScreenContainer.TemporaryDisplayHeader heading={i18n.t('bottomNavigation.account')} />}
      useStaticFooter
      footer={
        <Button
          testID="logoutTile"
          type="secondary"
          text={i18n.t('accountScreen.navigation.logout')}
          onPress={() => void appSignOut()}
        />
      }
    >
      <DrillDownElement
        testID="businessTile"
        variation="highlight"
        position="single"
        title={i18n.t('accountScreen.navigation.business')}
        icon={<BusinessManagmentIcon color={theme.colors.plum[50]} />}
        iconRight={<ChevronRight color={theme.colors.plum[50]} />}
        onPress={() => navigation.navigate(Routes.MERCHANT_SELECTOR_EDIT_SCREEN)}
      />
    </ScreenContainer>
  )
}
