import { startPolling, type Verdict } from './startPolling'

beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

const pass = (time: number) => jest.advanceTimersByTimeAsync(time)

/** No check is answered until the test does it. */
function start() {
  const checks: { resolve: (verdict: Verdict) => void; reject: (error: Error) => void }[] = []
  const onEnd = jest.fn()
  const wait = startPolling(() => new Promise((resolve, reject) => checks.push({ resolve, reject })), onEnd)
  const answerAll = (verdict: Verdict) => {
    for (const { resolve } of checks) resolve(verdict)
    return pass(0)
  }
  return { ...wait, checks, onEnd, answerAll }
}
type Wait = ReturnType<typeof start>

test('checks begin after a second, wait for no answer and are ten; a late success still counts', async () => {
  const { checks, onEnd, answerAll } = start()
  await pass(999)
  expect(checks).toHaveLength(0)
  await pass(1)
  expect(checks).toHaveLength(1)
  await pass(60_000)
  expect(checks).toHaveLength(10)
  expect(onEnd).not.toHaveBeenCalled()
  await answerAll('there')
  expect(onEnd).toHaveBeenCalledTimes(1)
})

test.each<[string, (wait: Wait) => unknown, { checks: number; endsAtOnce: number; ends: number }]>([
  ['two successes', wait => wait.answerAll('there'), { checks: 2, endsAtOnce: 1, ends: 1 }],
  ['a stop', wait => wait.stop(), { checks: 2, endsAtOnce: 1, ends: 1 }],
  ['a cancellation', wait => wait.cancel(), { checks: 2, endsAtOnce: 0, ends: 0 }],
  ['"not yet"', wait => wait.answerAll('notYet'), { checks: 10, endsAtOnce: 0, ends: 1 }],
  ['"never"', wait => wait.answerAll('never'), { checks: 2, endsAtOnce: 0, ends: 1 }],
  ['a failure', wait => wait.checks[0]?.reject(new Error('no line')), { checks: 10, endsAtOnce: 0, ends: 1 }],
])('after %s, late answers and a stop end it once at most', async (_, happen, expected) => {
  const wait = start()
  await pass(2000)
  await happen(wait)
  await pass(60_000)
  const endsAtOnce = wait.onEnd.mock.calls.length
  await wait.answerAll('there')
  wait.stop()
  expect({ checks: wait.checks.length, endsAtOnce, ends: wait.onEnd.mock.calls.length }).toEqual(expected)
})
