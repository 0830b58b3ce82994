import { Button } from '../../components/buttons/Button'
import { ScreenContainer } from '../../components/layout/ScreenContainer'
import { useAppTranslations } from '../../i18n/TranslationContext'
import { appSignOut } from '../../services/signIn'

export function MyAccountScreen() {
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
    />
  )
}
