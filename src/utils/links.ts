import { Linking } from 'react-native'
import { showGenericError } from '../components/snackbar/errorMessages'
import { customerServiceNumber } from '../services/config'
import { logError } from '../services/logging'

type Hyperlink = {
  url: string
  onCanOpenUrlError?: (error: unknown) => void
  onOpenUrlError?: (error: unknown) => void
}

/**
 * Links come from banners, data sheets and texts that others write. Anything but these kinds could start other
 * apps or scripts, and a number with a star or a hash can forward a phone's calls.
 */
export const isHarmless = (url: string) =>
  /^(https?|mailto|market|itms-apps):/i.test(url) || (/^tel:/i.test(url) && !/[*#]|%2a|%23/i.test(url))

export const isAbsoluteURL = (text: string) => /^https?:\/\//.test(text)

/** Hands a link to the system. Whoever tapped it reads when that fails; the caller may log it. */
export async function handleHyperlink({ url, onCanOpenUrlError, onOpenUrlError }: Hyperlink) {
  let reportFailure = onCanOpenUrlError
  try {
    if (!isHarmless(url) || !(await Linking.canOpenURL(url))) throw `Don't know how to open URI -> ${url}`
    reportFailure = onOpenUrlError
    await Linking.openURL(url)
  } catch (error) {
    showGenericError()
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
/** What follows one of these signs would be read as further recipients, or as the text of the mail. */
const escapeAddress = (email: string) => email.replace(/[%?&#]/g, encodeURIComponent)
export const mailLink = (email: string) => `mailto:${escapeAddress(email)}`
export const mailTo = (email: string) => open(mailLink(email), 'mailTo', { email })

/** The app's page in the system settings. Browsers have none. */
export const openSettings = () => void Linking.openSettings?.().catch(() => undefined)
