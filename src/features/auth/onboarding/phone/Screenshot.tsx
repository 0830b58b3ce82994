import { Image } from 'expo-image'
import { getCodeFromLocale } from '../../../../i18n/languages'
import { useAppTranslations } from '../../../../i18n/TranslationContext'
import { theme } from '../../../../theme/theme'
import { Phone } from './Phone'

/** Taken by `npm run pictures`. */
const screenshots = {
  assortment: {
    de: require('../../../../../assets/onboarding/assortment-de.webp'),
    en: require('../../../../../assets/onboarding/assortment-en.webp'),
    tr: require('../../../../../assets/onboarding/assortment-tr.webp'),
  },
  cart: {
    de: require('../../../../../assets/onboarding/cart-de.webp'),
    en: require('../../../../../assets/onboarding/cart-en.webp'),
    tr: require('../../../../../assets/onboarding/cart-tr.webp'),
  },
  home: {
    de: require('../../../../../assets/onboarding/home-de.webp'),
    en: require('../../../../../assets/onboarding/home-en.webp'),
    tr: require('../../../../../assets/onboarding/home-tr.webp'),
  },
  shops: {
    de: require('../../../../../assets/onboarding/shops-de.webp'),
    en: require('../../../../../assets/onboarding/shops-en.webp'),
    tr: require('../../../../../assets/onboarding/shops-tr.webp'),
  },
}

/** A real screen of the app on the phone, in the language of the reader. */
export function Screenshot({ of: screen }: { of: keyof typeof screenshots }) {
  const { i18n } = useAppTranslations(['i18n'])
  return (
    <Phone>
      <Image
        alt=""
        source={screenshots[screen][getCodeFromLocale(i18n.locale)]}
        contentFit="contain"
        style={theme.styles.flex}
      />
    </Phone>
  )
}
