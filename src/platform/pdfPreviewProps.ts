import type { ReactElement } from 'react'

export type PdfPreviewProps = {
  uri: string
  name: string
  /** Shown if the document can't be rendered. */
  fallback: ReactElement
}
