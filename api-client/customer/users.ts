import { createEndpointClassFactory } from '../core/endpoints'
import type { CustomerCalls } from './calls'

const createEndpointClass = createEndpointClassFactory<CustomerCalls>()

export const UserCustomerService = createEndpointClass({
  getChatToken: ['GET /chat-token', [], { 401: 'Not Authorized' }],
  businessAcceptQovTerms: [
    'POST /users/accept-qov-terms',
    ['body'],
    { 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
  businessAcceptZytTerms: [
    'POST /users/accept-zyt-terms',
    ['body'],
    { 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
  businessGetUserProfileInfo: ['GET /user-profile-info', [], { 401: 'Not Authorized', 404: 'Not Found' }],
  businessPatchUserProfileInfo: [
    'PATCH /user-profile-info',
    ['body'],
    { 401: 'Not Authorized', 404: 'Not Found', 422: 'Unprocessable Entity' },
  ],
  businessPostRequestUserProfileDeletion: [
    'POST /user-profile/request-deletion',
    ['body'],
    { 401: 'Not Authorized', 404: 'Not Found', 422: 'Unprocessable Entity' },
  ],
  businessPostUserSources: [
    'POST /users/{userUuid}/sources',
    ['userUuid', 'body'],
    { 404: 'Not Found', 422: 'Unprocessable Entity' },
  ],
  businessSetUserProfileEmail: [
    'POST /user-profile-info/email',
    ['body'],
    { 401: 'Not Authorized', 409: 'Email already taken', 422: 'Email invalid' },
  ],
  businessSetUserProfilePassword: [
    'POST /user-profile-info/password',
    ['body'],
    { 401: 'Not Authorized', 409: 'Conflict', 422: 'Validation error' },
  ],
  internalGetCustomerBusinessUnits: [
    'GET /internal/customers/{customerUuid}/customer-business-units',
    ['customerUuid', 'filter'],
    { 404: 'Not Found' },
  ],
  internalGetCustomersUuidByMerchantInfo: [
    'GET /internal/customer-merchants/{merchantKey}',
    ['merchantKey', 'filter'],
    { 404: 'Not Found' },
  ],
  backofficeGetUserList: [
    'GET /backoffice/merchants/{merchantUuid}/users',
    ['merchantUuid'],
    { 403: 'Access denied', 404: 'Not Found' },
  ],
  merchantCenterGetUserList: [
    'GET /merchant-center/merchants/{merchantUuid}/users',
    ['merchantUuid'],
    { 403: 'Access denied', 404: 'Not Found' },
  ],
  backofficeUserClearResetPasswordAttempts: [
    'POST /backoffice/users/clear-reset-password-attempts',
    ['body'],
    {
      400: 'Bad Request',
      401: 'Not Authorized',
      403: 'Access denied',
      404: 'Not Found',
      422: 'Unprocessable Entity',
    },
  ],
  backofficeGetUserList1: [
    'GET /backoffice/users',
    ['page', 'sort', 'filter', 'fields'],
    { 400: 'Bad Request', 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
  backofficeCreateUser: [
    'POST /backoffice/users',
    ['body'],
    { 400: 'Not Authorized', 401: 'Not Authorized', 409: 'Conflict', 422: 'Unprocessable Entity' },
  ],
  backofficeUpdateUser: [
    'PATCH /backoffice/users/{userUuid}',
    ['userUuid', 'body'],
    { 400: 'Not Authorized', 401: 'Not Authorized', 409: 'Conflict', 422: 'Unprocessable Entity' },
  ],
  businessDeleteUserDevice: [
    'DELETE /users/{userUuid}/devices/{deviceToken}',
    ['userUuid', 'deviceToken'],
    { 400: 'Bad Request', 401: 'Not Authorized', 404: 'Not Found', 409: 'Conflict' },
  ],
  businessDeleteUserProfileInfo: ['DELETE /user-profile-info', [], { 401: 'Not Authorized' }],
  businessCreateUserDevice: [
    'POST /users/{userUuid}/devices',
    ['userUuid', 'body'],
    { 400: 'Bad Request', 401: 'Not Authorized', 404: 'Not Found', 409: 'Conflict' },
  ],
  internalGetUserInfo: ['GET /internal/user-infos/{userUuid}', ['userUuid'], { 404: 'Not Found' }],
  internalGetUserProfileInfo: [
    'GET /internal/user-profile-info/{userUuid}',
    ['userUuid'],
    { 401: 'Not Authorized', 404: 'Not Found' },
  ],
  internalGetUserProfileInfoByEmail: [
    'POST /internal/user-profile-info/email',
    ['body'],
    { 401: 'Not Authorized', 404: 'Not Found' },
  ],
  internalPostGetUserNames: ['POST /internal/user-full-names', ['body'], { 422: 'Unprocessable Entity' }],
})

export const NotificationCustomerService = createEndpointClass({
  businessDeleteBlockedUserNotification: [
    'DELETE /users/{userUuid}/blocked-notifications/{notificationUuid}',
    ['userUuid', 'notificationUuid'],
    { 400: 'Invalid parameter', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
  businessPostBlockedUserNotification: [
    'POST /users/{userUuid}/blocked-notifications/{notificationUuid}',
    ['userUuid', 'notificationUuid'],
    { 400: 'Invalid parameter', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
  businessGetUserNotificationList: [
    'GET /users/{userUuid}/notifications',
    ['userUuid'],
    { 400: 'Invalid parameter', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
  backofficeDeleteBlockedUserNotification: [
    'DELETE /backoffice/users/{userUuid}/blocked-notifications/{notificationUuid}',
    ['userUuid', 'notificationUuid'],
    { 400: 'Invalid parameter', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
  backofficePostBlockedUserNotification: [
    'POST /backoffice/users/{userUuid}/blocked-notifications/{notificationUuid}',
    ['userUuid', 'notificationUuid'],
    { 400: 'Invalid parameter', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
})

export const FeedbackCustomerService = createEndpointClass({
  businessCreateFeedback: [
    'POST /feedback',
    ['body'],
    { 400: 'Bad Request', 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
})

export const FeedbackReasonsCustomerService = createEndpointClass({
  businessGetFeedbackReasonsList: [
    'GET /feedback-reasons',
    [],
    { 400: 'Bad Request', 401: 'Not Authorized' },
  ],
})

export const DeleteAccountReasonsCustomerService = createEndpointClass({
  businessGetDeleteAccountReasonList: [
    'GET /delete-account-reasons',
    [],
    { 400: 'Bad Request', 401: 'Not Authorized' },
  ],
})

export const RecipientsCustomerService = createEndpointClass({
  backofficeGetRecipientsBatch: [
    'POST /backoffice/recipients/batch-recipients',
    ['body'],
    { 400: 'Bad Request', 401: 'Not Authorized' },
  ],
  internalGetContactRecipient: [
    'GET /internal/recipients/contact/{contactUuid}',
    ['contactUuid'],
    { 404: 'Not Found' },
  ],
  internalGetCustomerBusinessUnitRecipients: [
    'GET /internal/recipients/customer-business-unit/{customerBusinessUnitUuid}',
    ['customerBusinessUnitUuid'],
    { 404: 'Not Found' },
  ],
  internalGetCustomerRecipients: [
    'GET /internal/recipients/customer/{customerUuid}',
    ['customerUuid'],
    { 404: 'Not Found' },
  ],
  internalGetMerchantRecipients: [
    'GET /internal/recipients/merchant/{merchantUuid}',
    ['merchantUuid'],
    { 404: 'Not Found' },
  ],
  internalGetUserRecipient: ['GET /internal/recipients/user/{userUuid}', ['userUuid'], { 404: 'Not Found' }],
})

export const PermissionCustomerService = createEndpointClass({
  backofficeGetPermissionList: [
    'GET /backoffice/permissions',
    ['page', 'sort', 'filter'],
    { 400: 'Bad Request', 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
  backofficeCreatePermission: [
    'POST /backoffice/permissions',
    ['body'],
    { 400: 'Not Authorized', 401: 'Not Authorized', 409: 'Conflict', 422: 'Unprocessable Entity' },
  ],
})

export const RoleCustomerService = createEndpointClass({
  backofficeGetRoleList: [
    'GET /backoffice/roles',
    ['page', 'sort', 'filter', 'fields'],
    { 400: 'Bad Request', 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
  backofficeCreateRole: [
    'POST /backoffice/roles',
    ['body'],
    { 400: 'Bad Request', 401: 'Not Authorized', 409: 'Conflict', 422: 'Unprocessable Entity' },
  ],
})

export const ScopeCustomerService = createEndpointClass({
  getScopeList: [
    'GET /backoffice/scopes',
    ['page', 'sort', 'filter'],
    { 400: 'Bad Request', 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
  createScope: [
    'POST /backoffice/scopes',
    ['body'],
    { 400: 'Bad Request', 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
})

export const SystemCustomerService = createEndpointClass({
  health: ['GET /health', []],
  ping: ['GET /ping', [], { 503: 'Service Unavailable' }],
})
