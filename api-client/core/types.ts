import type { CancelablePromise } from './CancelablePromise'

export type QueryValue = string | number | boolean | undefined | readonly QueryValue[] | QueryRecord
export type QueryRecord = { readonly [name: string]: QueryValue }

/** One call, as an operation describes it. */
export type ServiceRequestOptions = {
  readonly method: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'
  /** Path below the service's address; `{name}` stands for a value of `path`. */
  readonly url: string
  readonly path?: Readonly<Record<string, unknown>>
  readonly query?: QueryRecord
  readonly formData?: Readonly<Record<string, unknown>>
  readonly body?: unknown
  /** Of `body`; a form has its own. */
  readonly mediaType?: string
  /** Headers of this call only. One without a value takes the client's away. */
  readonly headers?: Readonly<Record<string, unknown>>
  /** A header of the response that is handed back in place of the body. */
  readonly responseHeader?: string
  /** Error texts by HTTP status. */
  readonly errors?: Readonly<Record<number, string>>
}

/** A plain value, or a function that is asked anew for every call. */
export type Setting<T> = T | ((options: ServiceRequestOptions) => T | Promise<T>)

export type ServiceClientConfig = {
  /** Address that every path is appended to, without a slash at its end. */
  BASE: string
  VERSION: string
  WITH_CREDENTIALS: boolean
  CREDENTIALS: 'include' | 'omit' | 'same-origin'
  TOKEN?: Setting<string | undefined>
  USERNAME?: Setting<string | undefined>
  PASSWORD?: Setting<string | undefined>
  HEADERS?: Setting<Readonly<Record<string, unknown>> | undefined>
  ENCODE_PATH?: (value: string) => string
}

export type ServiceResult = {
  readonly url: string
  readonly ok: boolean
  readonly status: number
  readonly statusText: string
  readonly body: unknown
}

/** What the services send with a failure. */
export type ErrorDocument = {
  errors?: {
    status?: string
    code?: string
    title?: string
    detail?: string
    source?: { pointer?: string }
    meta?: Record<string, unknown>
  }[]
}

/** Runs the calls of a client. */
export type HttpRequest = { request(options: ServiceRequestOptions): CancelablePromise<unknown> }

export type Page = { readonly limit: number; readonly offset: number }

/** A JSON:API document as the app sends it. */
export type ApiBody<Type extends string = string, Attributes = unknown> = {
  readonly data: { readonly type: Type; readonly attributes: Attributes }
}
/** One record of an answer. */
export type Resource<Attributes, Type extends string = string> = {
  id: string
  type: Type
  attributes: Attributes
}
/** A JSON:API document as the services send it; `Data` is one record or a list of them. */
export type ApiDocument<Data, Included = never, Meta = unknown> = {
  data: Data
  included?: Included[]
  meta?: Meta
}
export type PageMeta = { offset: number; limit: number; total: number }
