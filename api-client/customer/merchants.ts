import { createEndpointClassFactory } from '../core/endpoints'
import type { CustomerCalls } from './calls'

const createEndpointClass = createEndpointClassFactory<CustomerCalls>()

export const MerchantCustomerService = createEndpointClass({
  businessGetMerchant: [
    'GET /merchants/{merchantUuid}',
    ['merchantUuid', 'include'],
    { 400: 'Bad Request', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
  internalGetMerchantCustomerAndBusinessUnitIds: [
    'GET /internal/merchants/{merchantKey}/customer-and-business-unit-ids',
    ['merchantKey'],
    { 404: 'Not Found' },
  ],
  backofficeGetMerchant: [
    'GET /backoffice/merchants/{merchantUuid}',
    ['merchantUuid', 'include'],
    { 404: 'Not Found' },
  ],
  backofficeUpdateMerchant: [
    'PATCH /backoffice/merchants/{merchantUuid}',
    ['merchantUuid', 'body'],
    { 400: 'Bad Request', 403: 'Access Denied', 404: 'Not Found' },
  ],
  backofficeGetMerchantCustomerList: [
    'GET /backoffice/merchants/{merchantUuid}/customers',
    ['merchantUuid', 'page', 'sort', 'filter'],
    { 400: 'Not Authorized', 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
  backofficeGetMerchantCustomerParentList: [
    'GET /backoffice/merchants/{merchantUuid}/customers/{customerUuid}/customer-parents',
    ['merchantUuid', 'customerUuid', 'page'],
    {
      400: 'Bad request (malformed uuid)',
      401: 'Not Authorized',
      403: 'Access denied',
      404: 'Customer or merchant not found',
    },
  ],
  backofficeGetMerchantList: [
    'GET /backoffice/merchants',
    ['page', 'sort', 'filter'],
    { 400: 'Not Authorized', 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
  backofficeCreateMerchant: [
    'POST /backoffice/merchants',
    ['body'],
    { 400: 'Not Authorized', 401: 'Not Authorized', 409: 'Conflict', 422: 'Unprocessable Entity' },
  ],
  backofficePostGetMerchantListNotPaginated: [
    'POST /backoffice/merchants-not-paginated',
    ['body'],
    { 400: 'Not Authorized', 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
  backofficeGetMerchantParentCustomerList: [
    'GET /backoffice/merchants/{merchantUuid}/parent-customers',
    ['merchantUuid', 'page', 'sort'],
    { 403: 'Not Authorized', 404: 'Not Found' },
  ],
  backofficeUpdateMerchantTeamMember: [
    'PATCH /backoffice/merchants/{merchantUuid}/users/{userUuid}',
    ['merchantUuid', 'userUuid', 'body'],
    { 401: 'Not Authorized', 403: 'Access Denied', 404: 'Not Found', 422: 'Unprocessable Entity' },
  ],
  businessDeleteMerchantTeamMember: [
    'DELETE /merchants/{merchantUuid}/users/{userUuid}',
    ['merchantUuid', 'userUuid'],
    { 403: 'Not Authorized', 404: 'User or merchant not found' },
  ],
  businessDeleteNonApiMerchant: [
    'DELETE /merchants/{merchantUuid}/delete',
    ['merchantUuid'],
    { 403: 'Not Authorized', 404: 'Merchant not found', 422: 'Merchant is api merchant' },
  ],
  businessUpdateNonApiMerchant: [
    'PATCH /merchants/{merchantUuid}',
    ['merchantUuid', 'body'],
    { 403: 'Access denied', 404: 'Not Found', 422: 'Validation error' },
  ],
  businessCreateMerchantTeamMemberInvitation: [
    'POST /merchants/{merchantUuid}/team-member-invitations',
    ['merchantUuid', 'body'],
    { 403: 'Not Authorized', 409: 'User is already part of the team', 422: 'Unprocessable Entity' },
  ],
  internalGetMerchant: ['GET /internal/merchants/{merchantUuid}', ['merchantUuid'], { 404: 'Not Found' }],
  internalGetMerchantByKey: [
    'GET /internal/merchants/key/{merchantKey}',
    ['merchantKey'],
    { 404: 'Not Found' },
  ],
  internalGetMerchantByMerchantBusinessUnitUuid: [
    'GET /internal/merchant-by-merchant-business-unit/{merchantBusinessUnitUuid}',
    ['merchantBusinessUnitUuid'],
    { 400: 'Bad Request', 404: 'Not Found' },
  ],
  internalGetMerchantDeliveryDeadlineByDateAndType: [
    'GET /internal/merchant/{merchantUuid}/customer-business-unit/{customerBusinessUnitUuid}/delivery-date-deadline/{deliveryType}/{deliveryDate}',
    ['merchantUuid', 'customerBusinessUnitUuid', 'deliveryType', 'deliveryDate'],
    { 400: 'Bad Request', 404: 'Not Found' },
  ],
  internalGetMerchantUuidsByKey: [
    'GET /internal/merchant-uuids/{merchantKey}',
    ['merchantKey'],
    { 404: 'Not Found' },
  ],
  internalGetMerchants: ['POST /internal/merchants', ['body']],
  internalGetMerchantsCsvSettings: ['GET /internal/merchants/csv-settings', ['filter']],
  internalPatchMerchantsAdditionalAttributes: [
    'PATCH /internal/merchants/additional-attributes/{merchantUuid}',
    ['merchantUuid', 'body'],
    { 404: 'Not Found' },
  ],
  merchantCenterDeleteMerchant: [
    'DELETE /merchant-center/merchants/{merchantUuid}',
    ['merchantUuid'],
    { 403: 'Forbidden', 404: 'Not Found' },
  ],
  merchantCenterUpdateMerchant: [
    'PATCH /merchant-center/merchants/{merchantUuid}',
    ['merchantUuid', 'body'],
    { 403: 'Access denied', 404: 'Not Found' },
  ],
  merchantCenterGetUserMerchantList: ['GET /merchant-center/users/merchants', []],
})

export const CustomerInvitationCustomerService = createEndpointClass({
  businessCreateCustomerInvitation: [
    'POST /merchants/{merchantUuid}/customers/{customerUuid}/invitations',
    ['merchantUuid', 'customerUuid', 'body'],
    { 401: 'Not Authorized', 403: 'Access denied', 422: 'Unprocessable Entity' },
  ],
  businessCreateCustomerInvitationForAllCreatedCustomers: [
    'POST /merchants/{merchantUuid}/customers/invitations/invite-all-created-customers',
    ['merchantUuid', 'urlencodedForm'],
    { 401: 'Not Authorized', 403: 'Access denied' },
  ],
  businessCreateCustomersInvitations: [
    'POST /merchants/{merchantUuid}/customers/invitations',
    ['merchantUuid', 'body'],
    { 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
})

export const CustomerInvitationsCustomerService = createEndpointClass({
  businessAcceptMerchantCustomerInvitation: [
    'POST /merchants/customer-invitations/{customerInvitationUuid}/accept',
    ['customerInvitationUuid', 'body'],
    { 403: 'Not Authorized', 409: 'Customer is already connected to merchant', 422: 'Unprocessable Entity' },
  ],
  backofficeGetCustomerMerchantInvitations: [
    'GET /backoffice/customer-merchant/invitations',
    ['page', 'filter'],
    { 401: 'Not Authorized', 403: 'Access denied' },
  ],
})

export const CustomerTeamMemberInvitationsCustomerService = createEndpointClass({
  businessGetCustomerTeamMemberInvitationList: [
    'GET /customer-team-member-invitations/{customerUuid}',
    ['customerUuid', 'filter'],
    { 400: 'Bad Request', 403: 'Not Authorized', 404: 'Not Found' },
  ],
  acceptTeamMemberInvitation: [
    'POST /customer-team-member-invitations/accept/{token}',
    ['token'],
    { 401: 'Not Authorized', 404: 'Not Found' },
  ],
  businessCreateTeamMemberInvitation: [
    'POST /customer-team-member-invitations',
    ['body'],
    { 400: 'Bad Request', 403: 'Access denied', 409: 'Conflict', 422: 'Unprocessable Entity' },
  ],
  backofficeDeleteTeamMemberInvitation: [
    'DELETE /backoffice/customer-team-member-invitations/{invitationUuid}',
    ['invitationUuid'],
    {
      400: 'Bad Request',
      401: 'Not Authorized',
      403: 'Access denied',
      404: 'Not Found',
      422: 'Unprocessable Entity',
    },
  ],
  backofficeUpdateTeamMemberInvitation: [
    'PATCH /backoffice/customer-team-member-invitations/{invitationUuid}',
    ['invitationUuid', 'body'],
    { 403: 'Access denied', 404: 'Not Found', 422: 'Unprocessable Entity' },
  ],
  backofficeCreateTeamMemberInvitation: [
    'POST /backoffice/customer-team-member-invitations',
    ['body'],
    { 400: 'Bad Request', 403: 'Access denied', 409: 'Conflict', 422: 'Unprocessable Entity' },
  ],
  businessDeleteTeamMemberInvitation: [
    'DELETE /customer-team-member-invitations/{invitationUuid}',
    ['invitationUuid'],
    {
      400: 'Bad Request',
      401: 'Not Authorized',
      403: 'Access denied',
      404: 'Not Found',
      422: 'Unprocessable Entity',
    },
  ],
})

export const MerchantTeamMemberInvitationsCustomerService = createEndpointClass({
  acceptMerchantTeamMemberInvitation: [
    'POST /merchants/{merchantUuid}/users/{userUuid}/accept',
    ['merchantUuid', 'userUuid', 'body'],
    { 403: 'Access denied', 404: 'Not Found', 409: 'TeamMemberInvitation is already accepted' },
  ],
})

export const CustomerRegistrationCustomerService = createEndpointClass({
  businessGetCustomerRegistration: [
    'GET /customer-registrations/{customerRegistrationUserUuid}',
    ['customerRegistrationUserUuid'],
    { 404: 'Not Found' },
  ],
  businessPostCustomerRegistration: [
    'POST /customer-registrations',
    ['body'],
    { 400: 'Bad Request', 404: 'Not Found', 409: 'Conflict', 422: 'Unprocessable Entity' },
  ],
  businessPostCustomerRegistrationComplete: [
    'POST /customer-registrations/{customerRegistrationUserUuid}/complete',
    ['customerRegistrationUserUuid', 'body'],
    { 404: 'Not Found', 409: 'Conflict', 422: 'Unprocessable Entity' },
  ],
  businessValidateEmailToken: [
    'POST /customer-registrations/{customerRegistrationUserUuid}/verification',
    ['customerRegistrationUserUuid', 'body'],
    { 404: 'Not Found', 422: 'Unprocessable Entity' },
  ],
  businessResendVerification: [
    'POST /customer-registrations/{customerRegistrationUserUuid}/resend-verification',
    ['customerRegistrationUserUuid'],
    { 404: 'Not Found', 422: 'Unprocessable Entity' },
  ],
  internalConfirmCustomerRegistration: [
    'POST /internal/registration/confirm-customer-user/{userUuid}',
    ['userUuid', 'body'],
    { 404: 'Not Found', 409: 'Conflict', 422: 'Unprocessable Entity' },
  ],
})

export const MerchantRegistrationCustomerService = createEndpointClass({
  businessGetMerchantRegistration: [
    'GET /merchant-center/registrations/{merchantRegistrationUuid}',
    ['merchantRegistrationUuid'],
    { 404: 'Not Found' },
  ],
  businessPostMerchantRegistration: [
    'POST /merchant-center/registrations',
    ['body'],
    { 409: 'Conflict', 422: 'Unprocessable Entity' },
  ],
  businessPostMerchantRegistrationConfirmation: [
    'POST /merchant-center/registrations/{merchantRegistrationUuid}/confirm',
    ['merchantRegistrationUuid', 'body'],
    { 404: 'Not Found', 409: 'Conflict', 422: 'Unprocessable Entity' },
  ],
  businessResendMerchantRegistrationVerification: [
    'POST /merchant-center/registrations/{merchantRegistrationUuid}/resend',
    ['merchantRegistrationUuid'],
    { 404: 'Not Found' },
  ],
  internalConfirmMerchantRegistration: [
    'POST /internal/registration/confirm-merchant-user/{userUuid}',
    ['userUuid', 'body'],
    { 404: 'Not Found', 409: 'Conflict', 422: 'Unprocessable Entity' },
  ],
  merchantCenterPostMerchant: [
    'POST /merchant-center/merchants',
    ['body'],
    { 409: 'Conflict', 422: 'Unprocessable Entity' },
  ],
})

export const ResetPasswordCustomerService = createEndpointClass({
  businessPostCompleteResetPassword: [
    'POST /reset-password/{userUuid}/complete',
    ['userUuid', 'body'],
    { 422: 'Unprocessable Entity' },
  ],
  businessConfirmResetPassword: [
    'POST /reset-password/{userUuid}/confirm-reset-password',
    ['userUuid', 'body'],
    { 404: 'Not Found', 422: 'Unprocessable Entity' },
  ],
  businessResetPassword: ['POST /reset-password', ['body'], { 422: 'Unprocessable Entity' }],
})

export const MerchantResetPasswordCustomerService = createEndpointClass({
  businessPostCompleteMerchantResetPassword: [
    'POST /merchant-center/reset-password/{userUuid}',
    ['userUuid', 'body'],
    { 409: 'Conflict' },
  ],
  businessPostMerchantResetPassword: ['POST /merchant-center/reset-password', ['body'], { 409: 'Conflict' }],
})
