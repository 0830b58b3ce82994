import { focusManager, onlineManager } from '@tanstack/react-query'
import { getDefaultStore, useAtomValue } from 'jotai'
import { useSyncExternalStore } from 'react'
import { chatService, prepareChannel } from '../../data/chat'
import { ATOM_IDS, atomWrapper } from '../../services/atoms'
import { registerSignOutStep } from '../../services/signIn'
import { type ChatState, createChatClient } from './createChatClient'

export const ChatClient = createChatClient({ service: chatService, prepareChannel })

const chatHasNewMsgsAtom = atomWrapper(false, ATOM_IDS.CHAT_HAS_NEW_MSGS)
const currentSelectionChatMsgsAmountAtom = atomWrapper(0, ATOM_IDS.CURRENT_SELECTION_CHAT_MSGS_AMOUNT)

ChatClient.addListener(({ unreadCountChannels: counts, activeUnit = '' }) => {
  const { set } = getDefaultStore()
  set(
    chatHasNewMsgsAtom,
    Object.values(counts).some(count => count > 0),
  )
  set(currentSelectionChatMsgsAmountAtom, counts[activeUnit] ?? 0)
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
