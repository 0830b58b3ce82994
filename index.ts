import 'react-native-gesture-handler'
import 'react-native-get-random-values'
import './src/services/tokenStorage'
import { registerRootComponent } from 'expo'
import { Root } from './src/app/Root'
import { withGallery } from './src/gallery/withGallery'

registerRootComponent(withGallery(Root))
