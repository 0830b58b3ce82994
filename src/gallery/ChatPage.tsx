import { View } from 'react-native'
import type { ChatRow } from '../features/chat/messageRows'
import { MessageRow } from '../features/chat/messages/MessageRow'
import { CustomMessageReplyText } from '../features/chat/messages/Quote'
import type { ChatMessage } from '../platform/chatService'
import { Example, Page } from './Page'

const noop = () => undefined
const anna = { id: 'anna', name: 'Anna Sommer' }
const created_at = '2026-03-11T08:30:00Z'

const greeting: ChatMessage = {
  id: 'greeting',
  type: 'regular',
  user: { id: 'merchant', name: 'Getränke Funkelwald' },
  text: 'Hallo Anna! Schreib uns, wenn du Fragen zu deiner Bestellung hast.',
  created_at,
}
const order = { orderUuid: 'ord-812', orderNumber: 812 }
const orderData = { ...order, orderedBy: anna.name, customerNumber: '100' }
const createOrderMessage = (
  id: string,
  attachment: NonNullable<ChatMessage['attachments']>[number],
): ChatMessage => ({
  id,
  type: 'system',
  attachments: [attachment],
})
const summary = createOrderMessage('summary', {
  type: 'orderSummary',
  data: { ...orderData, orderDate: created_at, status: 'delivery' },
})
const statusChange = createOrderMessage('change', {
  type: 'orderStatusChanged',
  data: { ...order, newStatus: 'accepted' },
})
const createOwnMessage = (text: string, more?: Partial<ChatMessage>): ChatMessage => ({
  id: text,
  type: 'regular',
  user: anna,
  text,
  created_at,
  ...more,
})

const examples: Record<string, ChatRow[]> = {
  Bubbles: [
    { message: greeting, day: '2026-03-11' },
    { message: createOwnMessage('Könnt ihr die Kisten bitte am Hintereingang abstellen?') },
    {
      message: createOwnMessage('Hier ist er.', {
        attachments: [{ type: 'file', name: 'Lieferschein.pdf', url: 'https://files.example/1' }],
      }),
    },
  ],
  'Not sent yet': [
    { message: createOwnMessage('Wir sind ab 7 Uhr da.'), state: 'pending' },
    { message: createOwnMessage('Bitte klingeln.'), state: 'rejected' },
  ],
  'Order cards': [
    { message: summary },
    {
      message: createOrderMessage('undated', {
        type: 'orderSummary',
        data: { ...orderData, status: 'rejected' },
      }),
    },
    { message: statusChange },
  ],
  Quotes: [
    { message: createOwnMessage('Danke!', { quoted_message: greeting }) },
    { message: createOwnMessage('Wann kommt sie?', { quoted_message: summary }) },
    { message: createOwnMessage('Prima.', { quoted_message: statusChange }) },
  ],
  Threads: [
    { message: greeting, replyCount: 2 },
    {
      message: createOwnMessage('Das machen wir.', { parent_id: greeting.id }),
      isReply: true,
      parent: greeting,
    },
    { message: createOwnMessage('Bis morgen.', { parent_id: 'lost' }), isReply: true },
  ],
}

export const ChatPage = () => (
  <Page>
    {Object.entries(examples).map(([title, rows]) => (
      <Example key={title} title={title}>
        <View>
          {rows.map(row => (
            <MessageRow
              key={row.message.id}
              {...row}
              isOwn={row.message.user === anna}
              onRetry={noop}
              onDelete={noop}
              onOpenThread={noop}
            />
          ))}
        </View>
      </Example>
    ))}
    <Example title="Reply preview">
      <CustomMessageReplyText message={greeting} />
    </Example>
  </Page>
)
