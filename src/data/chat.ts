import { createChatService } from '../platform/chatService'
import { chatUrl } from '../services/config'
import { inTime } from '../services/inTime'
import { logError } from '../services/logging'
import { currentSession } from '../services/session'
import { refreshSessionTokens } from '../services/signIn'
import { statusOf } from './queryClient'
import { customerService } from './restClients'

const MOST_REFRESHES = 3

/** A new token for the chat. When that is refused, the person's own tokens are renewed and it is asked for again. */
async function refreshToken(): Promise<string> {
  const session = currentSession()
  for (let refreshes = 0; ; refreshes++) {
    try {
      return await inTime(customerService.user.getChatToken())
    } catch (error) {
      if (session.ended) throw error
      const obstacle =
        whyToGiveUp(error, refreshes) ?? ((await refreshSessionTokens()) ? '' : 'refreshSessionTokens failed')
      if (!obstacle) continue
      logError(`Error in ChatClient.refreshToken -> ${obstacle}`)
      throw error
    }
  }
}

function whyToGiveUp(error: unknown, refreshes: number) {
  if (refreshes >= MOST_REFRESHES) return 'token refresh retries limit reached'
  const status = statusOf(error)
  if (status === 401) return undefined
  const kind = status ? 'error status is not 401' : 'error type is not recognised'
  return `${kind}. The error: ${JSON.stringify(error)}`
}

export const chatService = createChatService(chatUrl, refreshToken)

/** The customer service makes a unit's channel when it is first asked for it. */
export const prepareChannel = (unit: string) =>
  inTime(customerService.customerBusinessUnit.getCustomerBusinessUnitChat(unit))
