import type { chat as german } from '../de/chat'

export const chat: typeof german = {
  chat: {
    attach: 'Attach a photo or file',
    earlierMessage: 'earlier message',
    info: 'Recipient is notified by e-mail',
    inputPlaceholderDefault: 'Write a message',
    newMessages: 'New messages',
    notSent: 'Not sent',
    quote: 'Quote',
    refused: 'One of your messages was not sent. Please check the chat.',
    replies: { plural: '%{count} replies', singular: '%{count} reply' },
    reply: 'Reply',
    replyTo: 'Reply to: %{message}',
    thread: 'Replies',
    tryAgain: 'Reconnect to the chat',
    waiting: 'Waiting',
    yesterday: 'Yesterday',
  },
  chatScreen: {
    disabledChatMsg: 'Your merchant is not using the chat yet.',
    disabledChatTitle: 'Chat not available',
  },
}
