import { useNavigation, useRoute } from '@react-navigation/native'
import { useSubmit } from '../../components/hooks/useSubmit'
import { codesOf } from '../../data/askGraphql'
import { dropFromSearches } from '../../data/productHooks'
import { translate } from '../../i18n/translate'
import { Routes } from '../../navigation/routes'
import { deleteUGCProduct } from './ownProductOperations'
import { deleted } from './productChanges'
import { tellFailure } from './productErrors'
import { useProductWait } from './useProductWait'

/** Deleting, for any screen that lists own products. Carts and shopping lists follow by themselves. */
export function useDeleteUGCProductModel({ onRefreshProducts }: { onRefreshProducts?: () => unknown } = {}) {
  const navigation = useNavigation()
  const route = useRoute()
  const { waitInFront, waitBehind } = useProductWait()
  const { submit, isSending } = useSubmit({
    isRepeatable: true,
    send: (directSku: string) => deleteUGCProduct(directSku).then(() => deleted(directSku)),
    onSuccess: change =>
      waitInFront(change, () => {
        // without a line the products can't be read anew
        dropFromSearches(change.directSku)
        onRefreshProducts?.()
      }),
    onLateSuccess: waitBehind,
    onFailure(error) {
      const codes = codesOf(error).join(' ')
      const report = `Something went wrong while deleting a UGC Product${codes && ` at ${route.name}`}.`
      tellFailure(`${report} ${codes}`.trim(), error, 'global.somethingWentWrong')
    },
  })

  return {
    /** Asks first. */
    handleDeleteProduct: (directSku: string) =>
      navigation.navigate(Routes.CONFIRMATION_DIALOGUE_BOTTOM_SHEET, {
        title: translate('merchantShopScreen.deleteConfirm.title'),
        body: translate('merchantShopScreen.deleteConfirm.body'),
        actionButtonType: 'abort',
        actionButtonText: translate('global.delete'),
        cancelButtonText: translate('confirmBack.cancelButton'),
        actionButtonCallback: () => void submit(directSku),
      }),
    deleteProductLoading: isSending,
  }
}
