import { BottomTabBarHeightContext } from '@react-navigation/bottom-tabs'
import { use } from 'react'

/** How high the tab bar under this screen stands; 0 for screens that have none. */
export const useTabBarHeight = () => use(BottomTabBarHeightContext) ?? 0
