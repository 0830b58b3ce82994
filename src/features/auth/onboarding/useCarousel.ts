import { useAppWindow } from '@brenvo/design-system'
import { useState } from 'react'
import type Animated from 'react-native-reanimated'
import { useAnimatedRef, useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'
import { Analytics, analyticsKeys } from '../../../services/eventAnalytics'
import { pageAt } from './pageAt'
import { PAGE_COUNT } from './pages'

/** Where the carousel stands. Its animations read the offset; React only hears of another page. */
export function useCarousel() {
  const { width } = useAppWindow()
  const list = useAnimatedRef<Animated.ScrollView>()
  const [currentIndex, setCurrentIndex] = useState(0)
  const x = useSharedValue(0)
  const shownPage = useSharedValue(0)

  const turnTo = (page: number, isForward: boolean) => {
    setCurrentIndex(page)
    Analytics.logEvent(analyticsKeys.onboarding[isForward ? 'swipeRight' : 'swipeLeft'])
  }
  const onScroll = useAnimatedScrollHandler(event => {
    x.set(event.contentOffset.x)
    const { page } = pageAt(event.contentOffset.x, width, PAGE_COUNT)
    const before = shownPage.get()
    if (page === before) return
    shownPage.set(page)
    scheduleOnRN(turnTo, page, page > before)
  })
  const scrollTo = (page: number, animated: boolean) => list.current?.scrollTo({ x: page * width, animated })

  return {
    list,
    x,
    onScroll,
    currentIndex,
    scrollTo,
    /** Between two pages a press changes nothing, so that two quick ones don't skip a page. */
    goToNext: () => {
      const { page, isNear } = pageAt(x.get(), width, PAGE_COUNT)
      if (isNear) scrollTo(page + 1, true)
    },
  }
}
