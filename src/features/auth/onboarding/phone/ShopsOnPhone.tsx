import { CheckIcon, ChevronRight, CloseIcon, InfoIcon, LocationIcon, SwitchIcon } from '@brenvo/design-system'
import { StyleSheet, View } from 'react-native'
import { useAppTranslations } from '../../../../i18n/TranslationContext'
import { Text } from '../../../../theme/Text'
import { theme } from '../../../../theme/theme'
import { Phone } from './Phone'

const units = ['Mitte', 'Hafen', 'Garten']
const address = 'Mondgasse 7, 01234 Fabelstadt'

export function ShopsOnPhone() {
  const { i18n } = useAppTranslations(['i18n'])
  return (
    <Phone>
      <View style={styles.veil} />
      <View style={styles.sheet}>
        <View style={styles.grip} />
        <View style={styles.close}>
          <CloseIcon />
        </View>
        <Text variant="copyBold">{i18n.t('merchantSelectorScreen.switchShopsTitle')}</Text>
        <View style={[styles.row, styles.business]}>
          <Initials of="BS" />
          <Text variant="copySmallBold" style={theme.styles.flex}>
            Bistro Sonnenfink
          </Text>
          <SwitchIcon color={plum[50]} />
        </View>
        <Text variant="copyBold" style={styles.section}>
          {i18n.t('merchantSelectorScreen.activeTitle')}
        </Text>
        <Merchant name="Getränke Funkelwald" initials="GF" isActive />
        <Text variant="copyBold" style={styles.section}>
          {i18n.t('merchantSelectorScreen.allBusinessesTitle')}
        </Text>
        <Merchant name="Mirel Vostari" initials="MV" />
      </View>
    </Phone>
  )
}

const Initials = ({ of }: { of: string }) => (
  <View style={styles.initials}>
    <Text variant="copySmallBold" style={{ color: plum[50] }}>
      {of}
    </Text>
  </View>
)

type MerchantProps = { name: string; initials: string; isActive?: boolean }

const Merchant = ({ name, initials, isActive }: MerchantProps) => (
  <View style={[styles.merchant, isActive && styles.active]}>
    <View style={[styles.row, styles.name, isActive && styles.activeName]}>
      <View style={styles.logo}>
        <Text variant="copySmallBold" style={styles.logoText}>
          {initials}
        </Text>
      </View>
      <Text variant="copyBold" style={[theme.styles.flex, isActive && { color: white }]}>
        {name}
      </Text>
      <InfoIcon color={isActive ? white : plum[50]} />
    </View>
    <View style={styles.units}>
      {units.map((unit, index) => (
        <View key={unit} style={[styles.unit, index > 0 && styles.line]}>
          <View style={styles.row}>
            <Text variant="copySemiBold" style={theme.styles.flex}>
              {unit}
            </Text>
            {isActive && index === 0 ? (
              <View style={styles.check}>
                <CheckIcon width={20} />
              </View>
            ) : (
              <ChevronRight color={plum[50]} />
            )}
          </View>
          <View style={styles.row}>
            <LocationIcon width={20} />
            <Text variant="copySmallRegular" style={{ color: bluewhale[80] }}>
              {address}
            </Text>
          </View>
        </View>
      ))}
    </View>
  </View>
)

const { bluewhale, plum, smoke, white } = theme.colors
const { spacing, borderRadius } = theme

const styles = StyleSheet.create({
  veil: { height: 40, backgroundColor: bluewhale[20] },
  sheet: {
    flex: 1,
    marginTop: -12,
    paddingHorizontal: spacing[4],
    borderTopLeftRadius: borderRadius.lg,
    borderTopRightRadius: borderRadius.lg,
    backgroundColor: white,
  },
  grip: {
    alignSelf: 'center',
    width: 32,
    height: 4,
    marginTop: spacing[4],
    borderRadius: 2,
    backgroundColor: bluewhale[20],
  },
  close: { alignSelf: 'flex-end', paddingVertical: spacing[3], paddingRight: 6 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing[3] },
  business: {
    height: 64,
    marginTop: spacing[3],
    paddingHorizontal: spacing[4],
    borderWidth: 1,
    borderColor: plum[10],
    borderRadius: borderRadius.sm,
  },
  initials: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: plum[5],
  },
  section: { marginTop: spacing[6], marginBottom: spacing[3] },
  merchant: {
    borderWidth: 1,
    borderColor: bluewhale[20],
    borderRadius: borderRadius.sm,
    backgroundColor: smoke[100],
    overflow: 'hidden',
  },
  active: { borderColor: bluewhale[100], backgroundColor: white },
  name: { height: 62, paddingHorizontal: spacing[3] },
  activeName: { backgroundColor: bluewhale[80] },
  logo: { padding: 4, borderRadius: borderRadius.xs, backgroundColor: white },
  logoText: {
    width: 44,
    height: 29,
    lineHeight: 29,
    textAlign: 'center',
    color: plum[50],
    backgroundColor: plum[5],
  },
  units: { margin: spacing[3], borderRadius: borderRadius.sm, backgroundColor: smoke[100] },
  unit: { gap: spacing[3], padding: spacing[4] },
  line: { borderTopWidth: 1, borderTopColor: bluewhale[20] },
  check: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    marginVertical: -4,
    borderRadius: 16,
    backgroundColor: plum[50],
  },
})
