import { CommonActions, useNavigation } from '@react-navigation/native'

/** Takes this very screen away, if it is still there. A plain step back would take the one that covers it. */
export function useLeaveScreen() {
  const navigation = useNavigation()
  return () => navigation.dispatch(state => ({ ...CommonActions.goBack(), target: state.key }))
}
