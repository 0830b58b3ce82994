import type { Price } from '@brenvo/api-client'

/** Whether a product is ordered by its sales units, each with a price. */
export const productHasPrices = (price: Partial<Pick<Price, 'salesUnits'>> | null | undefined): boolean =>
  Boolean(price?.salesUnits?.length)
