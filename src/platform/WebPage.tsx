import { StyleSheet } from 'react-native'
import { WebView } from 'react-native-webview'
import type { WebPageProps } from './webPageProps'

/** A page of the web inside the app. */
export function WebPage({ source, title, renderLoading, renderError, onAddress, onMessage }: WebPageProps) {
  return (
    <WebView<object>
      source={source}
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
