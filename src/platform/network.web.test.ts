import { getNetworkState } from './network'

jest.mock('./simulatedDevice.web', () => ({ getDeviceState: async () => ({ online: true }) }))

test('a browser that blocks its storage still tells whether it is online', async () => {
  jest.spyOn(window, 'sessionStorage', 'get').mockImplementation(() => {
    throw new DOMException('Access is denied for this document', 'SecurityError')
  })
  const onLine = jest.spyOn(navigator, 'onLine', 'get')
  for (const isConnected of [true, false]) {
    onLine.mockReturnValue(isConnected)
    expect(await getNetworkState()).toMatchObject({ isConnected })
  }
})
