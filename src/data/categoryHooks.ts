import { useQuery } from '@tanstack/react-query'
import { stableEmptyArray } from '../utils/constants'
import { categoryKeys, type Shop } from './keys'
import { ALWAYS_STALE } from './queryClient'
import { productService, shopService } from './restClients'

const readCategories = async () => (await productService.category.businessGetCategoriesList()).data

/** How many products lie in the category with this code, without those below it. */
type CountBucket = { key: string; doc_count: number }

async function readCounts({
  customerUuid,
  merchantBusinessUnitUuid,
  customerBusinessUnitUuid,
  merchantUuid,
}: Shop) {
  const { meta } = await shopService.product.businessSearchProducts(customerUuid, merchantBusinessUnitUuid, {
    customerBusinessUnitUuid,
    merchantUuid,
  })
  return meta?.aggregations?.categories?.values ?? []
}

const withCounts = (
  categories: Awaited<ReturnType<typeof readCategories>> = stableEmptyArray,
  counts: readonly CountBucket[] = stableEmptyArray,
) => ({
  categories,
  mappedCategories: new Map(categories.map(category => [category.code, category])),
  mappedProductCounts: new Map(counts.map(bucket => [bucket.key, bucket])),
})

export type CountedCategories = ReturnType<typeof withCounts>

/** All categories, and how much a shop has in each, whatever is searched for. Each screen asks for both anew. */
export function useBusinessGetCategoryTreeAndFilters(shop: Shop) {
  const anew = { enabled: categoryKeys.counts(shop).every(Boolean), staleTime: ALWAYS_STALE, gcTime: 0 }
  const list = useQuery({ ...anew, queryKey: categoryKeys.list(shop), queryFn: readCategories })
  const counts = useQuery({ ...anew, queryKey: categoryKeys.counts(shop), queryFn: () => readCounts(shop) })
  return {
    counted: withCounts(list.data, counts.data),
    categoryError: list.error,
    productError: counts.error,
    isLoading: list.isLoading || counts.isLoading,
    waitsForLine: list.isPaused || counts.isPaused,
    refetch: () => void Promise.all([list.refetch(), counts.refetch()]),
  }
}

/** All categories, for a screen that has counted the products already. */
export function useBusinessGetCategoryTree({
  categoriesNameAndCountInformation,
}: {
  categoriesNameAndCountInformation: readonly CountBucket[]
}) {
  const { data } = useQuery({
    queryKey: categoryKeys.all,
    queryFn: readCategories,
    staleTime: 60_000,
    gcTime: 60_000,
  })
  return withCounts(data, categoriesNameAndCountInformation)
}
