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
