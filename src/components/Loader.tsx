import { ActivityIndicator } from 'react-native'
import { theme } from '../theme/theme'

/** A small wheel that stands in a line of text. */
export const Loader = () => <ActivityIndicator size="small" color={theme.colors.plum[50]} />
