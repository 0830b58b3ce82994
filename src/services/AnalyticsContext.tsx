import { AnalyticsCore } from '@brenvo/analytics'
import { type ReactNode, useEffect } from 'react'
import { NavigationWrapper } from '../navigation/navigationRef'
import type { RouteName } from '../navigation/routes'
import { watchHardwareBack } from '../platform/backButton'
import { setting } from '../platform/settings'
import { createFieldContext } from './fieldContext'
import { logError } from './logging'
import { ScreenNameToPageNameMap, viewEventOf } from './pageNames'
import { AuthenticationState, useAuthenticationState } from './signInState'
import { Storage } from './storage'
import { usePersistentState } from './usePersistentState'

const { Client, Events, UserType } = AnalyticsCore

/** Absent in a build without product analytics. */
type AnalyticsContextValue = { analytics: AnalyticsCore | undefined }

const [Provider, useFields] = createFieldContext<AnalyticsContextValue>('AnalyticsContext')
export const useAnalyticsContext = useFields

type Props = {
  instance: AnalyticsCore | undefined
  /** Of the signed-in user, once his profile is there. */
  userId: string | undefined
  appLocale: string
  /** What the person is ordering for. */
  selection: { customerId?: string; merchantUuid?: string; merchantName?: string; merchantType?: string }
  children: ReactNode
}

/** Keeps analytics in step with who uses the app, for whom, and on which screen. */
export function AnalyticsContextProvider({ instance, userId, appLocale, selection, children }: Props) {
  const { customerId, merchantUuid = '', merchantName = '', merchantType = '' } = selection
  useIdentity(instance, userId)
  useEffect(() => {
    instance?.setGlobalProperties({
      Language: appLocale,
      Client: Client.App,
      Environment: setting('NAME'),
      'uuid Customer': customerId,
      'uuid Merchant': merchantUuid,
      'Merchant Name': merchantName,
      'User Type': UserType.Customer,
      'Merchant Type': merchantType,
    })
  }, [instance, appLocale, customerId, merchantUuid, merchantName, merchantType])
  useEffect(() => instance && trackNavigation(instance), [instance])
  useEffect(() => watchHardwareBack(() => instance?.track(Events.clickBackButtonAndroid)), [instance])

  return <Provider value={{ analytics: instance }}>{children}</Provider>
}

function useIdentity(instance: AnalyticsCore | undefined, userId: string | undefined) {
  const { authenticationState } = useAuthenticationState()
  const [{ isIdentified }, setState] = usePersistentState(Storage.Keys.ANALYTICS_STATE, {
    isIdentified: false,
  })

  useEffect(() => {
    if (!instance) return
    if (isIdentified && authenticationState === AuthenticationState.UNAUTHENTICATED) {
      instance.reset()
      setState({ isIdentified: false })
    }
    if (!isIdentified && authenticationState === AuthenticationState.AUTHENTICATED && userId)
      void instance.identify(userId).then(() => setState({ isIdentified: true }))
  }, [instance, userId, authenticationState, isIdentified, setState])
}

/** Notes the page that a person is on, and reports those that don't report themselves. */
function trackNavigation(analytics: AnalyticsCore) {
  const navigation = NavigationWrapper.navigationRef
  if (!navigation) {
    logError(
      'Error in AnalyticsContextProvider.screenTracking —> navigationRef has not been initialised before setting the screen tracking up. Screen tracking is off',
    )
    return undefined
  }
  return navigation.addListener('state', () => {
    const route = navigation.getCurrentRoute()
    if (!route) return
    const page = ScreenNameToPageNameMap[route.name as RouteName]
    analytics.setGlobalProperties({ 'Screen Name': page })
    const view = viewEventOf(page)
    if (view) analytics.track(...view)
  })
}
