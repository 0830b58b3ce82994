import { RefreshControl as PhoneRefreshControl, type RefreshControlProps } from 'react-native'
import { theme } from '../../theme/theme'

const color = theme.colors.plum[50]

/** For the `refreshControl` of scroll views and lists: pulling the top down loads them anew. */
export const RefreshControl = (props: RefreshControlProps) => (
  <PhoneRefreshControl tintColor={color} colors={[color]} {...props} />
)
