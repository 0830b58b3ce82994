import {
  type BottomTabNavigationEventMap,
  type BottomTabNavigationProp,
  createBottomTabNavigator,
} from '@react-navigation/bottom-tabs'
import type { ParamListBase, ScreenListeners, TabNavigationState } from '@react-navigation/native'
import type { ComponentType, ReactElement } from 'react'
import type { LayoutChangeEvent } from 'react-native'
import { CustomTabBar } from './CustomTabBar'

export type TabEntry = {
  /** The tab's route. */
  name: string
  component: ComponentType
  icon: (state: { focused: boolean; color: string }) => ReactElement
  tabBarLabel: string
  /** Without one the button is called "tab-bar-" and the route's name. */
  tabBarTestID?: string
  isTabBarDisabled?: boolean
  /** Shows the red dot. */
  indicator?: boolean
  /** What the dot means. Screen readers say it after the tab's name. */
  indicatorLabel?: string
  listeners?: (tab: {
    navigation: BottomTabNavigationProp<ParamListBase>
  }) => ScreenListeners<TabNavigationState<ParamListBase>, BottomTabNavigationEventMap>
  /** Draws something around the finished button. */
  tabBarButtonWrapper?: (button: { children: ReactElement }) => ReactElement
}

type Props = {
  screens: TabEntry[]
  isVisible?: boolean
  onLayout?: (event: LayoutChangeEvent) => void
}

const Tab = createBottomTabNavigator()

/** The tabs of the app. All of them exist from the start, so that switching is immediate. */
export function BottomNavigation({ screens, isVisible = true, onLayout }: Props) {
  if (screens.length === 0) return null
  return (
    <Tab.Navigator
      screenOptions={{ headerShown: false, lazy: false }}
      tabBar={bar => <CustomTabBar {...bar} screens={screens} isVisible={isVisible} onLayout={onLayout} />}
    >
      {screens.map(({ name, component, listeners }) => (
        <Tab.Screen key={name} name={name} component={component} listeners={listeners} />
      ))}
    </Tab.Navigator>
  )
}
