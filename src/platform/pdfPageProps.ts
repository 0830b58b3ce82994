import type { ReactElement } from 'react'

export type PdfPageProps = {
  uri: string
  name: string
  /** Stands there when the document can't be drawn. */
  fallback: ReactElement
}
