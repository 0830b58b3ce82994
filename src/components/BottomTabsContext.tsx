import { type ReactNode, useState } from 'react'
import { createFieldContext } from '../services/fieldContext'

type BottomTabs = { tabBarHeight: number; setTabBarHeight: (height: number) => void }

const [Provider, useFields] = createFieldContext<BottomTabs>('BottomTabsContext')
export const useBottomTabs = useFields

/** How high the tab bar stands, for what floats above it. 0 until it has been laid out. */
export function BottomTabsContextProvider({ children }: { children: ReactNode }) {
  const [tabBarHeight, setTabBarHeight] = useState(0)
  return <Provider value={{ tabBarHeight, setTabBarHeight }}>{children}</Provider>
}
