import { useEffect, useEffectEvent } from 'react'
import { showSnackbar } from '../../../components/snackbar/snackbar'
import { hasShoppingList } from '../../../data/shoppingListHooks'
import { useAppTranslations } from '../../../i18n/TranslationContext'
import { translate } from '../../../i18n/translate'
import type { AddedToList } from '../../../navigation/routes'
import { Text } from '../../../theme/Text'
import { findText } from '../../../utils/findText'
import { getIdsFromStorage } from '../../merchants/storedSelection'
import { openShoppingList } from '../openShoppingList'

type Place = {
  screenWithTabbar?: boolean
  /** For a sheet, which closes before the list opens. */
  leaveThen?: (openList: () => void) => void
}

/** Says which list has taken a product, and offers the way there. */
export function showAddedToList(
  { listId, listName, newList, isReadOnly = false }: AddedToList,
  { screenWithTabbar, leaveThen }: Place = {},
) {
  const sentence = translate(`addProductToListSnackbar.${newList ? 'forNewList' : 'forExistingList'}`, {
    listName,
  })
  // another shop may be open by now
  const isWithinReach = () => hasShoppingList(getIdsFromStorage().customerBusinessUnitId, listId)
  const openList = () =>
    isWithinReach() && openShoppingList({ id: listId, name: listName, isReadOnly }, { newList })
  showSnackbar({
    snackType: 'success',
    screenWithTabbar,
    text: (
      <Text variant="copySmall">
        {findText(sentence, listName).map(({ text, isFound, start }) => (
          <Text key={start} variant={isFound ? 'copySmallBold' : 'copySmall'}>
            {text}
          </Text>
        ))}
      </Text>
    ),
    action: isWithinReach()
      ? {
          label: translate('addProductToListSnackbar.lookAtList'),
          onPress: () => (leaveThen ? leaveThen(openList) : openList()),
        }
      : undefined,
  })
}

/** For the screens to which an addition leads back. */
export function useAddedToListMessage(added: Partial<AddedToList> | undefined, place?: Place) {
  const { locale } = useAppTranslations(['i18n']).i18n
  const { listId = '', listName, newList = false, isReadOnly } = added ?? {}
  const tell = useEffectEvent(
    () => listName && showAddedToList({ listId, listName, newList, isReadOnly }, place),
  )
  // biome-ignore lint/correctness/useExhaustiveDependencies: told anew of another list, and in another language
  useEffect(() => void tell(), [listId, listName, newList, locale])
}
