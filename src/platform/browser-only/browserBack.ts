/** Does nothing on phones, where React Navigation handles the back button. */
export function connectBrowserBack(_goBack: () => boolean) {
  return () => {}
}
