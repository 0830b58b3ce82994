import type { OtherArguments, PathArguments } from './arguments'
import type { CancelablePromise } from './CancelablePromise'
import type { HttpRequest, ServiceRequestOptions } from './types'

/**
 * One operation of a service: verb and path, the arguments in the order in which callers give them, and the
 * operation's own error texts. An argument's name tells where it goes: into the placeholder of that name, the
 * body, a form, a header, else the query, whose keys may have an order of their own.
 */
export type Operation = readonly [
  request: `${ServiceRequestOptions['method']} /${string}`,
  args: readonly (keyof PathArguments | keyof OtherArguments<unknown>)[],
  errors?: Readonly<Record<number, string>>,
  queryOrder?: readonly (keyof OtherArguments<unknown>)[],
]
type Operations = Readonly<Record<string, Operation>>

type ArgumentsOf<Request, Names, Call> = Names extends readonly [infer Name extends string, ...infer Others]
  ? [
      ...(Request extends `${string}{${Name}}${string}`
        ? PathArguments[Name & keyof PathArguments]
        : OtherArguments<Call>[Name & keyof OtherArguments<Call>]),
      ...ArgumentsOf<Request, Others, Call>,
    ]
  : []

type CallOf<Calls, Name> = Name extends keyof Calls ? Calls[Name] : unknown
type AnswerOf<Call> = Call extends { answer: infer Answer } ? Answer : unknown

type Endpoints<Table extends Operations, Calls> = {
  readonly [Name in keyof Table]: (
    ...args: ArgumentsOf<Table[Name][0], Table[Name][1], CallOf<Calls, Name>>
  ) => CancelablePromise<AnswerOf<CallOf<Calls, Name>>>
}

const MEDIA_TYPES = {
  body: 'application/vnd.api+json',
  json: 'application/json',
  formData: 'multipart/form-data',
  urlencodedForm: 'application/x-www-form-urlencoded',
}

/**
 * Makes the endpoint classes of one service. `Calls` tells by an operation's name what is known of its body,
 * filter and answer.
 */
export function endpointsOf<Calls>() {
  return <const Table extends Operations>(operations: Table) => {
    class ServiceEndpoints {
      static readonly operations = operations
      readonly httpRequest: HttpRequest
      constructor(httpRequest: HttpRequest) {
        this.httpRequest = httpRequest
        for (const [name, operation] of Object.entries(operations)) {
          Object.assign(this, {
            [name]: (...values: unknown[]) => httpRequest.request(describeCall(operation, values)),
          })
        }
      }
    }
    return ServiceEndpoints as unknown as {
      new (httpRequest: HttpRequest): { readonly httpRequest: HttpRequest } & Endpoints<Table, Calls>
      readonly operations: Table
    }
  }
}

function describeCall(
  [request, args, errors, queryOrder = []]: Operation,
  values: readonly unknown[],
): ServiceRequestOptions {
  const [method, url] = request.split(' ') as [ServiceRequestOptions['method'], string]
  const call: Record<string, unknown> = {}
  const put = (field: string, name: string, value?: unknown) => {
    call[field] = { ...(call[field] as object), [name]: value }
  }
  for (const name of queryOrder) put('query', name)
  args.forEach((name, index) => {
    const value = values[index]
    if (url.includes(`{${name}}`)) put('path', name, value)
    else if (name === 'body' || name === 'json')
      Object.assign(call, { body: value, mediaType: MEDIA_TYPES[name] })
    else if (name === 'formData' || name === 'urlencodedForm') {
      Object.assign(call, { formData: value, mediaType: MEDIA_TYPES[name] })
    } else put(name === 'Accept' ? 'headers' : 'query', name, value)
  })
  return { ...call, method, url, errors }
}
