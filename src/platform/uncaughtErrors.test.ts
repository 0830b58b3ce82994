// without its extension, this would be the browser's version
import { onUncaughtError } from './uncaughtErrors.ts'

type Handler = (error: unknown, isFatal: boolean) => void
type RejectionTracking = { onUnhandled(id: number, error: unknown): void }

/** Simulates React Native, whose own handler closes a release build after a fatal error. */
function startApp(reporter: (error: unknown) => Promise<void>, isDevelopment = false) {
  const handled: unknown[] = []
  const app = {
    handled,
    handleError: ((error: unknown) => void handled.push(error)) as Handler,
    handleRejection: (_error: unknown) => {},
  }
  Object.assign(globalThis, {
    __DEV__: isDevelopment,
    ErrorUtils: {
      getGlobalHandler: () => app.handleError,
      setGlobalHandler(handler: Handler) {
        app.handleError = handler
      },
    },
    HermesInternal: {
      enablePromiseRejectionTracker({ onUnhandled }: RejectionTracking) {
        app.handleRejection = error => onUnhandled(0, error)
      },
    },
  })
  onUncaughtError(reporter)
  return app
}

beforeEach(() => jest.useFakeTimers())

test.each<[string, number, () => Promise<void>]>([
  ['is sent', 400, () => new Promise(resolve => setTimeout(resolve, 400))],
  ['fails', 0, () => Promise.reject(new Error('offline'))],
  [
    'cannot be created',
    0,
    () => {
      throw new Error('in the reporter')
    },
  ],
  ['hangs', 1000, () => new Promise(() => {})],
])('a fatal error closes the app once its report %s', async (_, closesAfter, report) => {
  const reporter = jest.fn(report)
  const app = startApp(reporter)
  app.handleError('cause', true)
  app.handleError('consequence', true)
  await jest.advanceTimersByTimeAsync(closesAfter / 2)
  expect(app.handled).toHaveLength(closesAfter ? 0 : 1)
  await jest.advanceTimersByTimeAsync(closesAfter / 2)
  expect(app.handled).toEqual(['cause'])
  await jest.advanceTimersByTimeAsync(1000)
  expect(app.handled).toEqual(['cause'])
  expect(reporter.mock.calls).toEqual([['cause']])
})

test('other errors and rejections are reported, but delay nothing', () => {
  const reporter = jest.fn(() => new Promise<void>(() => {}))
  const app = startApp(reporter)
  app.handleError('harmless', false)
  app.handleRejection('rejection')
  expect(app.handled).toEqual(['harmless'])
  expect(reporter.mock.calls).toEqual([['harmless'], ['rejection']])

  const appInDevelopment = startApp(reporter, true)
  appInDevelopment.handleError('fatal', true)
  expect(appInDevelopment.handled).toEqual(['fatal'])
})
