import { type Connection, CustomerService } from '@brenvo/api-client'
import { deliveryDatesMerchantKey } from '../../services/config'

const { CustomerStatus, MerchantConnectionStatus, MerchantType } = CustomerService

export const isActiveConnection = ({ customerConnectionStatus }: Connection) =>
  customerConnectionStatus === MerchantConnectionStatus.ACTIVE

export const isMerchantDeactivated = (status: string | undefined) =>
  status === MerchantConnectionStatus.DEACTIVATED

/** The merchant doesn't know the business as a customer yet. */
export const isPendingConnection = (customerStatus: string | undefined, businessUnitCount: number) =>
  customerStatus === CustomerStatus.NO_CUSTOMER && businessUnitCount === 0

/** Whether the merchant's own system takes part: he has products, prices and a chat. */
export const isMerchantApi = (merchantType: string | undefined = MerchantType.NONE) =>
  merchantType !== MerchantType.NONE

/** Whether the person keeps this merchant's products himself. */
export const isMerchantEditable = (merchantType: string | undefined) => merchantType === MerchantType.NONE

/** The partner for whom every price, cart and order depends on a day of delivery. */
export const isMerchantWithDeliveryDates = (merchantKey: string | undefined) =>
  merchantKey !== undefined && merchantKey === deliveryDatesMerchantKey
