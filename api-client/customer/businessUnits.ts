import { createEndpointClassFactory } from '../core/endpoints'
import type { CustomerCalls } from './calls'

const createEndpointClass = createEndpointClassFactory<CustomerCalls>()

export const CustomerBusinessUnitCustomerService = createEndpointClass({
  getCustomerBusinessUnitChat: [
    'GET /customer-business-units/{customerBusinessUnitUuid}/chat',
    ['customerBusinessUnitUuid'],
    {
      400: 'Bad request (wrong uuid format)',
      401: 'Not Authorized',
      403: 'Access denied',
      404: 'Customer business unit not found',
    },
  ],
  businessGetBusinessUnit: [
    'GET /customer-business-units/{customerBusinessUnitUuid}',
    ['customerBusinessUnitUuid'],
    { 400: 'Bad Request', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
  businessPatchCustomerBusinessUnits: [
    'PATCH /customer-business-units/{customerBusinessUnitUuid}',
    ['customerBusinessUnitUuid', 'body'],
    { 400: 'Bad Request', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found', 409: 'Conflict' },
  ],
  internalPostSystemMessage: [
    'POST /internal/chat/{customerBusinessUnitUuid}/system-message',
    ['customerBusinessUnitUuid', 'body'],
    { 400: 'Bad request (wrong uuid format)', 422: 'Unknown message type' },
  ],
  backofficeCreateCustomerBusinessUnit: [
    'POST /backoffice/customers/{customerUuid}/customer-business-units',
    ['customerUuid', 'body'],
    { 400: 'Not Authorized', 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
  backofficeGetBusinessUnit: [
    'GET /backoffice/customer-business-units/{customerBusinessUnitUuid}',
    ['customerBusinessUnitUuid'],
    { 400: 'Bad Request', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
  backofficePatchBusinessUnit: [
    'PATCH /backoffice/customer-business-units/{customerBusinessUnitUuid}',
    ['customerBusinessUnitUuid', 'body'],
    { 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found', 422: 'Unprocessable Entity' },
  ],
  backofficeGetDocumentUploads: [
    'GET /backoffice/customer-business-units/{customerBusinessUnitUuid}/document-uploads',
    ['customerBusinessUnitUuid', 'page'],
    { 400: 'Bad Request', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
  businessGetDocumentUploads: [
    'GET /customer-business-units/{customerBusinessUnitUuid}/document-uploads',
    ['customerBusinessUnitUuid', 'filter'],
    {
      400: 'Bad Request',
      401: 'Not Authorized',
      403: 'Access denied',
      404: 'Not Found',
      422: 'Unprocessable Entity',
    },
  ],
  businessGetMerchantConnectionByCustomerBusinessUnit: [
    'GET /customer-business-units/{customerBusinessUnitUuid}/merchant-connections',
    ['customerBusinessUnitUuid'],
    { 400: 'Bad Request', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
  businessPostCustomerBusinessUnitUploadDocument: [
    'POST /customer-business-units/{customerBusinessUnitUuid}/upload-documents',
    ['customerBusinessUnitUuid', 'formData'],
    { 400: 'Bad Request', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found', 409: 'Conflict' },
  ],
  internalGetBusinessUnitByExternalId: [
    'GET /internal/customer-business-units/{customerUuid}/business-unit/{externalId}',
    ['customerUuid', 'externalId'],
    { 404: 'Not Found' },
  ],
  internalGetBusinessUnit: [
    'GET /internal/customer-business-units/{customerBusinessUnitUuid}',
    ['customerBusinessUnitUuid'],
    { 404: 'Not Found' },
  ],
  internalBusinessGetMerchantConnectionByCustomerBusinessUnit: [
    'GET /internal/customer-business-units/{customerBusinessUnitUuid}/merchant-connection',
    ['customerBusinessUnitUuid'],
    { 400: 'Bad Request', 404: 'Not Found' },
  ],
  backofficePostCustomerBusinessUnitDocumentsProcessed: [
    'POST /backoffice/customer-business-units/{customerBusinessUnitUuid}/documents-processed',
    ['customerBusinessUnitUuid'],
    { 403: 'Access denied', 404: 'Not Found' },
  ],
  internalGetMerchantCustomerBusinessUnits: [
    'POST /internal/merchant/{merchantUuid}/customer-business-units',
    ['merchantUuid', 'body'],
  ],
  merchantCenterGetMerchantCustomerBusinessUnit: [
    'GET /merchant-center/merchants/{merchantUuid}/customers/business-units/{customerBusinessUnitUuid}',
    ['merchantUuid', 'customerBusinessUnitUuid'],
    { 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
})

export const BusinessUnitCustomerService = createEndpointClass({
  internalGetBusinessUnit: [
    'GET /internal/business-units/{businessUnitUuid}',
    ['businessUnitUuid'],
    { 400: 'Not Authorized', 401: 'Not Authorized', 404: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
})

export const MerchantCustomerBusinessUnitsCustomerService = createEndpointClass({
  merchantCustomerBusinessUnits: [
    'GET /merchant-center/merchant/{merchantUuid}/customer-business-units',
    ['merchantUuid', 'sort', 'filter', 'page', 'inactiveDeliveryDays'],
    {
      400: 'Bad Request',
      401: 'Not Authorized',
      403: 'Access denied',
      404: 'Not Found',
      422: 'Unprocessable entity',
    },
  ],
})

export const DeliverySettingsCustomerService = createEndpointClass({
  businessGetDeliverySettings: [
    'GET /merchants/{merchantUuid}/customer-business-units/{customerBusinessUnitUuid}/delivery-settings',
    ['merchantUuid', 'customerBusinessUnitUuid'],
    { 400: 'Invalid parameter', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
  backofficeDownloadDeliverySettings: [
    'GET /backoffice/merchants/{merchantUuid}/delivery-settings/download',
    ['merchantUuid'],
    { 400: 'Bad request', 401: 'Not Authorized', 403: 'Forbidden', 404: 'Not Found' },
  ],
  backofficePostBusinessUnitDeliverySettings: [
    'POST /backoffice/merchants/{merchantUuid}/customer-business-units/delivery-settings',
    ['merchantUuid', 'body'],
    { 400: 'Invalid parameter', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
  backofficeUploadDeliverySettings: [
    'POST /backoffice/merchants/{merchantUuid}/delivery-settings',
    ['merchantUuid', 'formData'],
    {
      400: 'Invalid parameter',
      401: 'Not Authorized',
      403: 'Access denied',
      404: 'Not Found',
      422: 'Unprocessable Entity',
    },
  ],
  merchantCenterPostBusinessUnitDeliverySettings: [
    'POST /merchant-center/merchants/{merchantUuid}/customer-business-units/delivery-settings',
    ['merchantUuid', 'body'],
    { 400: 'Invalid parameter', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
})

export const DocumentUploadCustomerService = createEndpointClass({
  backofficePatchDocumentUpload: [
    'PATCH /backoffice/document-uploads/{documentUploadUuid}',
    ['documentUploadUuid', 'body'],
    {
      400: 'Bad Request',
      401: 'Not Authorized',
      403: 'Access denied',
      404: 'Not Found',
      422: 'Unprocessable Entity',
    },
  ],
})

export const DocumentUploadFileLinkCustomerService = createEndpointClass({
  getDocumentUploadFileLink: [
    'GET /document-upload-file-link/{documentUploadFileUuid}',
    ['documentUploadFileUuid'],
    { 400: 'Bad Request', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
})

export const AddressCustomerService = createEndpointClass({
  backofficeGetAddressList: [
    'GET /backoffice/addresses',
    ['page', 'sort', 'filter'],
    { 400: 'Not Authorized', 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
  backofficeCreateAddress: [
    'POST /backoffice/addresses',
    ['body'],
    { 400: 'Not Authorized', 401: 'Not Authorized', 409: 'Conflict', 422: 'Unprocessable Entity' },
  ],
  backofficePatchAddress: [
    'PATCH /backoffice/addresses/{addressesId}',
    ['addressesId', 'body'],
    { 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found', 422: 'Unprocessable Entity' },
  ],
  backofficeCreateCustomerAddress: [
    'POST /backoffice/customers/{customerUuid}/addresses',
    ['customerUuid', 'body'],
    { 400: 'Not Authorized', 401: 'Not Authorized', 409: 'Conflict', 422: 'Unprocessable Entity' },
  ],
})

export const ContactCustomerService = createEndpointClass({
  backofficeGetContactList: [
    'GET /backoffice/contacts',
    ['page', 'sort', 'filter'],
    { 400: 'Not Authorized', 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
  backofficeCreateContact: [
    'POST /backoffice/contacts',
    ['body'],
    { 400: 'Not Authorized', 401: 'Not Authorized', 409: 'Conflict', 422: 'Unprocessable Entity' },
  ],
  backofficePatchContact: [
    'PATCH /backoffice/contacts/{contactId}',
    ['contactId', 'body'],
    { 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found', 422: 'Unprocessable Entity' },
  ],
})

export const CommentCustomerService = createEndpointClass({
  backofficeGetCustomerComment: [
    'GET /backoffice/customers/{customerUuid}/comments/{commentUuid}',
    ['customerUuid', 'commentUuid'],
    { 400: 'Bad Request', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
  backofficeGetCustomerCommentList: [
    'GET /backoffice/customers/{customerUuid}/comments',
    ['customerUuid', 'page', 'sort', 'filter'],
    { 400: 'Bad Request', 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
  backofficeCreateCustomerComment: [
    'POST /backoffice/customers/{customerUuid}/comments',
    ['customerUuid', 'body'],
    { 400: 'Bad Request', 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
  backofficeGetMerchantComment: [
    'GET /backoffice/merchants/{merchantUuid}/comments/{commentUuid}',
    ['merchantUuid', 'commentUuid'],
    { 400: 'Bad Request', 401: 'Not Authorized', 403: 'Access denied', 404: 'Not Found' },
  ],
  backofficeGetMerchantCommentList: [
    'GET /backoffice/merchants/{merchantUuid}/comments',
    ['merchantUuid', 'page', 'sort', 'filter'],
    { 400: 'Bad Request', 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
  backofficeCreateMerchantComment: [
    'POST /backoffice/merchants/{merchantUuid}/comments',
    ['merchantUuid', 'body'],
    { 400: 'Bad Request', 401: 'Not Authorized', 422: 'Unprocessable Entity' },
  ],
})
