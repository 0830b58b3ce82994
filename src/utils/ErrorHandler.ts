import type { ErrorDocument } from '@brenvo/api-client'

type ErrorEntry = NonNullable<ErrorDocument['errors']>[number]
type Handler = (error: ErrorEntry) => void

/** How a screen reacts when a service refuses. The first error decides; the others follow from it. */
export const ErrorHandler = {
  /** Hands the error to the handler of its status, else to the fallback, so that no failure ends in silence. */
  handleAPIErrors(
    body: ErrorDocument | undefined,
    handlers: Partial<Record<number, Handler>>,
    fallback?: (error?: ErrorEntry) => void,
  ) {
    const error = body?.errors?.[0]
    const handle = error && handlers[Number(error.status)]
    if (handle) handle(error)
    else fallback?.(error)
  },

  /** The field that an error is about: "/data/attributes/email" names "email". */
  extractErrorKeyFromSourcePointer: (pointer: string | undefined): string => pointer?.split('/').at(-1) ?? '',
}
