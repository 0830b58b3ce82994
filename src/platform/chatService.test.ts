import { createChatService } from './chatService'

/** A service that answers as `reply` says, and tokens that count up. */
function start(reply: (address: URL, token: string) => object | number) {
  const asked: string[] = []
  globalThis.fetch = (async (address: string, { headers }: { headers: { authorization: string } }) => {
    const url = new URL(address)
    asked.push(`${headers.authorization} ${url.pathname}${url.search}`)
    const answer = reply(url, headers.authorization)
    const status = typeof answer === 'number' ? answer : 200
    return { ok: status === 200, status, text: async () => JSON.stringify(answer) }
  }) as never
  let tokens = 0
  return { asked, service: createChatService('https://chat.example', async () => `token-${++tokens}`) }
}

test.each([
  [0, 1],
  [30, 2],
  [65, 3],
])('%i channels are counted in %i pages', async (count, pages) => {
  const all = Array.from({ length: count }, (_, place) => ({ id: `unit-${place}`, unread: place }))
  const { service, asked } = start(({ searchParams }) => ({
    channels: all.slice(Number(searchParams.get('offset'))).slice(0, Number(searchParams.get('limit'))),
  }))
  expect(Object.values(await service.unreadCounts())).toEqual(all.map(({ unread }) => unread))
  expect(asked).toHaveLength(pages)
})

test('a token that has run out is replaced once, for all calls that met the refusal', async () => {
  const { service, asked } = start((url, token) =>
    token === 'token-1' || url.pathname === '/events' ? 401 : {},
  )
  await Promise.all([service.markRead('bar'), service.markRead('kitchen')])
  expect(asked.slice(2)).toEqual(['token-2 /channels/bar/read', 'token-2 /channels/kitchen/read'])
  await expect(service.mark()).rejects.toMatchObject({ status: 401 })
  expect(asked.slice(4)).toEqual(['token-2 /events', 'token-3 /events'])
})

test('a call that still waits for its token ends with the disconnect, and the next person gets his own', async () => {
  const { service, asked } = start(() => ({}))
  const late = service.markRead('bar')
  service.disconnect()
  await expect(late).rejects.toThrow()
  await service.markRead('kitchen')
  expect(asked).toEqual(['token-2 /channels/kitchen/read'])
})
