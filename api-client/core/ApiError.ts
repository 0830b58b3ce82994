import type { ErrorDocument, ServiceRequestOptions, ServiceResult } from './types'

/** A service answered, but not with a success. The message is the operation's own text for the status. */
export class ApiError extends Error {
  override readonly name = 'ApiError'
  readonly url: string
  readonly status: number
  readonly statusText: string
  readonly body: ErrorDocument | undefined
  readonly #request: ServiceRequestOptions

  constructor(request: ServiceRequestOptions, result: ServiceResult, message: string) {
    super(message)
    this.url = result.url
    this.status = result.status
    this.statusText = result.statusText
    this.body = result.body as ErrorDocument | undefined
    this.#request = request
  }

  /** May hold a password, so it is no field that a log would write out. */
  get request() {
    return this.#request
  }
}
