import type { ProductFilter, ShopService } from '@brenvo/api-client'
import type { DeliveryDate } from '../../utils/deliveryDates'
import { formatDate } from '../../utils/formatDate'

type Inputs = {
  customerBusinessUnitUuid: string
  merchantUuid: string
  /** An empty term is asked for as such; without a term the search isn't narrowed by one. */
  searchTerm: string | undefined
  /** Category codes, joined by commas. */
  category: string | undefined
  filters: Partial<ProductFilter>
  sort: ShopService.ProductSort | undefined
  deliveryDate: DeliveryDate | undefined
  merchantHasDeliveryDates: boolean
}

/** What the catalogue asks the shop service for; a change of any part is another search. */
export const makeProductSearch = ({
  customerBusinessUnitUuid,
  merchantUuid,
  searchTerm,
  category,
  filters,
  sort,
  deliveryDate,
  merchantHasDeliveryDates,
}: Inputs): { filter: ProductFilter; sort?: ShopService.ProductSort[]; deliveryDate?: string } => ({
  filter: {
    customerBusinessUnitUuid,
    merchantUuid,
    active: true,
    andCondition: { multiField: searchTerm, category },
    ...filters,
  },
  sort: sort && [sort],
  deliveryDate: merchantHasDeliveryDates && deliveryDate ? formatDate(deliveryDate.date) : undefined,
})
