// What lies on the device before the app starts for the first time.

/** Home asks neither about its tour nor about reminders, and its first row stands still. */
export const GREETED = {
  TUTORIAL_STATUS: 'SKIPPED',
  IS_ORDER_REMINDER_BOTTOM_SHEET_SEEN: true,
  IS_SHOPPING_LIST_SWIPE_PREVIEW_ANIMATION_SHOWN: true,
}

/** Runs in every page before its scripts. Only a store that doesn't exist yet is filled. */
export function fillNewStore({ origin, values }: { origin?: string; values: object }) {
  if (location.origin !== origin) return
  const opening = indexedDB.open('brenvo', 1)
  opening.onupgradeneeded = () => {
    const texts = opening.result.createObjectStore('text')
    for (const [key, value] of Object.entries(values)) texts.put(JSON.stringify(value), key)
  }
  opening.onsuccess = () => opening.result.close()
}
