import { AppState } from 'react-native'

/** Reports whether the app is in front, each time that changes. */
export function onAppState(listener: (isInForeground: boolean) => void): () => void {
  const subscription = AppState.addEventListener('change', state => listener(state === 'active'))
  return () => subscription.remove()
}

/** Runs each time the app comes back to the front. */
export const onForeground = (run: () => void): (() => void) => onAppState(isBack => isBack && run())
