import { createListeners } from '@brenvo/toolbox'
import { patientDelay, statusOf } from '../../data/queryClient'
import type { ChatEvent, ChatMessage, ChatService, ChatUser } from '../../platform/chatService'
import { logError } from '../../services/logging'

export type ChatState = {
  isConnected: boolean
  /** Connecting failed, or opening the active unit's channel. It stays so until a connect succeeds. */
  hasFailed: boolean
  activeUnit?: string
  /** Shown in place of the active unit's conversation, by its first message. */
  thread?: string
  /** By unit. Only whether one is above 0 is exact: a message that comes while all are counted counts twice. */
  unreadCountChannels: Record<string, number>
  /** The messages of the channels that were opened, by unit. */
  channels: Record<string, ChatMessage[]>
}

type Inputs = {
  service: Omit<ChatService, 'send' | 'sendFile'>
  prepareChannel: (unit: string) => Promise<unknown>
}

type Connection = {
  isUp: Promise<boolean>
  isCounted: boolean
  /** Channels that are being opened, each with the messages that have come meanwhile. */
  opening: Map<string, ChatMessage[]>
  /** Ends the waiting for news, or the pause before the next try. */
  round: AbortController
}

const DISCONNECTED: ChatState = {
  isConnected: false,
  hasFailed: false,
  unreadCountChannels: {},
  channels: {},
}

/** One person's connection to the chat. Whatever answers for a connection that is over is dropped. */
export function createChatClient({ service, prepareChannel }: Inputs) {
  const listeners = createListeners<ChatState>()
  let state = DISCONNECTED
  let user: ChatUser | undefined
  let connection: Connection | undefined

  function set(change: Partial<ChatState>) {
    state = { ...state, ...change }
    listeners.tell(state)
  }
  const setCount = (unit: string, count: number) =>
    set({ unreadCountChannels: { ...state.unreadCountChannels, [unit]: count } })

  /** Never fails. Who asks for the same person while he connects, or is connected, joins that. */
  async function connectUser(next: ChatUser): Promise<boolean> {
    if (user && user.id !== next.id) disconnectUser()
    user = next
    if (!connection) {
      connection = {
        isUp: Promise.resolve(false),
        isCounted: false,
        opening: new Map(),
        round: new AbortController(),
      }
      connection.isUp = connect(connection, next)
    }
    const own = connection
    if (!(await own.isUp) || own !== connection) return false
    set({ isConnected: true, hasFailed: false })
    return true
  }

  async function connect(own: Connection, person: ChatUser) {
    try {
      await service.connect(person)
      if (own !== connection) return false
      // the other way round, a message between the two would be missed
      const mark = await service.mark()
      await count(own)
      void followNews(own, mark)
      return true
    } catch (error) {
      fail(own, `ERROR -> ChatClient -> connectUser ${error}`)
      return false
    }
  }

  /** The channels go as well: the next connection doesn't hear of what happens until then. */
  function fail(own: Connection, text: string) {
    if (own !== connection) return
    logError(text)
    connection = undefined
    set({ isConnected: false, hasFailed: true, channels: {}, thread: undefined })
  }

  function disconnectUser() {
    connection?.round.abort()
    connection = undefined
    user = undefined
    service.disconnect()
    set(DISCONNECTED)
  }

  async function count(own: Connection) {
    if (own !== connection) return
    try {
      const counts = await service.unreadCounts()
      if (own !== connection) return
      own.isCounted = true
      set({ unreadCountChannels: { ...state.unreadCountChannels, ...counts } })
    } catch (error) {
      if (own === connection) logError(`ERROR getAllChannelUnreadCount.queryChannels ${error}`)
    }
  }

  /** The mark moves only with an answer, so the first one after a gap brings all that was missed. */
  async function followNews(own: Connection, firstMark: number) {
    let mark = firstMark
    let failures = 0
    while (own === connection) {
      own.round = new AbortController()
      const { signal } = own.round
      try {
        const { next, events } = await service.news(mark, signal)
        if (own !== connection) return
        for (const event of events) hear(own, event)
        mark = next
        failures = 0
        if (!own.isCounted) await count(own)
      } catch (error) {
        if (statusOf(error) === 401) return fail(own, `ERROR -> ChatClient -> followNews ${error}`)
        if (!signal.aborted) await pause(patientDelay(failures++), signal)
      }
    }
  }

  function hear(own: Connection, { type, channel_id: unit, message }: ChatEvent) {
    const isNew = type === 'message.new' || type === 'notification.message_new'
    if (type === 'connection.changed') service.forgetToken()
    if (!isNew && type !== 'message.read') return
    if (unit && !isNew) setCount(unit, 0)
    else if (unit && message) {
      addMessage(unit, message)
      if (message.user?.id !== user?.id) setCount(unit, (state.unreadCountChannels[unit] ?? 0) + 1)
    } else own.isCounted = false
  }

  function addMessage(unit: string, message: ChatMessage) {
    connection?.opening.get(unit)?.push(message)
    const known = state.channels[unit]
    if (known) set({ channels: { ...state.channels, [unit]: withMessage(known, message) } })
  }

  /** Opens a unit's channel, once. From then on news keep it current. */
  async function getChannel(unit: string) {
    const own = connection
    if (!own || !state.isConnected || state.channels[unit] || own.opening.has(unit)) return
    const meanwhile: ChatMessage[] = []
    own.opening.set(unit, meanwhile)
    try {
      await prepareChannel(unit)
      if (own !== connection) return
      const { messages, unread } = await service.messages(unit)
      if (own !== connection) return
      set({
        channels: { ...state.channels, [unit]: meanwhile.reduce(withMessage, messages) },
        unreadCountChannels: { [unit]: unread, ...state.unreadCountChannels },
      })
    } catch (error) {
      if (own !== connection) return
      logError(`ERROR createChannel.getCustomerBusinessUnitChat --> ${error}`)
      if (unit === state.activeUnit) set({ hasFailed: true })
    } finally {
      own.opening.delete(unit)
    }
  }

  return {
    getState: () => state,
    addListener: listeners.subscribe,
    connectUser,
    disconnectUser,
    getChannel,
    /** For a message that the service has just taken, so that it needn't wait for the news. */
    addMessage,
    /** A thread is another unit's business no more: what is written in it would go to the wrong merchant. */
    setActiveUnit: (activeUnit: string | undefined) => set({ activeUnit, thread: undefined }),
    setThread: (thread: string | undefined) => set({ thread }),
    /** The count follows when the service reports it. Until then the dot stays, which is the truth. */
    markRead: (unit: string) =>
      service.markRead(unit).catch(error => logError(`ERROR -> ChatClient -> markRead ${error}`)),
    /** The line is back, or the app in front: what has failed is tried again, and no dead call is waited for. */
    async resume() {
      connection?.round.abort()
      await connection?.isUp
      if (user && state.hasFailed) await connectUser(user)
    },
  }
}

/** The service's time decides the order: the answer to one's own message may overtake the news of an earlier one. */
function withMessage(messages: ChatMessage[], message: ChatMessage) {
  if (messages.some(({ id }) => id === message.id)) return messages
  const isLater = ({ created_at }: ChatMessage) =>
    Date.parse(created_at ?? '') > Date.parse(message.created_at ?? '')
  const place = messages.findLastIndex(other => !isLater(other)) + 1
  return [...messages.slice(0, place), message, ...messages.slice(place)]
}

const pause = (time: number, signal: AbortSignal) =>
  new Promise(resolve => {
    const timer = setTimeout(resolve, time)
    signal.addEventListener('abort', () => resolve(clearTimeout(timer)))
  })
