export class CancelError extends Error {
  override readonly name = 'CancelError'
  readonly isCancelled = true
}

type OnCancel = ((handler: () => void) => void) & {
  readonly isResolved: boolean
  readonly isRejected: boolean
  readonly isCancelled: boolean
}

/** A pending result that its holder can call off. Whatever comes first decides how it ends. */
export class CancelablePromise<T> implements Promise<T> {
  readonly [Symbol.toStringTag] = 'CancelablePromise'
  readonly #promise: Promise<T>
  readonly #handlers: (() => void)[] = []
  #state: 'open' | 'resolved' | 'rejected' | 'cancelled' = 'open'
  #fail!: (reason: unknown) => void

  constructor(
    executor: (
      resolve: (value: T | PromiseLike<T>) => void,
      reject: (reason: unknown) => void,
      onCancel: OnCancel,
    ) => void,
  ) {
    const isIn = (state: string) => ({ get: () => this.#state === state })
    const onCancel = Object.defineProperties(
      (handler: () => void) => {
        if (this.#state === 'open') this.#handlers.push(handler)
      },
      { isResolved: isIn('resolved'), isRejected: isIn('rejected'), isCancelled: isIn('cancelled') },
    ) as OnCancel

    this.#promise = new Promise((resolve, reject) => {
      this.#fail = reject
      const settle =
        <V>(state: 'resolved' | 'rejected', end: (value: V) => void) =>
        (value: V) => {
          if (this.#state !== 'open') return
          this.#state = state
          end(value)
        }
      executor(settle('resolved', resolve), settle('rejected', reject), onCancel)
    })
  }

  get isCancelled() {
    return this.#state === 'cancelled'
  }

  cancel() {
    if (this.#state !== 'open') return
    this.#state = 'cancelled'
    try {
      for (const handler of this.#handlers) handler()
    } catch (error) {
      console.warn('Cancellation threw an error', error)
    }
    this.#fail(new CancelError('Request aborted'))
  }

  // biome-ignore lint/suspicious/noThenProperty: it is a promise
  then<Value = T, Failure = never>(
    onValue?: ((value: T) => Value | PromiseLike<Value>) | null,
    onFailure?: ((reason: unknown) => Failure | PromiseLike<Failure>) | null,
  ): Promise<Value | Failure> {
    return this.#promise.then(onValue, onFailure)
  }

  catch<Failure = never>(
    onFailure?: ((reason: unknown) => Failure | PromiseLike<Failure>) | null,
  ): Promise<T | Failure> {
    return this.#promise.catch(onFailure)
  }

  finally(onEnd?: (() => void) | null): Promise<T> {
    return this.#promise.finally(onEnd)
  }
}
