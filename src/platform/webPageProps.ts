import type { ReactElement } from 'react'

export type WebPageProps = {
  /** The page's address, or its whole text. */
  source: { uri: string } | { html: string }
  title: string
  /** What the page's own service is told of the app. Browsers name themselves. */
  userAgent?: string
  renderLoading: () => ReactElement
  renderError: () => ReactElement
  /** Tells every address that the page goes to, as far as the platform shows it. */
  onAddress?: (url: string) => void
  /** A text that the page posts to the app. */
  onMessage?: (text: string) => void
}
