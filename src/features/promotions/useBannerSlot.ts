import { useEffect, useEffectEvent } from 'react'
import { useCheckBannerVisibility } from '../../components/hooks/useCheckBannerVisibility'
import type { BannerSlotType } from '../../data/promotionHooks'
import { useIsScreenActive } from '../../services/useIsScreenActive'
import { type UniqueSlotType, usePromotionControlSetters } from './slotState'

const SLOT_TYPES: Record<UniqueSlotType, BannerSlotType> = {
  HOME: 'MERCHANT_HOME',
  ALL_SHOPPING_LISTS: 'MERCHANT_HOME',
  SHOPPING_LIST: 'SHOPPING_LIST',
  ASSORTMENT: 'PRODUCT_CATALOG',
}

/**
 * A screen's side of its banners, which play and count as seen only while they are in view. The screen shows
 * `<PromotionsBanner {...bannerSlot} />`, and calls `measureBanner` when it scrolls or moves them in another way.
 */
export function useBannerSlot(slotType: UniqueSlotType) {
  const isActive = useIsScreenActive()
  const { setPromotionAutoplay, setPromotionVisiblity } = usePromotionControlSetters()
  const setInView = (isInView: boolean) => {
    setPromotionAutoplay({ slotType, autoPlay: isInView })
    setPromotionVisiblity({ slotType, isVisible: isInView })
  }
  const { bannerViewRef, checkBannerVisibility } = useCheckBannerVisibility({
    onViewportUpdated: (isInView, isStillFocused) => isActive && isStillFocused && setInView(isInView),
  })

  const enter = useEffectEvent(() => {
    setInView(true)
    // the screen may have been left with its banners scrolled away
    checkBannerVisibility()
  })
  const leave = useEffectEvent(() => setInView(false))
  useEffect(() => {
    if (!isActive) return
    enter()
    return () => leave()
  }, [isActive])

  return {
    bannerSlot: {
      slotType: SLOT_TYPES[slotType],
      uniqueSlotType: slotType,
      ref: bannerViewRef,
      onLayout: checkBannerVisibility,
    },
    measureBanner: checkBannerVisibility,
  }
}
