import { createEndpointClassFactory } from '../core/endpoints'
import type { ShopCalls } from './calls'

const createEndpointClass = createEndpointClassFactory<ShopCalls>()

export const ShoppingListShopService = createEndpointClass({
  businessBulkDeleteShoppingListItems: [
    'POST /shopping-lists/{shoppingListUuid}/items/delete',
    ['shoppingListUuid', 'body'],
    { 400: 'Bad Request', 401: 'Not Authorized', 404: 'Not found', 422: 'Validation error' },
  ],
  businessGetShoppingListItems: [
    'GET /shopping-lists/{shoppingListUuid}/items',
    ['shoppingListUuid', 'filter', 'include', 'deliveryDate', 'sort', 'page'],
    { 401: 'Not Authorized', 404: 'Not Found' },
  ],
  businessBulkUpdateShoppingListItems: [
    'PATCH /shopping-lists/{shoppingListUuid}/items',
    ['shoppingListUuid', 'body'],
    { 400: 'Bad Request', 401: 'Not Authorized', 404: 'Not found', 422: 'Validation error' },
  ],
  businessAddShoppingListItem: [
    'POST /shopping-lists/{shoppingListUuid}/items',
    ['shoppingListUuid', 'body'],
    {
      400: 'Bad Request',
      401: 'Not Authorized',
      404: 'Not found',
      409: 'Shopping List Item Already Exists',
      422: 'Validation error',
    },
  ],
  businessDeleteShoppingList: [
    'DELETE /shopping-lists/{shoppingListUuid}',
    ['shoppingListUuid'],
    { 400: 'Bad Request', 401: 'Not Authorized', 403: 'Access Denied', 404: 'Not found' },
  ],
  businessGetShoppingList: [
    'GET /shopping-lists/{shoppingListUuid}',
    ['shoppingListUuid', 'page'],
    { 403: 'Not authorized', 404: 'Not Found' },
  ],
  businessUpdateShoppingList: [
    'PATCH /shopping-lists/{shoppingListUuid}',
    ['shoppingListUuid', 'body'],
    {
      400: 'Bad Request',
      401: 'Not Authorized',
      403: 'Access Denied',
      404: 'Not found',
      409: 'Shopping list already exists',
      422: 'Validation error',
    },
  ],
  businessDeleteShoppingListItem: [
    'DELETE /shopping-lists/{shoppingListUuid}/items/{itemUuid}',
    ['shoppingListUuid', 'itemUuid'],
    { 400: 'Bad Request', 401: 'Not Authorized', 404: 'Not found', 422: 'Validation error' },
  ],
  businessUpdateShoppingListItem: [
    'PATCH /shopping-lists/{shoppingListUuid}/items/{itemUuid}',
    ['shoppingListUuid', 'itemUuid', 'body'],
    { 400: 'Bad Request', 401: 'Not Authorized', 404: 'Not found', 422: 'Validation error' },
  ],
  businessGetCustomerShoppingList: [
    'GET /customers/{customerBusinessUnitUuid}/shopping-lists',
    ['customerBusinessUnitUuid'],
    { 400: 'Bad request', 401: 'Not authorized', 404: 'Not Found' },
  ],
  businessCreateShoppingList: [
    'POST /shopping-lists',
    ['body'],
    {
      400: 'Bad Request',
      401: 'Not Authorized',
      409: 'Shopping list already exists',
      422: 'Validation error',
    },
  ],
  merchantCenterGetCustomerBusinessUnitShoppingList: [
    'GET /merchant-center/customer-business-unit/{customerBusinessUnitUuid}/shopping-lists',
    ['customerBusinessUnitUuid'],
    { 400: 'Bad request', 403: 'Access Denied', 404: 'Not Found' },
  ],
  merchantCenterGetShoppingListItems: [
    'GET /merchant-center/shopping-lists/{shoppingListUuid}/items',
    ['shoppingListUuid', 'filter', 'sort', 'page'],
    { 401: 'Not Authorized', 403: 'Access Denied', 404: 'Not Found' },
  ],
})

export const ShoppingListItemShopService = createEndpointClass({
  businessBulkDeleteShoppingListItems: ShoppingListShopService.operations.businessBulkDeleteShoppingListItems,
  businessGetShoppingListItems: ShoppingListShopService.operations.businessGetShoppingListItems,
  businessBulkUpdateShoppingListItems: ShoppingListShopService.operations.businessBulkUpdateShoppingListItems,
  businessDeleteShoppingListItem: ShoppingListShopService.operations.businessDeleteShoppingListItem,
  businessUpdateShoppingListItem: ShoppingListShopService.operations.businessUpdateShoppingListItem,
  merchantCenterGetShoppingListItems: ShoppingListShopService.operations.merchantCenterGetShoppingListItems,
})
