import { createListeners } from '@brenvo/toolbox'
import { useState, useSyncExternalStore } from 'react'
import { onAppState } from '../platform/appState'
import { kv } from '../platform/keyValueStore'
import { safeJsonParse } from './safeJsonParse'
import { Storage } from './storage'

/** Wait after the last change before it is written. */
export const PERSIST_DEBOUNCE_TIME = 500

type Change<T> = T | null | undefined | ((previous: T) => T)

/** Absent, damaged and falsy values all count as none. */
function readPersisted<T>(key: string): T | undefined {
  const text = Storage.getItem(key)
  return (text && safeJsonParse<T>(text)) || undefined
}

export function createPersistentState<T>(key: string, initialValue: T, followsOutsideChanges: boolean) {
  let value = readPersisted<T>(key) ?? initialValue
  let isChangedHere = false
  let timer: ReturnType<typeof setTimeout> | undefined
  const listeners = createListeners()

  const take = (newValue: T) => {
    value = newValue
    listeners.tell()
  }
  const write = () => {
    if (timer === undefined) return
    clearTimeout(timer)
    timer = undefined
    if (value !== null && value !== undefined) Storage.setItem(key, JSON.stringify(value))
  }
  const set = (change: Change<T>) => {
    if (change === null || change === undefined) return
    isChangedHere = true
    take(typeof change === 'function' ? (change as (previous: T) => T)(value) : change)
    clearTimeout(timer)
    timer = setTimeout(write, PERSIST_DEBOUNCE_TIME)
  }
  /** Another holder wrote the key; what was changed here stays. */
  const followOutside = (changedKey: string) => {
    if (changedKey !== key || isChangedHere) return
    const outside = readPersisted<T>(key)
    if (outside !== undefined) take(outside)
  }

  return {
    get: () => value,
    set,
    reset: () => set(initialValue),
    /** Gives the function to call when the holder goes away. */
    subscribe(listener: () => void) {
      const unsubscribe = listeners.subscribe(listener)
      const stopFollowing = followsOutsideChanges ? kv.addListener(followOutside) : () => undefined
      // the system may end an app in the background at any time
      const stopWatching = onAppState(isInForeground => !isInForeground && write())
      return () => {
        unsubscribe()
        stopFollowing()
        stopWatching()
        write()
        isChangedHere = false
      }
    },
  }
}

/** State that is also kept as JSON under a key of the store: gives value, setter and reset. */
export function usePersistentState<T>(key: string, initialValue: T, followsOutsideChanges = true) {
  const [holder] = useState(() => createPersistentState(key, initialValue, followsOutsideChanges))
  return [useSyncExternalStore(holder.subscribe, holder.get), holder.set, holder.reset] as const
}
