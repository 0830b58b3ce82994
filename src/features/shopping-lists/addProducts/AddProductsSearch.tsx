import { SearchInputWithAccessories } from '../../../components/inputs/SearchInput'
import { useAppTranslations } from '../../../i18n/TranslationContext'
import { CategoriesButton } from '../../catalogue/categories/CategoriesButton'
import { filterSetters, useRawActiveCategoryAtom } from '../../catalogue/filterStore'
import { OpenFiltersButton } from '../../catalogue/filters/OpenFiltersButton'
import type { useCatalogue } from '../../catalogue/useCatalogue'

type Props = {
  catalogue: ReturnType<typeof useCatalogue>
  /** From the first touch of the field until `onSearch`, with or without the keyboard. */
  isSearchFocused: boolean
  onFocus: () => void
  onSearch: () => void
}

export function AddProductsSearch({ catalogue, isSearchFocused, onFocus, onSearch }: Props) {
  const { searchTerm, setSearchTerm, searchForProduct, categoriesFromProducts } = catalogue
  const { i18n } = useAppTranslations(['i18n'])
  const { activeCategory } = useRawActiveCategoryAtom()
  return (
    <SearchInputWithAccessories
      searchInputProps={{
        label: i18n.t('shoppingListAddProductsScreen.search'),
        searchTerm: { name: searchTerm, category: activeCategory?.name },
        showLeftComponent: isSearchFocused,
        onFocus,
        onChangeText: setSearchTerm,
        onSubmitEditing: () => searchForProduct(searchTerm ?? ''),
        onCancel: () => setSearchTerm(undefined),
        onClearSearch() {
          filterSetters.setActiveCategory()
          setSearchTerm(undefined)
          onSearch()
        },
      }}
      rightAccessories={
        <>
          <CategoriesButton disabled={!categoriesFromProducts} handleSearch={onSearch} />
          <OpenFiltersButton searchTerm={searchTerm} />
        </>
      }
    />
  )
}
