import { Keyboard } from 'react-native'
import { SearchInput } from '../../components/inputs/SearchInput'
import { useAppTranslations } from '../../i18n/TranslationContext'
import { trackAction } from '../../services/logging'
import { filterSetters, useAppliedSortValue, useRawActiveCategoryAtom } from './filterStore'
import type { useCatalogue } from './useCatalogue'

type Props = {
  catalogue: Pick<ReturnType<typeof useCatalogue>, 'searchTerm' | 'setSearchTerm' | 'searchForProduct'>
  onBegin: () => void
  onSubmit: () => void
  /** The person has left the search, not just the field: a tap on a product must not move it away. */
  onEnd: () => void
}

/** Finds products while one types. */
export function CatalogueSearch({ catalogue, onBegin, onSubmit, onEnd }: Props) {
  const { searchTerm, setSearchTerm, searchForProduct } = catalogue
  const { i18n } = useAppTranslations(['i18n'])
  const { activeCategory } = useRawActiveCategoryAtom()
  const { appliedSortValue } = useAppliedSortValue()
  return (
    <SearchInput
      label={i18n.t('merchantShopScreen.search')}
      searchTerm={{ name: searchTerm, category: activeCategory?.name }}
      onChangeText={text => {
        // whoever searches wants the best hits first
        if (text && appliedSortValue !== 'relevance') filterSetters.resetSorting()
        setSearchTerm(text)
      }}
      onSubmitEditing={() => {
        onSubmit()
        searchForProduct(searchTerm ?? '')
      }}
      onCancel={() => setSearchTerm(undefined)}
      onClearSearch={() => {
        if (activeCategory) filterSetters.setActiveCategory()
        setSearchTerm(undefined)
        Keyboard.dismiss()
        onEnd()
      }}
      onFocus={() => {
        onBegin()
        reportSearch('open_search')
      }}
      onBlur={() => reportSearch('close_search')}
    />
  )
}

const reportSearch = (action: string) => void trackAction(action).catch(() => undefined)
