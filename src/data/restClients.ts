import { CustomerService, ProductService, PromotionService, ShopService } from '@brenvo/api-client'
import { fetchIdentityToken } from '../platform/identity'
import { customerServiceUrl, productServiceUrl, promotionsBaseUrl, shopServiceUrl } from '../services/config'
import { logError } from '../services/logging'
import { readIdToken } from '../services/tokenStorage'

/** Asked for every request. Without a token the request goes out bare, is refused, and the tokens are renewed. */
export async function getAuthToken(): Promise<string> {
  try {
    const token = (await readIdToken()) || (await fetchIdentityToken())
    if (token) return token
    throw new Error('Getting authentication token failed. No token found in memory, Keychain or Auth Session')
  } catch (error) {
    logError('Error happened in serviceClients.getAuthToken -> ', { error: String(error) })
    return ''
  }
}

const mediaType = 'application/vnd.api+json'
const HEADERS = { Accept: mediaType, 'Content-Type': mediaType }
const configFor = (BASE: string | undefined) => ({ BASE, TOKEN: getAuthToken, HEADERS })

export const customerService = new CustomerService.CustomerServiceClient(configFor(customerServiceUrl))
export const shopService = new ShopService.ShopServiceClient(configFor(shopServiceUrl))
export const productService = new ProductService.ProductServiceClient(configFor(productServiceUrl))
export const promotionService = new PromotionService.PromotionServiceClient(configFor(promotionsBaseUrl))
