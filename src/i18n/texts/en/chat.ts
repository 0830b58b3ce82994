import type { chat as german } from '../de/chat'

export const chat: typeof german = {
  chat: {
    info: 'Recipient is notified by e-mail',
    inputPlaceholderDefault: 'Write a message',
    tryAgain: 'Reconnect to the chat',
  },
  chatScreen: {
    disabledChatMsg: 'Your merchant is not using the chat yet.',
    disabledChatTitle: 'Chat not available',
  },
}
