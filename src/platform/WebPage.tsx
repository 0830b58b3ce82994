import { StyleSheet } from 'react-native'
import { WebView } from 'react-native-webview'
import { staysInPage } from './staysInPage'
import type { WebPageProps } from './webPageProps'

/** A page of our own text may lead anywhere, and is laid out for phones. */
const ownPage = {
  // the library would open other apps only if they are named in the app's manifest, and no list holds all banks
  originWhitelist: ['*'],
  onShouldStartLoadWithRequest: staysInPage,
  scalesPageToFit: false,
  contentMode: 'mobile' as const,
}

/** A page of the web inside the app. */
export function WebPage({
  source,
  title,
  userAgent,
  renderLoading,
  renderError,
  onAddress,
  onMessage,
}: WebPageProps) {
  return (
    <WebView<object>
      source={source}
      userAgent={userAgent}
      {...('html' in source && ownPage)}
      accessibilityLabel={title}
      startInLoadingState
      renderLoading={renderLoading}
      renderError={renderError}
      onNavigationStateChange={event => onAddress?.(event.url)}
      onMessage={onMessage && (event => onMessage(event.nativeEvent.data))}
      style={styles.page}
    />
  )
}

const styles = StyleSheet.create({ page: { flex: 1 } })
