import { useNavigation, useRoute } from '@react-navigation/native'
import { useEffect, useEffectEvent } from 'react'
import { showSnackbar } from '../../components/snackbar/snackbar'
import type { ScreenProps } from '../../navigation/routes'
import { productNews } from './useSavedProduct'

type Catalogue = ScreenProps<'ASSORTMENT'>

/** For the catalogue to which a saved form leads: it reads its products anew and says that it worked, once. */
export function useProductNews(refreshProducts: () => unknown) {
  const navigation = useNavigation<Catalogue['navigation']>()
  const { ugcProductAdded, ugcProductEdited } = useRoute<Catalogue['route']>().params ?? {}
  const tell = useEffectEvent((news: keyof typeof productNews) => {
    refreshProducts()
    showSnackbar({ snackType: 'success', text: productNews[news] })
    navigation.setParams({ [news]: false })
  })
  useEffect(() => {
    if (ugcProductAdded) tell('ugcProductAdded')
    if (ugcProductEdited) tell('ugcProductEdited')
  }, [ugcProductAdded, ugcProductEdited])
}
