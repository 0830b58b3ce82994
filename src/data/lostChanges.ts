import { atom, getDefaultStore } from 'jotai'

/** A change of the last run was refused. The screen that made it is gone, so the app itself has to tell. */
export const isChangeLostAtom = atom(false)

export const noteLostChange = () => getDefaultStore().set(isChangeLostAtom, true)
