import { useState } from 'react'
import { GraphqlRefusal } from '../../data/askGraphql'
import { type Creation, createUGCProduct } from './ownProductOperations'
import { ProductDetailsTemplate } from './ProductDetailsTemplate'
import { created } from './productChanges'
import { tellFailure } from './productErrors'
import { type ProductTexts, toCreateInput } from './productForm'
import { useConnection } from './useConnection'
import { useSavedProduct } from './useSavedProduct'

export function CreateProductScreen() {
  return <ProductDetailsTemplate {...useCreateUGCProductScreenModel()} />
}

const onFailure = (error: unknown) => tellFailure('Something went wrong while creating a UGC Product', error)

/** A product that was made in spite of a complaint must not be made again. */
function keepWhatWasMade(error: unknown): Creation {
  const part = error instanceof GraphqlRefusal ? (error.part as Creation) : undefined
  if (!part?.newProductId) throw error
  onFailure(error)
  return part
}

function useCreateUGCProductScreenModel() {
  // a link may switch the shop beneath a form that its author then refuses to leave
  const [connection] = useState(useConnection())
  return {
    ...useSavedProduct('ugcProductAdded'),
    async onSave(texts: ProductTexts) {
      const answer = await createUGCProduct(toCreateInput(texts, connection)).catch(keepWhatWasMade)
      if (!answer.newProductId) throw new GraphqlRefusal([], answer)
      return created(answer.newProductId)
    },
    onFailure,
  }
}
