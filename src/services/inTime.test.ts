import { inTime, NoAnswer } from './inTime'

beforeEach(() => jest.useFakeTimers())

const hang = () => {
  const cancel = jest.fn()
  const ended = jest.fn()
  inTime(Object.assign(new Promise(() => {}), { cancel }), 30_000).catch(ended)
  return { cancel, ended }
}

test('a request without an answer is broken off', async () => {
  const { cancel, ended } = hang()
  await jest.advanceTimersByTimeAsync(29_999)
  expect(ended).not.toHaveBeenCalled()
  await jest.advanceTimersByTimeAsync(1)
  expect(ended).toHaveBeenCalledWith(expect.any(NoAnswer))
  expect(cancel).toHaveBeenCalledTimes(1)
})

test.each([2000, 3_600_000])(
  'when the device has slept for %i ms, an answer has a moment to come in',
  async sleep => {
    const { ended } = hang()
    jest.setSystemTime(Date.now() + sleep)
    await jest.advanceTimersByTimeAsync(39_999)
    expect(ended).not.toHaveBeenCalled()
    await jest.advanceTimersByTimeAsync(1)
    expect(ended).toHaveBeenCalledTimes(1)
  },
)
