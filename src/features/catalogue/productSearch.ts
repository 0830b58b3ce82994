import type { ProductFilter, ShopService } from '@brenvo/api-client'
import type { DeliveryDate } from '../../utils/deliveryDates'
import { formatDate } from '../../utils/formatDate'

type Scope = {
  customerBusinessUnitUuid: string
  merchantUuid: string
  /** An empty term is asked for as such; without a term the search isn't narrowed by one. */
  searchTerm: string | undefined
  /** Category codes, joined by commas. */
  category: string | undefined
}

type Inputs = Scope & {
  filters: Partial<ProductFilter>
  sort: ShopService.ProductSort | undefined
  deliveryDate: DeliveryDate | undefined
  merchantHasDeliveryDates: boolean
}

/** Which products a term and a category find, before any filter. */
export const makeSearchFilter = ({
  customerBusinessUnitUuid,
  merchantUuid,
  searchTerm,
  category,
}: Scope): ProductFilter => ({
  customerBusinessUnitUuid,
  merchantUuid,
  active: true,
  andCondition: { multiField: searchTerm, category },
})

/** What the catalogue asks the shop service for; a change of any part is another search. */
export const makeProductSearch = ({
  filters,
  sort,
  deliveryDate,
  merchantHasDeliveryDates,
  ...scope
}: Inputs): { filter: ProductFilter; sort?: ShopService.ProductSort[]; deliveryDate?: string } => ({
  filter: { ...makeSearchFilter(scope), ...filters },
  sort: sort && [sort],
  deliveryDate: merchantHasDeliveryDates && deliveryDate ? formatDate(deliveryDate.date) : undefined,
})
