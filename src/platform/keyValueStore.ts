import { createMMKV } from 'react-native-mmkv'

const store = createMMKV()

/** Texts that survive a restart, read and written at once. `set` throws when the device refuses. */
export const kv = {
  getString: (key: string): string | undefined => store.getString(key),
  set: (key: string, value: string): void => store.set(key, value),
  remove(key: string) {
    store.remove(key)
  },
  getAllKeys: (): string[] => store.getAllKeys(),
  /** Called with each key that was written or removed. */
  addListener(listener: (key: string) => void): () => void {
    const subscription = store.addOnValueChangedListener(listener)
    return () => subscription.remove()
  },
}

/** Must have ended before anything reads the store. Only in browsers can another run of the app have taken it. */
export async function openStore(_onTaken: () => void) {}

/** Called for each text that could not be kept, with its key, when that shows only after `set`. */
export function onWriteFailure(_listener: (error: unknown, key: string) => void): () => void {
  return () => undefined
}
