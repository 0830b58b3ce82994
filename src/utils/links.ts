import { Linking } from 'react-native'
import { showSnackbar } from '../components/snackbar/snackbar'
import { customerServiceNumber } from '../services/config'
import { logError } from '../services/logging'

type Hyperlink = {
  url: string
  onCanOpenUrlError?: (error: unknown) => void
  onOpenUrlError?: (error: unknown) => void
}

/** Hands a link to the system. Whoever tapped it reads when that fails; the caller may log it. */
export async function handleHyperlink({ url, onCanOpenUrlError, onOpenUrlError }: Hyperlink) {
  let reportFailure = onCanOpenUrlError
  try {
    if (!(await Linking.canOpenURL(url))) throw `Don't know how to open URI -> ${url}`
    reportFailure = onOpenUrlError
    await Linking.openURL(url)
  } catch (error) {
    showSnackbar({ text: 'global.somethingWentWrong', snackType: 'error' })
    reportFailure?.(error)
  }
}

function open(url: string, caller: string, context: object) {
  const log = (step: string) => (error: unknown) =>
    logError(`Error in ${caller}.handleHyperlink.${step} -> ${error}`, context)
  void handleHyperlink({ url, onCanOpenUrlError: log('canOpenURL'), onOpenUrlError: log('openURL') })
}

export const openUrl = (url: string) => open(url, 'openUrl', { url })
export const callNumber = (phoneNumber: string) => open(`tel:${phoneNumber}`, 'callNumber', { phoneNumber })
export const callSupport = () =>
  open(`tel:${customerServiceNumber}`, 'callSupport', { customerServicePhoneNumber: customerServiceNumber })
export const mailTo = (email: string) => open(`mailto:${email}`, 'mailTo', { email })
export const openSettings = () => void Linking.openSettings()
