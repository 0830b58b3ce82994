import { getOrigin } from './logging'

test.each([
  ['https://api.example/shop', 'api.example'],
  ['http://127.0.0.1:4010', '127.0.0.1:4010'],
  ['api.example/shop', ''],
  [undefined, ''],
])('the host of %s', (url, host) => {
  expect(getOrigin(url)).toBe(host)
})
