import { createListeners } from '@brenvo/toolbox'
import { useEffect, useState } from 'react'
import { Snackbar } from '../../components/snackbar/Snackbar'
import { showSnackbar } from '../../components/snackbar/snackbar'
import { changes, type VariablesOf } from '../../data/changes'
import { chatMessageKey } from '../../data/keys'
import { persistence } from '../../data/persistence'
import { queryClient, waitedChanges } from '../../data/queryClient'
import { optionsOf, SessionOver } from '../../data/runChange'
import { NavigationWrapper } from '../../navigation/navigationRef'
import { Routes } from '../../navigation/routes'
import type { ChatMessage } from '../../platform/chatService'
import { logError } from '../../services/logging'
import { ChatClient } from './chatClient'

// What the person has written and the service hasn't taken. A message waits as a change, until somebody answers.
// A refused one is kept on the device until its author sends it again or deletes it.

type Letter = VariablesOf<'sendChatMessage'>
export type Unsent = Letter & { state: 'waiting' | 'refused' }

const cache = queryClient.getMutationCache()
const listeners = createListeners()

cache.subscribe(event => {
  if (event.mutation?.options.mutationKey?.[0] !== chatMessageKey[0]) return
  const letter = event.mutation.state.variables as Letter
  const outcome = event.type === 'updated' ? event.action : undefined
  if (outcome?.type === 'success') ChatClient.addMessage(letter.unit, outcome.data as ChatMessage)
  if (outcome?.type === 'error' && !(outcome.error instanceof SessionOver)) keepRefused(letter, outcome.error)
  listeners.tell()
})

/** Its bubble says so. Whoever has gone elsewhere would take it for sent. */
function keepRefused(letter: Letter, error: unknown) {
  logError(`ERROR -> ChatClient -> sendMessage ${error}`)
  persistence.keepMessage(letter.message.id, letter)
  const { activeUnit, thread } = ChatClient.getState()
  const isInSight =
    NavigationWrapper.navigationRef?.getCurrentRoute()?.name === Routes.CHAT &&
    activeUnit === letter.unit &&
    (!thread || thread === letter.message.parent_id)
  if (!isInSight) showSnackbar({ snackType: 'error', text: 'chat.refused', duration: Snackbar.DURATION_LONG })
}

/** Also for a refused message: it keeps its id, so it can never arrive twice. */
export function sendMessage(unit: string, message: ChatMessage) {
  const letter = { unit, message: { ...message, created_at: new Date().toISOString() } }
  // nobody waits beside a message for its answer
  waitedChanges.add(letter)
  cache
    .build(queryClient, optionsOf(changes.sendChatMessage))
    .execute(letter)
    .catch(() => undefined)
  discardMessage(message)
}

export function discardMessage({ id }: ChatMessage) {
  persistence.forgetMessage(id)
  listeners.tell()
}

function readUnsent(): Unsent[] {
  const waiting = cache.findAll({ mutationKey: chatMessageKey, status: 'pending' })
  const writtenAt = ({ message }: Letter) => message.created_at ?? ''
  return [
    ...persistence.messages<Letter>().map(letter => ({ ...letter, state: 'refused' as const })),
    ...waiting.map(({ state }) => ({ ...(state.variables as Letter), state: 'waiting' as const })),
  ].sort((one, other) => writtenAt(one).localeCompare(writtenAt(other)))
}

/** Oldest first. */
export function useUnsent(unit: string) {
  const [unsent, setUnsent] = useState(readUnsent)
  useEffect(() => {
    const read = () => setUnsent(readUnsent())
    read()
    return listeners.subscribe(read)
  }, [])
  return unsent.filter(letter => letter.unit === unit)
}
