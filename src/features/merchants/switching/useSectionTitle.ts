import { useRef, useState } from 'react'
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native'
import type { HandleLayout } from './Section'
import { type Section, titleAt } from './sectionTitles'

/** Names the section that one scrolls through. */
export function useSectionTitle() {
  const sections = useRef(new Map<string, Section>())
  const [headerTitle, setHeaderTitle] = useState<string>()
  const handleLayout: HandleLayout = title => event => {
    const { y, height } = event.nativeEvent.layout
    sections.current.set(title, { title, startY: y, endY: y + height })
  }
  return {
    headerTitle,
    handleLayout,
    handleScroll: (event: NativeSyntheticEvent<NativeScrollEvent>) =>
      setHeaderTitle(titleAt([...sections.current.values()], event.nativeEvent.contentOffset.y)),
    /** For when other sections take the place of these. */
    forgetSections() {
      sections.current.clear()
      setHeaderTitle(undefined)
    },
  }
}
