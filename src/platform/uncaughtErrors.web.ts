/** Tells of each error that no code caught. The browser shows it in its console all the same. */
export function onUncaughtError(listener: (error: unknown) => void) {
  // without an error it is a mere remark of the browser, about a layout that took two rounds for instance
  addEventListener('error', event => event.error && listener(event.error))
  addEventListener('unhandledrejection', event => listener(event.reason))
}
