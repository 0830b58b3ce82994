import { report } from './report'

test('secrets and request bodies never leave the device', async () => {
  const fetch = jest.fn().mockResolvedValue({ ok: true })
  global.fetch = fetch
  const failure = Object.assign(new TypeError('refused'), { body: '{"oldPassword":"Sonne123!"}' })
  await report('https://monitoring.example', {
    name: 'Error in the password screen',
    context: {
      status: 401,
      body: { newPassword: 'x' },
      request: { authToken: 'x', path: '/users' },
      failure,
    },
  })
  expect(JSON.parse(fetch.mock.lastCall[1].body)).toEqual({
    name: 'Error in the password screen',
    context: { status: 401, request: { path: '/users' }, failure: { name: 'TypeError', message: 'refused' } },
  })
})

test('only a refusal has a status, and a service that says nothing is given up', async () => {
  jest.useFakeTimers()
  global.fetch = jest
    .fn()
    .mockResolvedValueOnce({ ok: false, status: 400 })
    .mockImplementationOnce(
      (_url, { signal }: RequestInit) =>
        new Promise((_resolve, reject) =>
          signal?.addEventListener('abort', () => reject(new Error('aborted'))),
        ),
    )
  const failures: object[] = []
  for (const name of ['refused', 'unanswered'])
    report('https://monitoring.example', { name }).catch(error => failures.push({ ...error }))
  await jest.advanceTimersByTimeAsync(9000)
  expect(failures).toEqual([{ status: 400 }])
  await jest.advanceTimersByTimeAsync(2000)
  expect(failures).toEqual([{ status: 400 }, {}])
})
