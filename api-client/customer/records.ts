import type {
  CustomerStatus,
  CustomerUserRole,
  MerchantConnectionStatus,
  ServiceTimeDay,
  TeamMemberInvitationStatus,
  UserLanguage,
} from './constants'

export type Address = {
  name?: string
  name1?: string
  street: string
  houseNumber: string
  zip: string
  city: string
  country?: string
}
/** Times like "08:00". */
export type Hours = { dayFrom: ServiceTimeDay; dayTo: ServiceTimeDay; timeFrom: string; timeTo: string }
/** A day to choose, and until when to order for it. */
export type Offer = { date: string; deadline: string }

export type Business = {
  name: string
  address: Address
  contact: { mobilePhone: string }
  orderReminderEnabled: boolean
  merchantConnections: Connection[]
}

export type ShopSetting =
  | 'pricesEnabled'
  | 'chatEnabled'
  | 'deliveryDaysEnabled'
  | 'deliveryDayChooserEnabled'
  | 'pickupEnabled'
  | 'sameDayPickupEnabled'
  | 'paymentEnabled'
  | 'creditBalanceEnabled'
  | 'requestCustomerCreationEnabled'

/** What ties a business to one merchant. */
export type Connection = {
  merchantConnectionId: string
  merchantUuid: string
  /** The business as the merchant knows it. */
  customerUuid: string
  /** The customer number that the merchant gave the business. */
  merchantCustomerId: string
  customerConnectionStatus: MerchantConnectionStatus
  customerStatus: CustomerStatus
  shopSettings: Record<ShopSetting, boolean>
  merchant: Merchant
  customerBusinessUnits: Unit[]
}

export type Merchant = {
  name: string
  key: string
  /** "none": without integration; any other text: with one. */
  merchantType: string
  merchantBusinessUnitUuid: string
  logo: string
  serviceTimes: Hours[]
  pickupServiceTimes: Hours[]
  pickupDates: Offer[]
}

/** A merchant read on its own; address and contact are included in the document. */
export type MerchantDetails = {
  name: string
  key: string
  isZYT: boolean
  isQoV: boolean
  features: { requestCustomerCreationEnabled: boolean }
}
export type MerchantContact = { email: string; mobilePhone: string }

/** One delivery address of a business at a merchant. */
export type Unit = {
  customerBusinessUnitUuid: string
  businessUnitId: string
  active: boolean
  name: string
  name2?: string
  address: Address
  documentProcessing: boolean
}

export type Profile = {
  email: string
  firstName: string
  lastName: string
  mobilePhone: string
  language: UserLanguage
  zytTermsAndConditionsAccepted: boolean
  qoVTermsAndConditionsAccepted: boolean
}

export type TeamMember = { email: string; firstName: string; lastName: string; roles: CustomerUserRole[] }
export type TeamInvitation = { invitationUuid: string; email: string; status: TeamMemberInvitationStatus }
export type UserNotification = { notificationType: string; blocked: boolean }
