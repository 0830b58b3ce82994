import { Linking } from 'react-native'
import { staysInPage } from './staysInPage'

test.each<[url: string, stays: boolean, opensApp: boolean]>([
  ['https://bank.example/confirm', true, false],
  ['about:srcdoc', true, false],
  ['bankapp://confirm?next=https://shop.example', false, true],
  ['file:///data/tokens', false, false],
])('%s stays in the page: %s, opens an app: %s', (url, stays, opensApp) => {
  const open = jest.spyOn(Linking, 'openURL').mockReset().mockRejectedValue(new Error('not installed'))
  expect(staysInPage({ url })).toBe(stays)
  expect(open.mock.calls).toEqual(opensApp ? [[url]] : [])
})
