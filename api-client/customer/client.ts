import { completeConfig, createClientClass } from '../core/client'
import {
  AddressCustomerService,
  BusinessUnitCustomerService,
  CommentCustomerService,
  ContactCustomerService,
  CustomerBusinessUnitCustomerService,
  DeliverySettingsCustomerService,
  DocumentUploadCustomerService,
  DocumentUploadFileLinkCustomerService,
  MerchantCustomerBusinessUnitsCustomerService,
} from './businessUnits'
import {
  CustomerCustomerService,
  CustomerMerchantCustomerService,
  CustomerParentActivationCustomerService,
  CustomerParentCustomerService,
  CustomerParentInvitationsCustomerService,
  CustomerUserRoleCustomerService,
} from './customers'
import {
  CustomerInvitationCustomerService,
  CustomerInvitationsCustomerService,
  CustomerRegistrationCustomerService,
  CustomerTeamMemberInvitationsCustomerService,
  MerchantCustomerService,
  MerchantRegistrationCustomerService,
  MerchantResetPasswordCustomerService,
  MerchantTeamMemberInvitationsCustomerService,
  ResetPasswordCustomerService,
} from './merchants'
import {
  DeleteAccountReasonsCustomerService,
  FeedbackCustomerService,
  FeedbackReasonsCustomerService,
  NotificationCustomerService,
  PermissionCustomerService,
  RecipientsCustomerService,
  RoleCustomerService,
  ScopeCustomerService,
  SystemCustomerService,
  UserCustomerService,
} from './users'

const DEFAULT_BASE_URL = 'https://customer-service.invalid'

/** A copy of the default configuration. Clients don't read it, so changing it has no effect. */
export const OpenAPI = completeConfig(DEFAULT_BASE_URL)

export const CustomerServiceClient = createClientClass(DEFAULT_BASE_URL, {
  address: AddressCustomerService,
  businessUnit: BusinessUnitCustomerService,
  comment: CommentCustomerService,
  contact: ContactCustomerService,
  customer: CustomerCustomerService,
  customerBusinessUnit: CustomerBusinessUnitCustomerService,
  customerInvitation: CustomerInvitationCustomerService,
  customerInvitations: CustomerInvitationsCustomerService,
  customerMerchant: CustomerMerchantCustomerService,
  customerParent: CustomerParentCustomerService,
  customerParentActivation: CustomerParentActivationCustomerService,
  customerParentInvitations: CustomerParentInvitationsCustomerService,
  customerRegistration: CustomerRegistrationCustomerService,
  customerTeamMemberInvitations: CustomerTeamMemberInvitationsCustomerService,
  customerUserRole: CustomerUserRoleCustomerService,
  deleteAccountReasons: DeleteAccountReasonsCustomerService,
  deliverySettings: DeliverySettingsCustomerService,
  documentUpload: DocumentUploadCustomerService,
  documentUploadFileLink: DocumentUploadFileLinkCustomerService,
  feedback: FeedbackCustomerService,
  feedbackReasons: FeedbackReasonsCustomerService,
  merchant: MerchantCustomerService,
  merchantCustomerBusinessUnits: MerchantCustomerBusinessUnitsCustomerService,
  merchantRegistration: MerchantRegistrationCustomerService,
  merchantResetPassword: MerchantResetPasswordCustomerService,
  merchantTeamMemberInvitations: MerchantTeamMemberInvitationsCustomerService,
  notification: NotificationCustomerService,
  permission: PermissionCustomerService,
  recipients: RecipientsCustomerService,
  resetPassword: ResetPasswordCustomerService,
  role: RoleCustomerService,
  scope: ScopeCustomerService,
  system: SystemCustomerService,
  user: UserCustomerService,
})
