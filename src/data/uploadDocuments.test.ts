import { startSession } from '../services/session'
import { refreshSessionTokens } from '../services/signIn'
import { readIdToken } from '../services/tokenStorage'
import { uploadDocuments } from './uploadDocuments'

jest.mock('../services/signIn', () => ({ refreshSessionTokens: jest.fn() }))
jest.mock('../services/tokenStorage', () => ({ readIdToken: jest.fn() }))
jest.mock('../services/logging')

type Answer = () => Promise<object>
const answer =
  (status: number, text = ''): Answer =>
  async () => ({ status, ok: status < 300, text: async () => text })
const signOutThen =
  (next: Answer): Answer =>
  () => {
    startSession()
    return next()
  }
const [OLD, NEW] = ['Bearer old', 'Bearer new']

type Case = { answers: Answer[]; tokens?: (string | undefined)[]; sent: unknown[]; status?: number }

test.each<[string, Case]>([
  ['a refused token is renewed', { answers: [answer(401), answer(204)], sent: [OLD, NEW], status: 204 }],
  ['but only once', { answers: [answer(401), answer(401), answer(204)], sent: [OLD, NEW], status: 401 }],
  [
    'a renewal that signs out is the end',
    { answers: [answer(401)], tokens: ['old'], sent: [OLD], status: 401 },
  ],
  ["the next person's token is not used", { answers: [signOutThen(answer(401))], sent: [OLD], status: 401 }],
  ['a missing token is left out', { answers: [answer(401)], tokens: [], sent: [undefined], status: 401 }],
  ['too much is not sent again', { answers: [answer(413, '<h1>Too large</h1>')], sent: [OLD], status: 413 }],
  ['no line, whatever the message', { answers: [() => Promise.reject(new Error('port 4010'))], sent: [OLD] }],
  ['an empty success is one', { answers: [answer(200)], sent: [OLD], status: 200 }],
  ['mere errors are none', { answers: [answer(200, '{"errors":[{}],"data":null}')], sent: [OLD] }],
  ["a gateway's page is no success", { answers: [answer(200, '<h1>Maintenance</h1>')], sent: [OLD] }],
  ['silence ends some time', { answers: [() => new Promise(() => undefined)], sent: [OLD] }],
])('%s', async (_, { answers, tokens = ['old', 'new'], sent, status }) => {
  jest.useFakeTimers()
  jest.mocked(readIdToken).mockResolvedValue(tokens[0])
  jest.mocked(refreshSessionTokens).mockResolvedValue(tokens[1])
  const authorizations: unknown[] = []
  globalThis.fetch = ((_url: string, { headers }: { headers: Record<string, string> }) =>
    answers[authorizations.push(headers.Authorization) - 1]?.()) as never

  const outcome = uploadDocuments({ customerId: 'unit', files: [] })
  await jest.runAllTimersAsync()
  expect(await outcome).toEqual({ status })
  expect(authorizations).toEqual(sent)
})
