import { showSnackbar } from '../../components/snackbar/snackbar'
import { refetchCustomerWithMerchantConnections } from '../../data/customerHooks'
import { type Upload, uploadDocuments } from '../../data/uploadDocuments'
import { isStillThere } from '../../platform/documents'
import { currentSession } from '../../services/session'

/** Tells whether the documents have arrived. When they haven't, the person reads why. */
export async function saveFiles(upload: Upload): Promise<boolean> {
  const invalidFileNames = upload.files.filter(file => !isStillThere(file)).map(({ name }) => name)
  if (invalidFileNames.length > 0) {
    const filenames = invalidFileNames.join(', ')
    showSnackbar({ snackType: 'error', text: 'uploadDocuments.documentsInvalid' }, { filenames })
    return false
  }
  const session = currentSession()
  const { status = 0 } = await uploadDocuments(upload)
  // the next person would take the news for his own
  if (session.ended) return false
  if (status < 200 || status > 299) {
    const text = status === 413 ? 'UploadMerchantDocuments.fileTooBigError' : 'global.failure'
    showSnackbar({ snackType: 'error', text })
    return false
  }
  // the catalogue learns from this list that documents are being processed
  refetchCustomerWithMerchantConnections().catch(() => undefined)
  return true
}
