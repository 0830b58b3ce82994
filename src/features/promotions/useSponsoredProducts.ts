import type { Product, Resource } from '@brenvo/api-client'
import { useIsFocused } from '@react-navigation/native'
import { useEffect, useEffectEvent, useRef } from 'react'
import { type BannerEventName, useTrackingContext } from './TrackingContext'

type Sponsorable = Pick<Product, 'directSku' | 'promotionContext'>

/** Gives the function that reports a product, if it is a sponsored one. */
export function useTrackProduct() {
  const { trackSponsoredProduct } = useTrackingContext(['trackSponsoredProduct'])
  return (event: BannerEventName, { directSku, promotionContext }: Sponsorable, bannerPosition: number) => {
    if (!promotionContext?.promoted) return
    const { campaignUuid, goldenRecordIdentifier: gri } = promotionContext
    trackSponsoredProduct({ event, bannerPosition, extra: { directSku, campaignUuid, gri } })
  }
}

type Found = { products: readonly Resource<{ data: Sponsorable }>[]; isAtFirstPageWithData: boolean }

/** Reports the sponsored products of each first page, numbered among themselves. A hidden tab waits until it is seen. */
export function useSponsoredViews({ products, isAtFirstPageWithData }: Found) {
  const trackProduct = useTrackProduct()
  const isSeen = useIsFocused() && isAtFirstPageWithData
  const reported = useRef<Found['products']>(undefined)
  const report = useEffectEvent((page: Found['products']) => {
    const sponsored = page.map(hit => hit.attributes.data).filter(each => each.promotionContext?.promoted)
    for (const [position, product] of sponsored.entries())
      trackProduct('PROMOTION_BANNER_VIEW', product, position)
  })
  useEffect(() => {
    if (!isSeen || reported.current === products) return
    reported.current = products
    report(products)
  }, [isSeen, products])
}
