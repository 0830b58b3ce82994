import type { ChatMessage } from '../../platform/chatService'
import { holdsUnread, toRows } from './rows'

const say = (id: string, parent_id?: string, user = 'merchant'): ChatMessage => ({
  id,
  type: 'regular',
  user: { id: user, name: user },
  parent_id,
})
const messages = [say('question'), say('card'), say('answer', 'question'), say('orphan', 'lost')]
const unsent = [{ unit: 'bar', message: say('thanks', 'question', 'anna'), state: 'waiting' as const }]

/** "answer > question" stands outside its thread, "question (2)" has two replies. */
const read = (thread?: string) =>
  toRows(messages, unsent, thread).map(({ message, isReply, parent, replyCount }) =>
    [message.id, isReply && `> ${parent?.id}`, replyCount && `(${replyCount})`].filter(Boolean).join(' '),
  )

test('replies stand in the conversation and in their thread, those that wait too', () => {
  expect(read()).toEqual([
    'question (2)',
    'card',
    'answer > question',
    'orphan > undefined',
    'thanks > question',
  ])
  expect(read('question')).toEqual(['question', 'answer', 'thanks'])
  expect(read('lost')).toEqual(['orphan'])
})

test.each([
  ['the conversation', undefined, 9, true],
  ['its thread, with an own message in between', 'question', 2, true],
  ['its thread, after news elsewhere', 'question', 3, false],
  ['another thread', 'lost', 1, false],
])('what is new can be seen in %s', (_, thread, unread, isSeen) => {
  const news = [say('news'), say('1', 'question'), say('2', undefined, 'anna'), say('3', 'question')]
  expect(holdsUnread(news, { thread, unread, userId: 'anna' })).toBe(isSeen)
})
