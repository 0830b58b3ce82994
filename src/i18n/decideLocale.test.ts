import { decideLocale } from './decideLocale'

const german = 'de-DE'
const english = 'en-US'
const turkish = 'tr-TR'

test.each([
  ['signed out: the choice of this device', { isSignedIn: false }, { show: german }],
  ['signed out: a choice waits for the sign-in', { isSignedIn: false, pending: german }, { show: german }],
  ['the profile wins over the device', { profileLanguage: english }, { show: english }],
  ['a profile cached from GraphQL', { profileLanguage: 'TR_TR' }, { show: turkish }],
  ['a language that the app does not speak', { profileLanguage: 'fr-FR' }, { show: german }],
  ['the profile loads, or could not be read', { profileLanguage: undefined }, { show: german }],
  ['the profile has no language', { profileLanguage: null }, { show: german, teach: german }],
  [
    'a newer choice of this device wins over the profile',
    { profileLanguage: english, pending: turkish },
    { show: turkish, teach: turkish },
  ],
  [
    'a choice from before the sign-in is sent though the profile could not be read',
    { profileLanguage: undefined, pending: turkish },
    { show: turkish, teach: turkish },
  ],
] as const)('%s', (_case, facts, decision) => {
  expect(
    decideLocale({
      isSignedIn: true,
      profileLanguage: undefined,
      pending: undefined,
      chosen: german,
      ...facts,
    }),
  ).toEqual(decision)
})
