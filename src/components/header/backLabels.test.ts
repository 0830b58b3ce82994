import { initI18n, loadTexts } from '@/i18n/initI18n'
import { Routes } from '@/navigation/routes'
import { getPreviousRoutei18nTitle, setBackLabel } from './backLabels'

const getBackLabel = (...names: string[]) =>
  getPreviousRoutei18nTitle({ navigation: { getState: () => ({ routes: names.map(name => ({ name })) }) } })

test('the back button is labelled with the previous screen, in the current language', async () => {
  initI18n('de-DE')
  expect(getBackLabel(Routes.HOME, Routes.MANAGE_TEAM, Routes.ADD_TEAM_MEMBER)).toBe('Team verwalten')
  await loadTexts('en-US')
  initI18n('en-US')
  expect(getBackLabel(Routes.CART, Routes.ORDER_HISTORY_DETAIL)).toBe('Cart')
})

test('it has no label without a previous screen or a title for it', () => {
  expect(getBackLabel(Routes.HOME)).toBeUndefined()
  expect(getBackLabel(Routes.MERCHANT_DETAIL_SCREEN, Routes.EDIT_BUSINESS_UNIT)).toBeUndefined()
})

test('above a shopping list it is labelled with the name of the open list', () => {
  let activeList: string | undefined = 'Wochenbestellung'
  setBackLabel(Routes.SHOPPING_LIST_SCREEN, () => activeList)
  const label = () => getBackLabel(Routes.HOME, Routes.SHOPPING_LIST_SCREEN, Routes.SORT_SHOPPING_LIST)
  expect(label()).toBe('Wochenbestellung')
  activeList = undefined
  expect(label()).toBeUndefined()
})
