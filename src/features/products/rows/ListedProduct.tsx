import type { Product } from '@brenvo/api-client'
import { StyleSheet } from 'react-native'
import { useAppTranslations } from '../../../i18n/TranslationContext'
import { Text } from '../../../theme/Text'
import { SPACING_11 } from '../../../utils/constants'
import { AddToListButton } from './AddToListButton'
import { ProductRow, type ProductRowProps } from './ProductRow'

export type RowPlace = { product: Product; index: number }
type OnProduct = (place: RowPlace) => void

/** What a list offers on its rows, with prices or without. What it gives no function for isn't shown. */
export type RowActions = {
  onNavigateToPDP?: OnProduct
  onAddToList?: OnProduct
  /** Lets the row be swiped away. */
  onDelete?: OnProduct
  /** In a shopping list. */
  plannedQuantity?: number
  isClientReadOnly?: boolean
  /** The list's entry; swiping takes it away with `removeItem`, and leaves the product. */
  shoppingListId?: string
  removeItem?: (shoppingListId: string) => void
}

type Props = Omit<ProductRowProps, 'onPress' | 'onDelete' | 'right'> & { index: number; actions: RowActions }

/** A product's row in a list whose functions serve all its rows. */
export function ListedProduct({ index, actions, ...row }: Props) {
  const { i18n } = useAppTranslations(['i18n'])
  const { onNavigateToPDP, onAddToList, onDelete, plannedQuantity, shoppingListId, removeItem } = actions
  const here = (listener: OnProduct | undefined) =>
    listener && (() => listener({ product: row.product, index }))
  const addToList = here(onAddToList)

  return (
    <ProductRow
      {...row}
      onPress={here(onNavigateToPDP)}
      onDelete={removeItem && shoppingListId ? () => removeItem(shoppingListId) : here(onDelete)}
      right={
        !actions.isClientReadOnly &&
        (typeof plannedQuantity === 'number' ? (
          <Text variant="copySmall" style={styles.target}>
            {i18n.t('shoppingListScreen.plannedQuantity', { plannedQuantity })}
          </Text>
        ) : (
          addToList && (
            <AddToListButton
              testID={`add-to-list-${row.product.directSku}`}
              name={row.product.name}
              onPress={addToList}
            />
          )
        ))
      }
    />
  )
}

const styles = StyleSheet.create({ target: { marginTop: SPACING_11 } })
