import type { PdfPageProps } from './pdfPageProps'

/** The browser's own viewer. One that has none would download the file. */
export const PdfPage = ({ uri, name, fallback }: PdfPageProps) =>
  navigator.pdfViewerEnabled ? (
    <iframe
      inert
      title={name}
      src={`${uri}#toolbar=0&navpanes=0&view=FitH`}
      style={{ border: 0, flex: 1, width: '100%' }}
    />
  ) : (
    fallback
  )
