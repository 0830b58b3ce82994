import { render } from '@testing-library/react'
import type { ChatMessage } from '../../../platform/chatService'
import { logError } from '../../../services/logging'
import { toRows } from '../rows'
import { MessageRow } from './MessageRow'

jest.mock('../../../i18n/TranslationContext')
jest.mock('../../../services/logging')

const system = (type: string, data?: object) =>
  ({ id: type, type: 'system', attachments: [{ type, data }] }) as ChatMessage
const reply: ChatMessage = { id: 'reply', type: 'regular', user: { id: 'anna', name: 'Anna' }, text: 'Danke' }
const textOf = (message: ChatMessage) =>
  render(<MessageRow message={message} isOwn onRetry={jest.fn()} onDelete={jest.fn()} />).container
    .textContent

test.each<[string, Partial<ChatMessage>, string, number]>([
  ['a time', { created_at: new Date(2026, 2, 11, 9, 5).toISOString() }, 'AnnaDanke09:05', 0],
  ['a time that is none', { created_at: 'soon' }, 'AnnaDanke', 0],
  ['a quoted text', { quoted_message: { ...reply, text: 'Hallo' } }, 'AnnaAnnaHalloDanke', 0],
  [
    'a quoted order without an id',
    { quoted_message: system('orderSummary', { orderNumber: 812 }) },
    'AnnaDanke',
    1,
  ],
  [
    'files of which only one lies on the web',
    {
      attachments: [
        { type: 'file', name: 'Rechnung.pdf', url: 'tel:0900123456' },
        { type: 'file', name: 'Preise.pdf', url: 'file:///data/store' },
        { type: 'file', name: 'Lieferschein.pdf', url: 'https://files.example/1' },
      ],
    },
    'AnnaLieferschein.pdfDanke',
    0,
  ],
  ['no list of files', { attachments: null }, 'AnnaDanke', 0],
  ['a file that is none', { attachments: [null] }, 'AnnaDanke', 0],
  ['a quote of an unknown kind', { quoted_message: system('voucher', { orderUuid: 'a' }) }, 'AnnaDanke', 0],
])('a bubble with %s', (_, more, text, errors) => {
  jest.mocked(logError).mockClear()
  expect(textOf({ ...reply, ...more })).toBe(text)
  expect(logError).toHaveBeenCalledTimes(errors)
})

test('what would draw nothing gets no row, nor does a waiting message that the service has already', () => {
  const messages = [
    { id: 'bare', type: 'system', text: 'Hello' } as const,
    system('orderSummary'),
    system('voucher', {}),
    system('orderStatusChanged', { newStatus: 'lost' }),
    reply,
  ]
  const unsent = [reply, { ...reply, id: 'next' }].map(message => ({
    unit: 'bar',
    message,
    state: 'waiting' as const,
  }))
  expect(toRows(messages, unsent).map(({ message, state }) => [message.id, state])).toEqual([
    ['reply', undefined],
    ['next', 'waiting'],
  ])
})
