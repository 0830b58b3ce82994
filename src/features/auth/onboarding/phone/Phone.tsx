import {
  AccountIcon,
  AssortmentIcon,
  BrenvoGreenLogoIcon,
  CartIcon,
  ChatIcon,
  HomeIcon,
  SwitchIcon,
} from '@brenvo/design-system'
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { useAppTranslations } from '../../../../i18n/TranslationContext'
import { Text } from '../../../../theme/Text'
import { theme } from '../../../../theme/theme'

/** Its screen is laid out at the size of a real phone and drawn smaller. */
const WIDTH = 390
const HEIGHT = 875
const SCALE = 0.574
const FRAME = 8

const tabs = {
  home: HomeIcon,
  assortment: AssortmentIcon,
  cart: CartIcon,
  chat: ChatIcon,
  account: AccountIcon,
}
export type Tab = keyof typeof tabs

/** A phone that shows the app. */
export const Phone = ({ children }: { children: ReactNode }) => (
  <View style={styles.phone}>
    <View style={styles.screen}>{children}</View>
  </View>
)
Phone.width = WIDTH * SCALE + 2 * FRAME

/** One of the app's main screens between its header and the tab bar. */
export function TabScreen({ tab, children }: { tab: Tab; children: ReactNode }) {
  const { i18n } = useAppTranslations(['i18n'])
  const switchLabel = i18n.t('merchantHomeScreen.changeCustomerButton')
  return (
    <Phone>
      <View style={styles.header}>
        <BrenvoGreenLogoIcon />
        <View style={styles.switch}>
          <Text variant="indicator">{switchLabel.charAt(0).toUpperCase() + switchLabel.slice(1)}</Text>
          <SwitchIcon width={16} height={16} color={colors.white} />
        </View>
      </View>
      <View style={styles.content}>{children}</View>
      <View style={styles.tabBar}>
        {(Object.keys(tabs) as Tab[]).map(name => {
          const Icon = tabs[name]
          return (
            <View key={name} style={styles.tab}>
              {name === tab && <View style={styles.activeLine} />}
              <Icon width={26} height={26} fill={name === tab ? colors.plum[10] : undefined} />
              <Text variant="activeTabLabel">{i18n.t(`bottomNavigation.${name}`)}</Text>
              {name === 'cart' && <View style={styles.dot} />}
            </View>
          )
        })}
      </View>
    </Phone>
  )
}

const { colors, spacing } = theme

const styles = StyleSheet.create({
  phone: {
    width: WIDTH * SCALE + 2 * FRAME,
    height: HEIGHT * SCALE + 2 * FRAME,
    borderWidth: FRAME,
    borderColor: colors.plum[70],
    borderRadius: 40,
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
  screen: { width: WIDTH, height: HEIGHT, transform: [{ scale: SCALE }], transformOrigin: '0 0' },
  header: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
    paddingTop: 34,
    paddingBottom: spacing[4],
    paddingHorizontal: spacing[4],
  },
  switch: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[2],
    height: 24,
    paddingHorizontal: spacing[2],
    borderRadius: theme.borderRadius.full,
    backgroundColor: colors.plum[50],
  },
  content: { flex: 1, overflow: 'hidden' },
  tabBar: {
    flexDirection: 'row',
    height: 98,
    borderTopWidth: 1,
    borderTopColor: colors.bluewhale[20],
    backgroundColor: colors.white,
  },
  tab: { flex: 1, alignItems: 'center', gap: 7, paddingTop: 19 },
  activeLine: {
    position: 'absolute',
    top: -1,
    width: 40,
    height: 4,
    borderBottomLeftRadius: 4,
    borderBottomRightRadius: 4,
    backgroundColor: colors.plum[50],
  },
  dot: {
    position: 'absolute',
    top: spacing[4],
    right: spacing[4],
    width: 8,
    height: 8,
    borderRadius: 4,
    backgroundColor: colors.danger,
  },
})
