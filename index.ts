import 'react-native-gesture-handler'
import 'react-native-get-random-values'
import './src/services/tokenStorage'
import { registerRootComponent } from 'expo'
import { LogBox } from 'react-native'
import { Root } from './src/app/Root'
import { withGallery } from './src/gallery/withGallery'

// Sheets are told by the screens that open them what to do next.
LogBox.ignoreLogs(['Non-serializable values were found in the navigation state'])

registerRootComponent(withGallery(Root))
