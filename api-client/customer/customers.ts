import { createEndpointClassFactory } from '../core/endpoints'
import type { CustomerCalls } from './calls'

const createEndpointClass = createEndpointClassFactory<CustomerCalls>()

export const CustomerCustomerService = createEndpointClass({
  businessDeleteCustomerTeamMember: [
    'DELETE /customers/{parentCustomerUuid}/users/{userUuid}',
    ['parentCustomerUuid', 'userUuid'],
    {
      400: 'Invalid user or customer uuid',
      403: 'Not Authorized',
      404: 'User or customer not found',
      422: 'Customer is not a parent customer',
    },
  ],
  businessGetCustomer: [
    'GET /customers/{customerUuid}',
    ['customerUuid'],
    { 400: 'Invalid parameter', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
  businessPatchCustomer: [
    'PATCH /customers/{customerUuid}',
    ['customerUuid', 'body'],
    { 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
  businessGetCustomerList: [
    'GET /customers',
    ['page'],
    { 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
  businessCreateCustomerAsOwner: [
    'POST /customers',
    ['body'],
    { 400: 'Bad request', 401: 'Not Authorized', 409: 'Conflict', 422: 'Unprocessable Entity' },
  ],
  businessGetCustomerListWithMerchantConnections: [
    'GET /customers/merchant-connections',
    [],
    { 401: 'Not Authorized' },
  ],
  businessGetCustomerMerchantConnectionsList: [
    'GET /customers/{parentCustomerUuid}/merchant-connections',
    ['parentCustomerUuid'],
    { 400: 'Bad Request', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
  businessGetCustomerTeamMembersList: [
    'GET /customers/{customerUuid}/users',
    ['customerUuid'],
    { 400: 'Bad Request', 403: 'Access denied', 404: 'Not Found' },
  ],
  businessGetMerchantsListToConnect: [
    'GET /customers/{parentCustomerUuid}/merchants',
    ['parentCustomerUuid', 'page', 'sort', 'filter'],
    { 400: 'Bad Request', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
  businessCreateCustomerBusinessUnit: [
    'POST /customers/{customerUuid}/customer-business-units',
    ['customerUuid', 'body'],
    { 400: 'Not Authorized', 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
  businessCustomerLinkMerchant: [
    'POST /customers/{parentCustomerUuid}/merchants/{merchantUuid}/link',
    ['parentCustomerUuid', 'merchantUuid', 'body'],
    {
      400: 'Bad Request',
      401: 'Not Authorized',
      403: 'Forbidden',
      404: 'Not Found',
      409: 'Conflict',
      422: 'Unprocessable Entity',
    },
  ],
  businessCreateNewConnectedMerchantNonApi: [
    'POST /customers/{customerUuid}/merchants',
    ['customerUuid', 'body'],
    {
      400: 'Bad Request',
      401: 'Not Authorized',
      403: 'Access denied',
      404: 'Not Found',
      409: 'Conflict',
      422: 'Unprocessable Entity',
    },
  ],
  businessCreateCustomerTracking: [
    'POST /customers/{parentCustomerUuid}/tracking',
    ['parentCustomerUuid', 'body'],
    {
      400: 'Bad request',
      401: 'Not Authorized',
      403: 'Access denied',
      404: 'Not Found',
      422: 'Unprocessable Entity',
    },
  ],
  businessRequestCustomerCreation: [
    'POST /customers/{parentCustomerUuid}/request-customer-creation',
    ['parentCustomerUuid', 'body'],
    { 401: 'Not Authorized', 403: 'Access denied', 422: 'Unprocessable Entity' },
  ],
  backofficeCustomerLinkMerchant: [
    'POST /backoffice/customers/{parentCustomerUuid}/merchants/{merchantUuid}/link',
    ['parentCustomerUuid', 'merchantUuid', 'body'],
    { 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found', 409: 'Conflict' },
  ],
  backofficeDeleteChildCustomer: [
    'DELETE /backoffice/child-customers/{customerNumber}/merchant/{merchantKey}',
    ['customerNumber', 'merchantKey'],
    {
      400: 'Invalid user or customer uuid',
      403: 'Not Authorized',
      404: 'Customer merchant relation not found',
    },
  ],
  backofficeDeleteCustomerTeamMember: [
    'DELETE /backoffice/customers/{parentCustomerUuid}/users/{userUuid}',
    ['parentCustomerUuid', 'userUuid'],
    { 400: 'Invalid user or customer uuid', 403: 'Not Authorized', 404: 'User or customer not found' },
  ],
  backofficeDeleteParentCustomer: [
    'DELETE /backoffice/parent-customers/{parentCustomerUuid}',
    ['parentCustomerUuid', 'deleteUser'],
    { 400: 'Invalid customer uuid', 403: 'Not Authorized', 404: 'Not found', 422: 'Unprocessable Entity' },
  ],
  backofficeGetChildCustomer: [
    'GET /backoffice/child-customers/{customerUuid}',
    ['customerUuid', 'include'],
    { 400: 'Invalid uuid format', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
  backofficeGetCustomer: [
    'GET /backoffice/customers/{customerUuid}',
    ['customerUuid', 'include'],
    { 400: 'Invalid uuid format', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
  backofficePatchCustomer: [
    'PATCH /backoffice/customers/{customerUuid}',
    ['customerUuid', 'body'],
    { 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
  backofficeGetCustomerBusinessUnitList: [
    'GET /backoffice/customers/{customerUuid}/customer-business-units',
    ['customerUuid', 'page', 'sort', 'filter'],
    { 400: 'Not Authorized', 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
  backofficeGetCustomerList: [
    'GET /backoffice/customers',
    ['page', 'sort', 'filter'],
    { 400: 'Not Authorized', 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
  backofficeCreateCustomer: [
    'POST /backoffice/customers',
    ['body'],
    { 400: 'Not Authorized', 401: 'Not Authorized', 409: 'Conflict', 422: 'Unprocessable Entity' },
  ],
  backofficePostGetCustomerListNotPaginated: [
    'POST /backoffice/customers-not-paginated',
    ['body'],
    { 400: 'Not Authorized', 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
  backofficeGetCustomerMerchantList: [
    'GET /backoffice/customers/{parentCustomerUuid}/merchants',
    ['parentCustomerUuid', 'page', 'sort', 'filter'],
    { 400: 'Not Authorized', 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
  backofficeGetCustomerUsersList: [
    'GET /backoffice/customers/{customerUuid}/users',
    ['customerUuid', 'page'],
    { 400: 'Bad request', 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
  backofficeGetParentCustomer: [
    'GET /backoffice/parent-customers/{customerUuid}',
    ['customerUuid', 'include'],
    { 400: 'Invalid uuid format', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
  backofficeChildCustomerUnlink: [
    'DELETE /backoffice/child-customers/{childCustomerUuid}/merchant/{merchantUuid}/unlink',
    ['childCustomerUuid', 'merchantUuid'],
    {
      400: 'Invalid child customer or merchant uuid',
      401: 'Not Authorized',
      403: 'Access denied',
      404: 'Customer parent not found',
    },
  ],
  businessGetCustomerInvitationStatus: [
    'GET /customer-invitations/{customerInvitationUuid}/status',
    ['customerInvitationUuid'],
    { 400: 'Bad request', 401: 'Not Authorized', 404: 'Not Found' },
  ],
  businessGetCustomerUnregisteredList: [
    'GET /customers-unregistered',
    ['page'],
    { 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
  internalGetCustomer: [
    'GET /internal/customers/{customerUuid}',
    ['customerUuid', 'include'],
    { 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
  internalGetCustomerByCustomerBusinessUnitUuid: [
    'GET /internal/customer-by-customer-business-unit/{customerBusinessUnitUuid}',
    ['customerBusinessUnitUuid'],
    { 400: 'Bad Request', 404: 'Not Found' },
  ],
  internalGetMerchantCustomerMappings: [
    'GET /internal/merchant-customer-mappings/{merchantUuid}/{customerUuid}',
    ['merchantUuid', 'customerUuid'],
    { 400: 'Bad Request', 404: 'Mapping not found' },
  ],
  internalGetMerchantCustomerMappingsList: [
    'POST /internal/merchant-customer-mappings',
    ['body'],
    { 422: 'Unprocessable Entity' },
  ],
  internalGetParentCustomerByChild: [
    'GET /internal/parent-customer-by-child/{childCustomerUuid}',
    ['childCustomerUuid', 'include'],
    { 400: 'Bad Request', 404: 'Not Found' },
  ],
  internalGetParentCustomerMerchantConnections: [
    'GET /internal/customers/{parentCustomerUuid}/merchant-connections',
    ['parentCustomerUuid'],
    { 400: 'Bad Request', 404: 'Not Found' },
  ],
  merchantCenterGetMerchant: [
    'GET /merchant-center/merchants/{merchantUuid}',
    ['merchantUuid'],
    { 403: 'Access denied', 404: 'Not Found' },
  ],
  merchantCenterGetCustomerOnboardingStats: [
    'GET /merchant-center/merchants/{merchantUuid}/customer-onboarding-stats',
    ['merchantUuid'],
    { 400: 'Bad Request', 403: 'Access denied', 404: 'Not Found' },
  ],
  merchantCenterGetMerchantCustomer: [
    'GET /merchant-center/merchants/{merchantUuid}/customers/{customerUuid}',
    ['merchantUuid', 'customerUuid'],
    { 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
  merchantCenterPostGetMerchantCustomerList: [
    'POST /merchant-center/merchants/{merchantUuid}/customers',
    ['merchantUuid', 'body'],
    { 400: 'Not Authorized', 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
})

export const CustomerMerchantCustomerService = createEndpointClass({
  internalGetCustomerMerchantByMerchantAndCustomer: [
    'GET /internal/customer-merchant/merchant/{merchantUuid}/customer/{merchantCustomerId}',
    ['merchantCustomerId', 'merchantUuid'],
    { 400: 'Bad Request', 404: 'Customer merchant not found' },
  ],
})

export const CustomerParentCustomerService = createEndpointClass({
  businessDeleteCustomerParent: [
    'DELETE /customer-parents/{customerParentUuid}',
    ['customerParentUuid'],
    {
      400: 'Bad Request',
      403: 'Not Authorized',
      404: 'CustomerParent not found',
      422: 'Cannot delete active CustomerParent',
    },
  ],
  businessGetCustomerParent: [
    'GET /customer-parents/{customerParentUuid}',
    ['customerParentUuid'],
    { 400: 'Invalid parameter', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
  businessGetCustomerParentCustomerBusinessUnits: [
    'GET /customer-parents/{customerParentUuid}/customer-business-units',
    ['customerParentUuid'],
    { 400: 'Invalid parameter', 401: 'Not Authorized', 404: 'Not Found' },
  ],
})

export const CustomerParentActivationCustomerService = createEndpointClass({
  backofficePostCustomerParentActivation: [
    'POST /backoffice/customer-parents/{customerParentUuid}/activate',
    ['customerParentUuid'],
    {
      400: 'Invalid parameter',
      401: 'Not Authorized',
      403: 'Access denied',
      404: 'Not Found',
      422: 'Unprocessable Entity',
    },
  ],
})

export const CustomerParentInvitationsCustomerService = createEndpointClass({
  backofficeGetCustomerParentInvitations: [
    'GET /backoffice/customer-parents/{customerParentUuid}/invitations',
    ['customerParentUuid', 'page'],
    { 400: 'Invalid parameter', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
})

export const CustomerUserRoleCustomerService = createEndpointClass({
  backofficeMakeOwnerParentCustomerUser: [
    'POST /backoffice/parent-customer/{parentCustomerUuid}/make-owner/{userUuid}',
    ['parentCustomerUuid', 'userUuid'],
    { 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found', 409: 'Conflict' },
  ],
})
