import { showSnackbar } from '../../components/snackbar/snackbar'
import { refetchCustomerWithMerchantConnections } from '../../data/customerHooks'
import { type Upload, uploadDocuments } from '../../data/uploadDocuments'
import { isStillThere } from '../../platform/documents'

/** Tells whether the documents have arrived. When they haven't, the person reads why. */
export async function saveFiles(upload: Upload): Promise<boolean> {
  const invalidFileNames = upload.files.filter(file => !isStillThere(file)).map(({ name }) => name)
  if (invalidFileNames.length > 0) {
    const filenames = invalidFileNames.join(', ')
    showSnackbar({ snackType: 'error', text: 'uploadDocuments.documentsInvalid' }, { filenames })
    return false
  }
  const { status = 0 } = await uploadDocuments(upload)
  if (status < 200 || status > 299) {
    const text = status === 413 ? 'UploadMerchantDocuments.fileTooBigError' : 'global.failure'
    showSnackbar({ snackType: 'error', text })
    return false
  }
  // the catalogue learns from this list that documents are being processed
  refetchCustomerWithMerchantConnections().catch(() => undefined)
  return true
}
