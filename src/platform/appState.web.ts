/** Reports whether the page is seen, each time that changes; a page that is left is no longer seen. */
export function onAppState(listener: (isInForeground: boolean) => void): () => void {
  const onChange = () => listener(!document.hidden)
  const onLeave = () => listener(false)
  document.addEventListener('visibilitychange', onChange)
  addEventListener('pagehide', onLeave)
  return () => {
    document.removeEventListener('visibilitychange', onChange)
    removeEventListener('pagehide', onLeave)
  }
}

/** Runs each time the page is seen again. */
export const onForeground = (run: () => void): (() => void) => onAppState(isBack => isBack && run())
