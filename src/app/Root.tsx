import './global.css'
// nobody else needs it from the start on, but a sign-out must find its step
import '../services/push'
import { useAppFonts } from '@brenvo/design-system'
import { DefaultTheme, NavigationContainer } from '@react-navigation/native'
import { useEffect, useState } from 'react'
import { StatusBar } from 'react-native'
import { GestureHandlerRootView } from 'react-native-gesture-handler'
import { KeyboardProvider } from 'react-native-keyboard-controller'
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context'
import { FullScreenOverlay } from '../components/overlays/FullScreenOverlay'
import { globalOverlayRef } from '../components/overlays/overlay'
import { RootPopup } from '../components/popup/RootPopup'
import { GlobalSnackbar } from '../components/snackbar/GlobalSnackbar'
import { snackbarRef } from '../components/snackbar/snackbar'
import { useLostChangeSnackbar } from '../components/snackbar/useLostChangeSnackbar'
import { useOfflineSnackbar } from '../components/snackbar/useOfflineSnackbar'
import { DataProvider } from '../data/DataProvider'
import { startData } from '../data/startData'
import { NavigationWrapper } from '../navigation/navigationRef'
import { openStore } from '../platform/keyValueStore'
import { keepLaunchScreen } from '../platform/launchScreen'
import { announceScreen } from '../platform/pageAccess'
import { onUncaughtError } from '../platform/uncaughtErrors'
import { useNetInfoEffect } from '../services/connection'
import { Analytics, analyticsKeys } from '../services/eventAnalytics'
import { datadogStartViewTracking, logError } from '../services/logging'
import { theme } from '../theme/theme'
import { AnimatedSplashScreen } from './AnimatedSplashScreen'
import { CodePushWrapper } from './CodePushWrapper'
import { DevPage } from './devPage'
import { ErrorBoundary } from './ErrorBoundary'
import { GlobalContextsWrapper } from './GlobalContextsWrapper'
import { OtherTabScreen } from './OtherTabScreen'
import { RootNavigation } from './RootNavigation'
import { useActionBus } from './useActionBus'

// until the first screen is drawn there would be nothing to see
keepLaunchScreen()
onUncaughtError(error => logError(`Uncaught error: ${error}`))

const navigationTheme = {
  ...DefaultTheme,
  colors: { ...DefaultTheme.colors, background: theme.colors.white },
}

export function Root() {
  useActionBus()
  useNetInfoEffect()
  useEffect(() => Analytics.logEvent(analyticsKeys.app.appOpen), [])
  const store = useStore()
  const hasFonts = useAppFonts()
  if (store === 'opening' || !hasFonts) return null
  return store === 'open' ? <App /> : <OtherTabScreen />
}

/** What the app stored must be there before anything asks for it. */
function useStore() {
  const [state, setState] = useState<'opening' | 'open' | 'taken'>('opening')
  useEffect(() => {
    void openStore(() => setState('taken')).then(() => {
      startData()
      setState('open')
    })
  }, [])
  return state
}

const { setNavigationRef } = NavigationWrapper

function App() {
  return (
    <CodePushWrapper>
      <ErrorBoundary>
        <GestureHandlerRootView style={theme.styles.flex}>
          <StatusBar barStyle="dark-content" />
          <SafeAreaProvider initialMetrics={initialWindowMetrics}>
            <KeyboardProvider>
              <NavigationContainer
                ref={setNavigationRef}
                onReady={trackViews}
                onStateChange={announceScreen}
                theme={navigationTheme}
                documentTitle={{ enabled: false }}
              >
                <DataProvider>
                  <GlobalContextsWrapper>
                    {DevPage ? <DevPage /> : <RootNavigation />}
                    <RootPopup />
                    <FullScreenOverlay ref={globalOverlayRef} />
                    <GlobalSnackbar ref={snackbarRef} />
                    <OfflineWarnings />
                    <AnimatedSplashScreen />
                  </GlobalContextsWrapper>
                </DataProvider>
              </NavigationContainer>
            </KeyboardProvider>
          </SafeAreaProvider>
        </GestureHandlerRootView>
      </ErrorBoundary>
    </CodePushWrapper>
  )
}

function trackViews() {
  if (NavigationWrapper.navigationRef) datadogStartViewTracking(NavigationWrapper.navigationRef)
}

/** Comes after the host that shows them. */
function OfflineWarnings() {
  useOfflineSnackbar()
  useLostChangeSnackbar()
  return null
}
