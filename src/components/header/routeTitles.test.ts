import { initI18n, loadTexts } from '../../i18n/initI18n'
import { Routes } from '../../navigation/routes'
import { getPreviousRoutei18nTitle, setRouteTitle } from './routeTitles'

const labelOver = (...names: string[]) =>
  getPreviousRoutei18nTitle({ navigation: { getState: () => ({ routes: names.map(name => ({ name })) }) } })

test('the back button says where it leads, in the language of the moment', async () => {
  initI18n('de-DE')
  expect(labelOver(Routes.HOME, Routes.MANAGE_TEAM, Routes.ADD_TEAM_MEMBER)).toBe('Team verwalten')
  await loadTexts('en-US')
  initI18n('en-US')
  expect(labelOver(Routes.CART, Routes.ORDER_HISTORY_DETAIL)).toBe('Cart')
})

test('it says nothing when there is nothing to name', () => {
  expect(labelOver(Routes.HOME)).toBeUndefined()
  expect(labelOver(Routes.MERCHANT_DETAIL_SCREEN, Routes.EDIT_BUSINESS_UNIT)).toBeUndefined()
})

test('over a shopping list it carries the name of the list that is open', () => {
  let activeList: string | undefined = 'Wochenbestellung'
  setRouteTitle(Routes.SHOPPING_LIST_SCREEN, () => activeList)
  const label = () => labelOver(Routes.HOME, Routes.SHOPPING_LIST_SCREEN, Routes.SORT_SHOPPING_LIST)
  expect(label()).toBe('Wochenbestellung')
  activeList = undefined
  expect(label()).toBeUndefined()
})
