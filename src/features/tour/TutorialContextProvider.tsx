import { type ReactNode, useState, useSyncExternalStore } from 'react'
import { StyleSheet, View } from 'react-native'
import { createTour } from './createTour'
import { TutorialFields } from './TutorialContext'
import { TutorialModal } from './TutorialModal'

/** The app's one guided tour, and its veil over everything inside. */
export function TutorialContextProvider({ children }: { children: ReactNode }) {
  const [tour] = useState(createTour)
  const state = useSyncExternalStore(tour.subscribe, tour.getState)
  return (
    <TutorialFields value={{ ...tour, ...state }}>
      {/* tells the room that the veil will have, which in a wide browser isn't the window */}
      <View ref={view => tour.setContainer(view)} collapsable={false} style={styles.container} />
      {children}
      {state.visible && <TutorialModal />}
    </TutorialFields>
  )
}

const styles = StyleSheet.create({ container: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } })
