import { useIsFocused } from '@react-navigation/native'
import { useEffect, useEffectEvent } from 'react'
import { usePopupContext } from '../../../components/popup/PopupContext'
import { POPUP_ID } from '../../../components/popup/popupIds'
import { translate } from '../../../i18n/translate'
import { BlockerPopupBody } from './BlockerPopupBody'
import { usePartnerTerms } from './usePartnerTerms'

type Options = {
  /** Leaves the screen when the popup was closed without an acceptance. */
  onDismiss?: () => void
  /** The popup comes back whenever it was closed. */
  isUndismissable?: boolean
}

const TERMS_POPUPS: unknown[] = [POPUP_ID.ZYT, POPUP_ID.QOV]

/** Keeps a screen shut as long as the active merchant's own terms aren't accepted. */
export function useBlockerPopup({ onDismiss, isUndismissable = false }: Options) {
  const isFocused = useIsFocused()
  const terms = usePartnerTerms()
  const { job, showPopup, dismiss } = usePopupContext(['job', 'showPopup', 'dismiss'])
  const popupId = terms?.popupId
  const isOpen = popupId !== undefined && job?.config.id === popupId
  const status = isFocused ? terms?.status : undefined

  const leave = useEffectEvent(() => {
    if (terms && terms.status !== 'ACCEPTED') onDismiss?.()
  })
  const ask = useEffectEvent((id: string) =>
    showPopup({
      id,
      title: translate('termsOfServiceScreen.meta.heading'),
      displayComponent: <BlockerPopupBody cancelButtonCallback={dismiss} />,
      onCloseCallback: isUndismissable ? undefined : () => leave(),
    }),
  )
  useEffect(() => {
    if (!popupId) return
    if (status === 'NOT_ACCEPTED' && !isOpen) ask(popupId)
    if (status === 'ACCEPTED' && isOpen) dismiss()
  }, [popupId, status, isOpen, dismiss])

  // a link may switch the shop beneath the popup, which then has nothing left to send
  const isOfAnotherMerchant = !isOpen && TERMS_POPUPS.includes(job?.config.id)
  useEffect(() => {
    if (isOfAnotherMerchant) dismiss()
  }, [isOfAnotherMerchant, dismiss])
}
