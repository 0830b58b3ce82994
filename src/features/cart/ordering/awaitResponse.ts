import { type CancelableRequest, TimeoutError, withTimeout } from '@/services/withTimeout'

export type InternetConnection = {
  isOnline(): boolean
  onConnectionChange(listener: () => void): () => void
}

/** Settles like the request, but rejects if the app goes offline or after the timeout. */
export function awaitResponse<Result>(
  connection: InternetConnection,
  call: CancelableRequest<Result>,
  timeoutMs?: number,
): Promise<Result> {
  return new Promise((resolve, reject) => {
    const stopListening = connection.onConnectionChange(() => {
      if (connection.isOnline()) return
      reject(new TimeoutError('The app went offline'))
      call.cancel?.()
    })
    withTimeout(call, timeoutMs).then(resolve, reject).finally(stopListening)
  })
}
