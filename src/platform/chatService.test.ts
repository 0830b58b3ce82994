import { createChatService } from './chatService'

const message = { id: '1', type: 'regular', text: 'Hallo' } as const

function start(answer: string, tokens = ['token']) {
  const fetch = jest.fn(async () => ({ ok: true, status: 200, text: async () => answer }))
  Object.assign(globalThis, { fetch })
  const fetchToken = jest.fn(async () => tokens.shift() ?? '')
  return { fetch, service: createChatService('https://chat.example', fetchToken) }
}

test.each([
  ['errors', JSON.stringify({ errors: [{ status: '500' }], id: '1' })],
  ['nothing', ''],
  ['an empty record', '{}'],
  [
    'nulls',
    JSON.stringify({ id: null, url: null, next: null, events: null, messages: null, channels: null }),
  ],
  ['a page', '<h1>We are down for maintenance</h1>'],
])("a gateway's %s, told as a success, is no answer of the chat", async (_, answer) => {
  const { service } = start(answer)
  const calls = [
    service.connect({ id: 'anna', name: 'Anna' }),
    service.mark(),
    service.news(1, new AbortController().signal),
    service.unreadCounts(),
    service.messages('bar'),
    service.send('bar', message),
    service.sendFile(new Blob(['1'])),
  ]
  for (const outcome of await Promise.allSettled(calls)) {
    expect(outcome.status).toBe('rejected')
    // a refusal has one, and would end the tries
    expect(outcome).not.toHaveProperty('reason.status')
  }
})

test("a gateway's page is not kept as the token", async () => {
  const { fetch, service } = start('{"next":7}', ['<h1>We are\ndown</h1>', 'token'])
  await expect(service.mark()).rejects.toThrow()
  expect(await service.mark()).toBe(7)
  expect(fetch).toHaveBeenCalledTimes(1)
})
