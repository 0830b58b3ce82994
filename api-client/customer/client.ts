import { clientClass, completeConfig } from '../core/client'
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

const ADDRESS = 'https://customer-service.invalid'

export const OpenAPI = completeConfig(ADDRESS)

export const CustomerServiceClient = clientClass(ADDRESS, {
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
