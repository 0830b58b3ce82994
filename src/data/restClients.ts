import { CustomerService } from '@brenvo/api-client'
import { customerServiceUrl } from '../services/config'
import { getItemFromKeychain, KeyChainService, tokenInMemory } from '../services/tokenStorage'

const type = 'application/vnd.api+json'
const HEADERS = { Accept: type, 'Content-Type': type }

/** The identity token for a request; without one the service answers 401, and the tokens are renewed. */
export async function getAuthToken(): Promise<string> {
  const token = tokenInMemory(KeyChainService.IdToken)
  if (token) return token
  const entry = await getItemFromKeychain(KeyChainService.IdToken)
  return entry ? entry.password : ''
}

export const customerService = new CustomerService.CustomerServiceClient({
  BASE: customerServiceUrl,
  TOKEN: getAuthToken,
  HEADERS,
})
