import type { Product } from '@brenvo/api-client'
import { AddArticleIcon, CheckIcon } from '@brenvo/design-system'
import { useEffect, useEffectEvent } from 'react'
import { showSnackbar } from '../../../components/snackbar/snackbar'
import { useAppTranslations } from '../../../i18n/TranslationContext'
import type { ParamsOf } from '../../../navigation/routes'
import { theme } from '../../../theme/theme'
import { BottomMenu, MenuButton } from '../../product-sheets/details/BottomMenu'
import { useListedProducts } from './useListedProducts'

type Props = ParamsOf<'PRODUCT_DETAILS_BOTTOM_SHEET'> & { product: Product | undefined }

/** Under the details of a product: puts it on the list that is being filled, or takes it off. */
export function BottomMenuFromAddProducts({
  directSku,
  product,
  listId = '',
  isAdded: wasAdded = false,
  updateItemInProductModal,
}: Props) {
  const { i18n } = useAppTranslations(['i18n'])
  const { listed, add, remove } = useListedProducts(listId)
  const isAdded = listed?.has(directSku) ?? wasAdded

  // however the sheet closes, and when a successor takes it over
  const report = useEffectEvent(() =>
    updateItemInProductModal?.(isAdded && !wasAdded, wasAdded && !isAdded, directSku),
  )
  useEffect(() => () => report(), [])

  const toggle = () => {
    if (isAdded) remove(directSku)
    else if (product && listId) add(product)
    else showSnackbar({ snackType: 'error', text: 'global.somethingWentWrong', screenWithTabbar: false })
  }
  return (
    <BottomMenu>
      <MenuButton
        testID="list-toggle"
        Icon={isAdded ? CheckIcon : AddArticleIcon}
        iconSize={18}
        color={isAdded ? theme.colors.plum[50] : undefined}
        text={i18n.t(`productDetailsBottomSheet.${isAdded ? 'addedToShoppingList' : 'addToShoppingList'}`)}
        onPress={toggle}
      />
    </BottomMenu>
  )
}
