import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native'
import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { act, renderHook } from '@testing-library/react'
import type { ReactNode } from 'react'
import { type RouteParams, Routes } from '../../navigation/routes'

// For tests of hooks that live in a screen. What the navigator measures isn't looked at.
window.ResizeObserver = class {
  observe() {}
  unobserve() {}
  disconnect() {}
}

const Stack = createNativeStackNavigator<RouteParams>()
const Empty = () => null

export const ref = createNavigationContainerRef<RouteParams>()
export const routes = () => ref.getRootState()?.routes.map(({ name }) => name)
export const goBack = () => act(() => ref.goBack())
export const cover = () => act(() => ref.navigate(Routes.CHAT))

function Screens({ children }: { children: ReactNode }) {
  return (
    <NavigationContainer ref={ref}>
      <Stack.Navigator>
        <Stack.Screen name={Routes.HOME} component={Empty} />
        <Stack.Screen name={Routes.CART}>{() => children}</Stack.Screen>
        <Stack.Screen name={Routes.CHAT} component={Empty} />
        <Stack.Screen name={Routes.CONFIRMATION_DIALOGUE_BOTTOM_SHEET} component={Empty} />
      </Stack.Navigator>
    </NavigationContainer>
  )
}

/** Opens the cart's route above Home, with the hook in it. */
export function open<Result>(useHook: () => Result) {
  const { result } = renderHook(useHook, { wrapper: Screens })
  act(() => ref.navigate(Routes.CART))
  return result
}
