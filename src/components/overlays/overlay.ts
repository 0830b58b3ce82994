import { createRef } from 'react'

/** Texts come translated. */
export type OverlayContent = {
  title: string
  text: string
  ctaText: string
  /** What the button does. It stops the work that is waited for; hiding the overlay is up to that work. */
  closeModal: () => void
}

export type OverlayHost = { show: (content: Partial<OverlayContent>) => void; hide: () => void }

export const globalOverlayRef = createRef<OverlayHost>()

/** Covers the whole app while something must be waited for. What isn't given stays as it is. */
export const showOverlay = (content: Partial<OverlayContent>) => globalOverlayRef.current?.show(content)
export const hideOverlay = () => globalOverlayRef.current?.hide()
