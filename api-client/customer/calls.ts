import type { ApiBody, ApiDocument, PageMeta, Resource } from '../core/types'
import type {
  Address,
  Business,
  Connection,
  MerchantContact,
  MerchantDetails,
  Offer,
  Profile,
  TeamInvitation,
  TeamMember,
  Unit,
  UserNotification,
} from './records'

/** Where a business is; written out field by field, as the service wants it. */
type Place = { street: string; houseNumber: string; zip: string; city: string }
type One<Attributes, Included = never> = ApiDocument<Resource<Attributes>, Included>
type Many<Attributes, Meta = unknown> = ApiDocument<Resource<Attributes>[], never, Meta>

/** Bodies and answers of the calls that the app makes. */
export type CustomerCalls = {
  businessGetCustomerList: { answer: Many<Partial<Business>, PageMeta> }
  businessGetCustomerListWithMerchantConnections: { answer: Many<Business> }
  businessGetCustomerMerchantConnectionsList: {
    answer: Many<Pick<Connection, 'merchantUuid' | 'customerBusinessUnits'>>
  }
  businessGetCustomer: { answer: One<Partial<Business>> }
  businessGetCustomerParent: { answer: One<Partial<Business>> }
  businessGetMerchantsListToConnect: {
    filter: { name?: string }
    answer: Many<{ name: string; address: Address; logo: string }, PageMeta>
  }
  businessCreateCustomerAsOwner: {
    body: ApiBody<
      'customers',
      Place & { name: string; country: string; mobilePhone: string; customerInvitationUuid?: string }
    >
    answer: One<unknown>
  }
  businessPatchCustomer: {
    body: ApiBody<
      'customers',
      Omit<Place, 'houseNumber'> & { name: string; phoneNumber: string; houseNumber?: string }
    >
  }
  businessCreateCustomerBusinessUnit: {
    body: ApiBody<'customer-business-units', { name: string; address: Address }>
    answer: One<unknown>
  }
  businessCustomerLinkMerchant: {
    body: ApiBody<'customer-parents', { merchantCustomerIds: string[]; forceNotify: boolean }>
  }
  businessCreateNewConnectedMerchantNonApi: {
    body: ApiBody<
      'customer-with-merchants',
      Place & { name: string; email: string; merchantCustomerId: string; mobilePhone: string }
    >
    answer: One<{ parentCustomerUuid: string; merchantUuid: string }>
  }
  businessRequestCustomerCreation: {
    body: ApiBody<'request-customer-creation', Place & { merchantUuid: string }>
  }
  businessCreateCustomerTracking: {
    body: ApiBody<'customers', { tracking: { source?: string; medium?: string; campaign?: string } }>
  }
  businessGetCustomerTeamMembersList: { answer: Many<TeamMember> }

  businessGetBusinessUnit: { answer: One<Pick<Unit, 'name' | 'name2' | 'address'>> }
  businessPatchCustomerBusinessUnits: {
    body: ApiBody<'customer-business-units', { name: string; address: Address }>
  }
  businessGetDeliverySettings: { answer: One<{ deliveryDates: Offer[] }> }

  businessGetMerchant: {
    answer: One<MerchantDetails, Resource<Address, 'addresses'> | Resource<MerchantContact, 'contacts'>>
  }
  businessAcceptMerchantCustomerInvitation: {
    body: ApiBody<'customer-invitations', { parentCustomerUuid: string }>
    answer: One<unknown>
  }
  businessGetCustomerTeamMemberInvitationList: { answer: Many<TeamInvitation> }
  businessCreateTeamMemberInvitation: {
    body: ApiBody<'team-member-invitations', { email: string; customerUuid: string }>
  }
  acceptTeamMemberInvitation: { answer: One<unknown> }

  /** The answer is the token itself. */
  getChatToken: { answer: string }
  businessGetUserProfileInfo: { answer: One<Profile> }
  businessPatchUserProfileInfo: {
    body: ApiBody<
      'user-profile-info',
      Partial<Pick<Profile, 'firstName' | 'lastName' | 'mobilePhone' | 'language'>>
    >
    answer: One<Profile>
  }
  businessSetUserProfileEmail: {
    body: ApiBody<'user-profile-info-email', { newEmail: string; oldEmail: string; password: string }>
    answer: One<{ email: string }>
  }
  businessSetUserProfilePassword: {
    body: ApiBody<'user-profile-info-password', { currentPassword: string; newPassword: string }>
  }
  businessPostRequestUserProfileDeletion: {
    body: ApiBody<'users', { feedbackMessage: string; reasonId: number }>
  }
  businessPostUserSources: { body: ApiBody<'users', { sources: string[] }> }
  businessAcceptQovTerms: { body: ApiBody<'accept-qov-terms', { qoVTermsAndConditionsAccepted: true }> }
  businessAcceptZytTerms: { body: ApiBody<'accept-zyt-terms', { zytTermsAndConditionsAccepted: true }> }
  businessGetUserNotificationList: { answer: Many<UserNotification> }
  businessCreateFeedback: {
    body: ApiBody<'feedbacks', { customerId: string; reasonId: number; feedback: string }>
  }
  businessGetFeedbackReasonsList: { answer: Many<unknown> }
  businessGetDeleteAccountReasonList: { answer: Many<{ label: string }> }
}
