import { focusManager, onlineManager } from '@tanstack/react-query'
import { atom, getDefaultStore, type PrimitiveAtom, useAtomValue, useSetAtom } from 'jotai'
import { useSyncExternalStore } from 'react'
import { chatService, prepareChannel } from '../../data/chat'
import { ATOM_IDS, atomWrapper } from '../../services/atoms'
import { registerSignOutStep } from '../../services/signIn'
import { type ChatState, createChatClient } from './createChatClient'

export const ChatClient = createChatClient({ service: chatService, prepareChannel })

export const chatHasNewMsgsAtom = atomWrapper(false, ATOM_IDS.CHAT_HAS_NEW_MSGS)
export const currentSelectionChatMsgsAmountAtom = atomWrapper(0, ATOM_IDS.CURRENT_SELECTION_CHAT_MSGS_AMOUNT)
export const isBottomTabsVisibleAtom = atomWrapper(false, ATOM_IDS.IS_BOTTOM_TABS_VISIBLE)

const setterOf = <Value>(cell: PrimitiveAtom<Value>) =>
  atom(null, (_get, set, value: Value) => set(cell, value))
export const setChatHasNewMsgsAtom = setterOf(chatHasNewMsgsAtom)
export const setCurrentSelectionChatMsgsAmountAtom = setterOf(currentSelectionChatMsgsAmountAtom)
export const setIsBottomTabsVisibleAtom = setterOf(isBottomTabsVisibleAtom)

// The dots follow from the counts. Whoever sets one by hand is overruled by the next change.
ChatClient.addListener(({ unreadCountChannels: counts, activeUnit = '' }) => {
  const { set } = getDefaultStore()
  set(
    setChatHasNewMsgsAtom,
    Object.values(counts).some(count => count > 0),
  )
  set(setCurrentSelectionChatMsgsAmountAtom, counts[activeUnit] ?? 0)
})
onlineManager.subscribe(isOnline => isOnline && void ChatClient.resume())
focusManager.subscribe(isInFront => isInFront && void ChatClient.resume())
registerSignOutStep('chat', ChatClient.disconnectUser)

/** `pick` gives a part of the state as it stands there, never something new. */
export const useChatState = <Part>(pick: (state: ChatState) => Part) =>
  useSyncExternalStore(ChatClient.addListener, () => pick(ChatClient.getState()))

/** In any unit's channel. */
export const useChatHasNewMsgs = () => ({ chatHasNewMsgs: useAtomValue(chatHasNewMsgsAtom) })
export const useCurrentSelectionChatMsgsAmount = () => ({
  currentSelectionChatMsgsAmount: useAtomValue(currentSelectionChatMsgsAmountAtom),
})
export const useSetChatHasNewMsgs = () => ({ setChatHasNewMsgs: useSetAtom(setChatHasNewMsgsAtom) })
export const useSetCurrentSelectionChatMsgsAmount = () => ({
  setCurrentSelectionChatMsgsAmount: useSetAtom(setCurrentSelectionChatMsgsAmountAtom),
})
