import type { ErrorDocument } from '@brenvo/api-client'
import { ErrorHandler } from '../../../utils/ErrorHandler'

export const UNUSABLE = 'chooseCustomerScreen.cannotUseInvitationError'
const GENERIC = 'chooseCustomerScreen.genericError'

export type Refusal = typeof UNUSABLE | typeof GENERIC

/** The id comes from a link, which anybody can write, and becomes part of a path. */
export const isInvitationId = (id: string | undefined): id is string => /^[a-z\d-]+$/i.test(id ?? '')

/** Says why the service didn't let a business accept an invitation. */
export function tellRefusal(body: ErrorDocument | undefined, tell: (text: Refusal) => void) {
  ErrorHandler.handleAPIErrors(
    body,
    {
      404: ({ detail }) => {
        if (detail?.startsWith('Customer with uuid')) tell(GENERIC)
        if (detail?.startsWith('CustomerInvitation with uuid')) tell(UNUSABLE)
      },
      409: () => tell(UNUSABLE),
      422: () => tell(UNUSABLE),
    },
    () => tell(GENERIC),
  )
}
