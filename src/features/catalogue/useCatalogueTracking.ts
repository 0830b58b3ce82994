import { AnalyticsCore } from '@brenvo/analytics'
import { useFocusEffect } from '@react-navigation/native'
import { useEffect, useRef } from 'react'
import { Routes } from '../../navigation/routes'
import { useAnalyticsContext } from '../../services/AnalyticsContext'
import { monitoringEvents } from '../../services/monitoringEvents'
import { addToMonitoringQueue } from '../../services/monitoringQueue'
import { useTrackScreen } from '../../services/useTrackScreen'
import { useRawActiveCategoryAtom } from './filterStore'
import type { useCatalogue } from './useCatalogue'

const { Events } = AnalyticsCore
function describeFlags(products: ReturnType<typeof useCatalogue>['products']) {
  const flags = products.map(({ attributes }) => attributes.data.flags ?? [])
  return {
    Flags: flags.flat(),
    '# flags': flags.flat().length,
    '# items with at least 1 flag': flags.filter(({ length }) => length > 0).length,
  }
}

const reportEntry = () => addToMonitoringQueue(monitoringEvents.assortmentScreen.entered_screen)

type Search = { 'Search Term'?: string; Category?: string }

/** Reports who looks at the catalogue, what for, and how much was found. */
export function useCatalogueTracking(catalogue: ReturnType<typeof useCatalogue>) {
  const { products, totalProducts = 0, searchTerm, isError } = catalogue
  const isBusy = catalogue.isLoading || catalogue.isSearching
  const { analytics } = useAnalyticsContext(['analytics'])
  const { activeCategory } = useRawActiveCategoryAtom()
  const category = activeCategory?.name ?? ''

  useTrackScreen({
    screenName: Routes.ASSORTMENT,
    params: [Events.viewAssortmentScreen, () => describeFlags(products)],
    isTrackingPaused: isBusy,
  })
  useFocusEffect(reportEntry)

  const submitted = useRef<Search>({})
  const reported = useRef<Search & { isError?: boolean }>({ isError })
  useEffect(() => {
    const news = { ...submitted.current, isError }
    const isNew = (['Search Term', 'Category', 'isError'] as const).some(
      name => news[name] !== reported.current[name],
    )
    if (!analytics || isBusy || !isNew) return
    reported.current = news
    analytics.track(Events.viewSearchResults, {
      'No. of results': totalProducts,
      'Search term': searchTerm ?? '',
      Category: category,
    })
  }, [analytics, searchTerm, isBusy, category, totalProducts, isError])

  return {
    trackSubmit() {
      submitted.current = { 'Search Term': searchTerm ?? '', Category: category }
      analytics?.track(Events.clickSearch, submitted.current)
    },
  }
}
