import { atom, useAtomValue, useSetAtom } from 'jotai'
import { ATOM_IDS, atomWrapper } from '../../services/atoms'
import { safeJsonParse } from '../../services/safeJsonParse'
import { Storage } from '../../services/storage'

const { CONTEXT_EMAIL, CONTEXT_USER_ID } = Storage.Keys

/** A text that the signed-out screens share; it survives restarts and sign-out. */
function storedText(id: ATOM_IDS, key: string) {
  const cell = atomWrapper('', id)
  const value = atom(get => get(cell) || readText(key))
  const setValue = atom(null, (_get, set, text: string) => {
    Storage.setItem(key, JSON.stringify(text))
    set(cell, text)
  })
  return { cell, value, setValue }
}

function readText(key: string): string {
  const stored = Storage.getItem(key)
  const text = stored ? safeJsonParse(stored) : ''
  return typeof text === 'string' ? text : ''
}

const email = storedText(ATOM_IDS.USER_EMAIL, CONTEXT_EMAIL)
const userId = storedText(ATOM_IDS.USER_ID, CONTEXT_USER_ID)

/** The address in memory only, for whoever must not store it. */
export const userEmailAtom = email.cell

export const useUserEmail = () => ({ userEmail: useAtomValue(email.value) })
export const useUserId = () => ({ userId: useAtomValue(userId.value) })
export const useUserStoreSetters = () => ({
  setUserEmail: useSetAtom(email.setValue),
  setUserId: useSetAtom(userId.setValue),
})
