import { createListeners } from '@brenvo/toolbox'

type Message = {
  /** From the moment when it stands still, in milliseconds. */
  duration: number
  /** Runs once, however the message ends: its time is over, somebody tapped it, or another one took its place. */
  onDismiss?: () => void
}

type State<M> = {
  /** Still there while it leaves. */
  message: M | undefined
  isVisible: boolean
}

/** Times one message after the other. Whoever draws it tells when it has stopped moving. */
export function createSnackbarStage<M extends Message>() {
  const listeners = createListeners()
  let state: State<M> = { message: undefined, isVisible: false }
  /** The last message whose end was told. */
  let ended: M | undefined
  /** From the end of an entrance to the end of the next exit. */
  let isOnStage = false
  let timer: ReturnType<typeof setTimeout> | undefined

  const change = (next: State<M>) => {
    state = next
    listeners.tell()
  }
  const end = () => {
    const { message, isVisible } = state
    if (!isVisible || message === ended) return
    ended = message
    message?.onDismiss?.()
  }
  const countDown = () => {
    clearTimeout(timer)
    timer = setTimeout(dismiss, state.message?.duration)
  }
  /** The message goes without telling anyone. */
  const hide = () => {
    clearTimeout(timer)
    if (state.isVisible) change({ ...state, isVisible: false })
  }
  const dismiss = () => {
    const { message } = state
    end()
    if (state.message === message) hide()
  }

  return {
    getState: () => state,
    subscribe: listeners.subscribe,
    show(message: M) {
      end()
      change({ message, isVisible: true })
      if (isOnStage) countDown()
    },
    hide,
    dismiss,
    /** The message came to rest or is gone. */
    settle() {
      isOnStage = state.isVisible
      if (isOnStage) countDown()
      else change({ message: undefined, isVisible: false })
    },
  }
}
