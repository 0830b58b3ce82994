import { createListeners } from '@brenvo/toolbox'
import type { ReactElement } from 'react'
import type { ButtonProps } from '../buttons/Button'
import { POPUP_ID } from './popupIds'

export type PopupConfig = {
  /** One of `POPUP_ID`, or one followed by what tells two such popups apart. */
  id: string
  title: string
  titleIcon?: ReactElement
  showCloseIcon: boolean
  /** May mark words as bold, phone numbers and e-mail addresses. */
  body: string
  displayComponent?: ReactElement
  actionButtonText: string
  actionButtonType: ButtonProps['type']
  actionButtonCallback?: () => void
  /** Without a label there is no cancel button. */
  cancelButtonText: string
  /** Takes the place of closing the popup. */
  cancelButtonCallback?: () => void
  shouldShowCancelButton: boolean
  /** Takes the place of both buttons. */
  footer?: ReactElement
  /** A tap beside the popup then leaves it open. */
  disableBackdrop: boolean
  onShowCallback?: () => void
  /** Runs once when the popup is dismissed, by whatever means. */
  onCloseCallback?: () => void
}

const defaults: PopupConfig = {
  id: POPUP_ID.DEFAULT,
  title: '',
  showCloseIcon: true,
  body: '',
  actionButtonText: '',
  actionButtonType: 'secondary',
  cancelButtonText: '',
  shouldShowCancelButton: true,
  disableBackdrop: false,
}

/** One request to show a popup. Its number tells it from a later one with the same id. */
type PopupJob = { number: number; config: PopupConfig }

export type PopupState = {
  /** What the host draws. */
  job: PopupJob | undefined
  shouldBeVisible: boolean
  /** Whether the popup stands on screen, from the end of its entrance to the end of its exit. */
  isVisible: boolean
}

const idle: PopupState = { job: undefined, shouldBeVisible: false, isVisible: false }

/**
 * Shows popups one after the other, each once the one before is gone. The host that draws them reports with
 * the job's number when it has appeared and disappeared. Changes wait for the next frame, because a popup may
 * be asked for while a screen is being drawn.
 */
export function createPopupQueue(onNextFrame: (run: () => void) => void) {
  const listeners = createListeners()
  /** In the order asked; the current one comes first. */
  let jobs: PopupJob[] = []
  let current: PopupJob | undefined
  /** It stays the current one while it fades, and may be tapped again meanwhile. */
  let dismissed: PopupJob | undefined
  let lastNumber = 0
  let state = idle
  const popupStateRef = { current: defaults }

  const change = (changes: Partial<PopupState>) => {
    state = { ...state, ...changes }
    listeners.tell()
  }

  const startNext = () => {
    const job = jobs[0]
    if (current || !job) return
    current = job
    popupStateRef.current = job.config
    onNextFrame(() => current === job && change({ job, shouldBeVisible: true }))
  }

  const finish = (job: PopupJob) => {
    if (current !== job) return
    current = undefined
    jobs = jobs.filter(other => other !== job)
    popupStateRef.current = defaults
    onNextFrame(() => state.job === job && change(idle))
    startNext()
  }

  const dismiss = () => {
    const job = current
    if (!job || job === dismissed) return
    dismissed = job
    // The host never gets to draw a popup that is dismissed this early, so it has nothing to report.
    if (state.job !== job) finish(job)
    onNextFrame(() => {
      if (state.job === job) change({ shouldBeVisible: false })
      job.config.onCloseCallback?.()
    })
  }

  return {
    popupStateRef: popupStateRef as { readonly current: PopupConfig },
    getState: () => state,
    subscribe: listeners.subscribe,

    showPopup(config: Partial<PopupConfig>) {
      const given = Object.entries(config).filter(([, value]) => value !== undefined)
      const job = { number: ++lastNumber, config: { ...defaults, ...Object.fromEntries(given) } }
      if (jobs.some(({ config: { id } }) => id === job.config.id)) return
      jobs.push(job)
      startNext()
    },
    dismiss,
    /** Nothing that was asked for before is shown any more. */
    dismissAll() {
      jobs = []
      dismiss()
    },
    getEnqueuedPopupIds: () => jobs.map(({ config }) => config.id),

    onPopupShown(number: number) {
      if (current?.number !== number) return
      current.config.onShowCallback?.()
      onNextFrame(() => state.job?.number === number && change({ isVisible: true }))
    },
    onPopupHidden(number: number) {
      if (current?.number === number) finish(current)
    },
  }
}
