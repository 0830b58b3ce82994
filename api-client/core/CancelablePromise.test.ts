import { CancelablePromise, CancelError } from './CancelablePromise'

type Executor = ConstructorParameters<typeof CancelablePromise<string>>[0]
const open = () => {
  let parts: Parameters<Executor> | undefined
  const call = new CancelablePromise<string>((...given) => {
    parts = given
  })
  const [resolve, reject, onCancel] = parts as Parameters<Executor>
  return { call, resolve, reject, onCancel }
}

test('whatever comes first decides how a call ends', async () => {
  const answered = open()
  answered.resolve('done')
  answered.reject(new Error('late'))
  answered.call.cancel()
  expect(await answered.call).toBe('done')
  expect([answered.call.isCancelled, answered.onCancel.isResolved]).toEqual([false, true])

  const cancelled = open()
  cancelled.call.cancel()
  cancelled.resolve('late')
  await expect(cancelled.call).rejects.toEqual(new CancelError('Request aborted'))
  expect([cancelled.call.isCancelled, cancelled.onCancel.isRejected]).toEqual([true, false])

  const failed = open()
  failed.reject('no')
  failed.call.cancel()
  await expect(failed.call).rejects.toBe('no')
  expect([failed.call.isCancelled, failed.onCancel.isRejected]).toEqual([false, true])
})

test('cancelling runs the handlers once, in order, and none that come later', async () => {
  const { call, onCancel } = open()
  const ran: string[] = []
  onCancel(() => ran.push('first'))
  onCancel(() => ran.push('second'))
  call.cancel()
  call.cancel()
  onCancel(() => ran.push('late'))
  expect(ran).toEqual(['first', 'second'])
  expect(await call.catch(error => error)).toMatchObject({ name: 'CancelError', isCancelled: true })
})

test('a call whose handler fails still ends for those who wait for it', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation()
  const { call, onCancel } = open()
  const failure = new Error('handler')
  const skipped = jest.fn()
  onCancel(() => {
    throw failure
  })
  onCancel(skipped)
  call.cancel()
  await expect(call).rejects.toMatchObject({ message: 'Request aborted' })
  expect(warn).toHaveBeenCalledWith('Cancellation threw an error', failure)
  expect(skipped).not.toHaveBeenCalled()
})
