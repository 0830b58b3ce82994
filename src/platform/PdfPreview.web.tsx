import type { PdfPreviewProps } from './pdfPreviewProps'

/** The browser's PDF viewer. Browsers without one would download the file, so they get the fallback. */
export const PdfPreview = ({ uri, name, fallback }: PdfPreviewProps) =>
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
