import { useState } from 'react'
import PdfRendererView from 'react-native-pdf-renderer'
import type { PdfPageProps } from './pdfPageProps'

/** The first page of a PDF on the device, as large as its parent. */
export function PdfPage({ uri, fallback }: PdfPageProps) {
  const [hasFailed, setHasFailed] = useState(false)
  if (hasFailed) return fallback
  return <PdfRendererView source={uri} singlePage maxZoom={1} onError={() => setHasFailed(true)} />
}
