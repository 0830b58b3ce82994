import './global.css'
import { useAppFonts } from '@brenvo/design-system'
import { DefaultTheme, NavigationContainer } from '@react-navigation/native'
import { QueryClientProvider } from '@tanstack/react-query'
import { useEffect, useState } from 'react'
import { GestureHandlerRootView } from 'react-native-gesture-handler'
import { KeyboardProvider } from 'react-native-keyboard-controller'
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context'
import { GlobalSnackbar } from '../components/snackbar/GlobalSnackbar'
import { snackbarRef } from '../components/snackbar/snackbar'
import { useOfflineSnackbar } from '../components/snackbar/useOfflineSnackbar'
import { queryClient } from '../data/queryClient'
import { NavigationWrapper } from '../navigation/navigationRef'
import { openStore } from '../platform/keyValueStore'
import { useNetInfoEffect } from '../services/connection'
import { Analytics, analyticsKeys } from '../services/eventAnalytics'
import { datadogStartViewTracking } from '../services/logging'
import { theme } from '../theme/theme'
import { AnimatedSplashScreen } from './AnimatedSplashScreen'
import { CodePushWrapper } from './CodePushWrapper'
import { ErrorBoundary } from './ErrorBoundary'
import { GlobalContextsWrapper } from './GlobalContextsWrapper'
import { RootNavigation } from './RootNavigation'
import { useActionBus } from './useActionBus'

const navigationTheme = {
  ...DefaultTheme,
  colors: { ...DefaultTheme.colors, background: theme.colors.white },
}

export function Root() {
  useActionBus()
  useNetInfoEffect()
  useEffect(() => Analytics.logEvent(analyticsKeys.app.appOpen), [])
  const isStoreOpen = useStore()
  const hasFonts = useAppFonts()
  return isStoreOpen && hasFonts ? <App /> : null
}

/** What the app stored must be there before anything asks for it. */
function useStore() {
  const [isOpen, setIsOpen] = useState(false)
  useEffect(() => {
    void openStore().then(() => setIsOpen(true))
  }, [])
  return isOpen
}

function App() {
  return (
    <CodePushWrapper>
      <ErrorBoundary>
        <GestureHandlerRootView style={theme.styles.flex}>
          <SafeAreaProvider initialMetrics={initialWindowMetrics}>
            <KeyboardProvider>
              <NavigationContainer
                ref={NavigationWrapper.setNavigationRef}
                onReady={trackViews}
                theme={navigationTheme}
                documentTitle={{ enabled: false }}
              >
                <QueryClientProvider client={queryClient}>
                  <GlobalContextsWrapper>
                    <RootNavigation />
                    <GlobalSnackbar ref={snackbarRef} />
                    <OfflineWarning />
                    <AnimatedSplashScreen />
                  </GlobalContextsWrapper>
                </QueryClientProvider>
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

/** Comes after the host that shows it. */
function OfflineWarning() {
  useOfflineSnackbar()
  return null
}
