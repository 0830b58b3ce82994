import { atom, useAtomValue, useSetAtom } from 'jotai'
import { ATOM_IDS, atomWrapper } from '../../services/atoms'
import { safeJsonParse } from '../../services/safeJsonParse'
import { Storage } from '../../services/storage'

const { CONTEXT_EMAIL, CONTEXT_USER_ID } = Storage.Keys

/** A text that the signed-out screens share; it survives restarts and sign-out. */
function storedText(id: ATOM_IDS, key: string) {
  const cell = atomWrapper('', id)
  // a field that was cleared must not fill itself again
  const isWritten = atom(false)
  const value = atom(get => get(cell) || (get(isWritten) ? '' : readText(key)))
  const setValue = atom(null, (_get, set, text: string) => {
    Storage.setItem(key, JSON.stringify(text))
    set(cell, text)
    set(isWritten, true)
  })
  return { cell, value, setValue }
}

function readText(key: string): string {
  const stored = Storage.getItem(key)
  const text = stored ? safeJsonParse(stored) : ''
  return typeof text === 'string' ? text : ''
}

/** The bare cell holds an address that must not be stored. */
export const {
  cell: userEmailAtom,
  value: userEmailSelectorAtom,
  setValue: setUserEmailAtom,
} = storedText(ATOM_IDS.USER_EMAIL, CONTEXT_EMAIL)
export const { value: userIdSelectorAtom, setValue: setUserIdAtom } = storedText(
  ATOM_IDS.USER_ID,
  CONTEXT_USER_ID,
)

export const useUserEmail = () => ({ userEmail: useAtomValue(userEmailSelectorAtom) })
export const useUserId = () => ({ userId: useAtomValue(userIdSelectorAtom) })
export const useUserStoreSetters = () => ({
  setUserEmail: useSetAtom(setUserEmailAtom),
  setUserId: useSetAtom(setUserIdAtom),
})
