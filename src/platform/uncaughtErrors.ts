/** Tells of each error that no code caught, before it goes its usual way. */
export function onUncaughtError(listener: (error: unknown) => void) {
  const usual = ErrorUtils.getGlobalHandler()
  ErrorUtils.setGlobalHandler((error, isFatal) => {
    listener(error)
    usual(error, isFatal)
  })
}
