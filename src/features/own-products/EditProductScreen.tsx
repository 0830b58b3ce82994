import type { ScreenProps } from '../../navigation/routes'
import { updateUGCProduct, useProductQuery } from './ownProductOperations'
import { ProductDetailsTemplate } from './ProductDetailsTemplate'
import { edited } from './productChanges'
import { tellFailure } from './productErrors'
import { type ProductTexts, toFormValues, toUpdateInput } from './productForm'
import { useSavedProduct } from './useSavedProduct'

export function EditProductScreen({ route }: ScreenProps<'EDIT_PRODUCT'>) {
  const { directSku } = route.params
  // a form that is still open in its tab may be asked for another product
  return <EditForm key={directSku} directSku={directSku} />
}

function EditForm({ directSku }: { directSku: string }) {
  return <ProductDetailsTemplate editing {...useEditUGCProductScreenModel(directSku)} />
}

function useEditUGCProductScreenModel(directSku: string) {
  const { data, error, loading, refetch } = useProductQuery(directSku)
  const product = toFormValues(data?.product)
  return {
    ...useSavedProduct('ugcProductEdited'),
    product,
    loading,
    // what is left from an earlier visit may undo a colleague's changes
    retry: error || !product.id ? refetch : undefined,
    async onSave(texts: ProductTexts) {
      await updateUGCProduct(toUpdateInput(texts, product.id))
      return edited(product.id, texts)
    },
    onFailure: (failure: unknown) =>
      tellFailure(`Something went wrong while updating a UGC Product with productId: ${product.id}`, failure),
  }
}
