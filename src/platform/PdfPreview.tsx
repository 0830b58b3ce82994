import { useState } from 'react'
import PdfRendererView from 'react-native-pdf-renderer'
import type { PdfPreviewProps } from './pdfPreviewProps'

/** The first page of a local PDF file, as large as its parent. */
export function PdfPreview({ uri, fallback }: PdfPreviewProps) {
  const [hasFailed, setHasFailed] = useState(false)
  if (hasFailed) return fallback
  return <PdfRendererView source={uri} singlePage maxZoom={1} onError={() => setHasFailed(true)} />
}
