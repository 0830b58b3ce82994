import { useLeaveScreen } from '../../components/hooks/useLeaveScreen'
import { showSnackbar } from '../../components/snackbar/snackbar'
import { NavigationWrapper } from '../../navigation/navigationRef'
import type { ProductChange } from './productChanges'
import { useProductWait } from './useProductWait'

/** What the catalogue is told by its route, and what it then says. */
export const productNews = {
  ugcProductAdded: 'merchantShopScreen.productCreationSuccess',
  ugcProductEdited: 'merchantShopScreen.productEditedSuccessfuly',
} as const

/** What follows when the service has taken a form: the wait, then the catalogue. */
export function useSavedProduct(news: keyof typeof productNews) {
  const { waitInFront, waitBehind } = useProductWait()
  const leave = useLeaveScreen()
  const params =
    news === 'ugcProductAdded' ? ({ ugcProductAdded: true } as const) : ({ ugcProductEdited: true } as const)
  return {
    onSuccess: (change: ProductChange) =>
      waitInFront(change, () => void NavigationWrapper.resetToAssortmentScreen(params)),
    onLateSuccess(change: ProductChange) {
      leave()
      showSnackbar({ snackType: 'success', text: productNews[news] })
      waitBehind(change)
    },
  }
}
