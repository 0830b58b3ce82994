import { names, table } from './graphqlSchema'

// The rest of the GraphQL API's fixed values. Nothing reads them: one that is needed moves to `graphqlSchema.ts`.

// — registration, credentials and the user's own account

export const GetUserRegistrationError = names('USER_NOT_FOUND')
export const ResendRegistrationVerificationError = names('USER_NOT_FOUND')
export const SetUserEmailError = names(
  'PASSWORD_INVALID',
  'PASSWORD_LENGTH_INVALID',
  'EMAIL_INVALID',
  'EMAIL_ALREADY_TAKEN',
  'EMAIL_IS_NOT_CURRENT_EMAIL',
)
export const SetUserPasswordError = names(
  'NEW_PASSWORD_INVALID',
  'PASSWORD_IS_NOT_CURRENT_PASSWORD',
  'NEW_AND_REPEAT_PASSWORDS_NOT_EQUAL',
  'NEW_PASSWORD_CANNOT_BE_THE_SAME_AS_CURRENT_PASSWORD',
)
export const SetUserSourcesError = names('USER_SOURCES_INVALID', 'USER_NOT_FOUND')
export const UpdateUserProfileError = names(
  'FIRST_NAME_INVALID',
  'LAST_NAME_INVALID',
  'COMPANY_NAME_INVALID',
  'PHONE_INVALID',
  'USER_NOT_FOUND',
)
export const DeleteAccountError = names('REASON_ID_NOT_FOUND')

// — customers, business units, parent and child customers

export const CreateCustomerError = names(
  'CUSTOMER_DATA_INVALID',
  'CUSTOMER_INVITATION_NOT_FOUND',
  'UNUSABLE_CUSTOMER_INVITATION',
)
export const UpdateCustomerError = names('CUSTOMER_NOT_FOUND', 'CUSTOMER_DATA_INVALID')
export const GetCustomerError = names('CUSTOMER_NOT_FOUND')
export const UpdateCustomerAddressError = names(
  'USER_NOT_FOUND',
  'CONFLICT',
  'CUSTOMER_NAME_INVALID',
  'CUSTOMER_NAME1_INVALID',
  'CUSTOMER_STREET_INVALID',
  'CUSTOMER_HOUSE_NUMBER_INVALID',
  'CUSTOMER_ZIP_INVALID',
  'CUSTOMER_CITY_INVALID',
  'CUSTOMER_COUNTRY_INVALID',
  'UNKNOWN_ERROR',
)
export const CreateCustomerBusinessUnitError = names(
  'CUSTOMER_NOT_FOUND',
  'MERCHANT_NOT_FOUND',
  'CUSTOMER_BUSINESS_UNIT_INVALID',
)
export const UpdateCustomerBusinessUnitError = names(
  'CUSTOMER_BUSINESS_UNIT_NOT_FOUND',
  'CUSTOMER_BUSINESS_UNIT_INVALID',
)
export const GetCustomerBusinessUnitError = names('CUSTOMER_BUSINESS_UNIT_NOT_FOUND')
export const FindCustomerBusinessUnitShoppingListsError = names(
  'SHOPPING_LIST_NOT_FOUND',
  'BAD_REQUEST',
  'NOT_AUTHORIZED',
  'ACCESS_DENIED',
)
export const MakeOwnerParentCustomerUserError = names(
  'USER_NOT_FOUND',
  'USER_NOT_LINKED_TO_CUSTOMER',
  'CUSTOMER_NOT_FOUND',
  'CUSTOMER_IS_CHILD_CUSTOMER',
)
export const RemoveParentCustomerError = names(
  'PARENT_CUSTOMER_NOT_FOUND',
  'PARENT_CUSTOMER_HAS_CHILDREN',
  'CUSTOMER_IS_CHILD',
)
export const RemoveChildCustomerError = names('NOT_AUTHORIZED', 'MERCHANT_CONNECTION_NOT_FOUND')
export const UnlinkChildCustomerError = names('INVALID_UUID', 'NOT_AUTHORIZED', 'CUSTOMER_PARENT_NOT_FOUND')

// — customer team members and their invitations

export const AddCustomerTeamMemberError = names('USER_NOT_FOUND', 'USER_ALREADY_TEAM_MEMBER', 'UNKNOWN_ERROR')
export const InviteCustomerTeamMemberError = names(
  'CUSTOMER_NOT_FOUND',
  'EMAIL_ALREADY_EXISTS',
  'EMAIL_INVALID',
)
export const UpdateCustomerTeamMemberError = names('USER_NOT_FOUND', 'UNKNOWN_ERROR')
export const UpdateCustomerTeamMemberInvitationError = names(
  'INVITATION_NOT_FOUND',
  'EMAIL_INVALID',
  'NOT_AUTHORIZED',
)
export const RemoveCustomerTeamMemberInvitationError = names(
  'INVITATION_NOT_FOUND',
  'WRONG_INVITATION_STATUS',
  'NOT_AUTHORIZED',
)
export const RemoveTeamMemberError = names('USER_NOT_FOUND', 'USER_NOT_IN_TEAM')
export const RemoveTeamMemberInvitationError = names(
  'INVITATION_NOT_FOUND',
  'WRONG_INVITATION_STATUS',
  'NOT_AUTHORIZED',
)
export const AcceptTeamInvitationErrorV2 = names('CUSTOMER_NOT_FOUND', 'INVITATION_NOT_FOUND')

// — merchant connections and customer invitations

export const ConnectMerchantError = names(
  'MERCHANT_NOT_FOUND',
  'CUSTOMER_NOT_FOUND',
  'CONNECTION_CANNOT_BE_ESTABLISHED',
  'CONNECTION_ALREADY_EXISTS',
)
export const ConnectUgcMerchantError = names(
  'CUSTOMER_NOT_FOUND',
  'MERCHANT_DATA_INVALID',
  'MERCHANT_WITH_PROVIDED_NAME_ALREADY_EXIST',
)
export const UpdateUgcMerchantErrorV2 = names('MERCHANT_NOT_FOUND', 'MERCHANT_DATA_INVALID')
export const RemoveMerchantConnectionError = names(
  'CANNOT_REMOVE_ACTIVE_MERCHANT_CONNECTION',
  'MERCHANT_CONNECTION_NOT_FOUND',
)
export const MerchantConnectionInvitesError = names('INVITES_NOT_FOUND')
export const AcceptMerchantInviteError = names(
  'INVITE_NOT_FOUND',
  'CUSTOMER_NOT_FOUND',
  'CUSTOMER_DATA_INVALID',
  'CANNOT_USE_INVITATION',
)
export const BusinessCreateCustomerInvitationError = names('NOT_AUTHORIZED', 'UNPROCESSABLE_ENTITY')
export const InsertCustomerInvitationError = names(
  'EMAIL_INVALID',
  'EMAIL_NOT_RESOLVED',
  'MERCHANT_CUSTOMER_CONNECTION_NOT_FOUND',
)
export const InsertCustomersInvitationsError = names('MERCHANT_CUSTOMER_CONNECTION_NOT_FOUND')

// — shopping lists

export const AddShoppingListError = names('SHOPPING_LIST_ALREADY_EXISTS', 'INVALID_NAME')
export const AddShoppingListProductError = names(
  'INVALID_PLANNED_QUANTITY',
  'SHOPPING_LIST_NOT_FOUND',
  'PRODUCT_NOT_FOUND',
  'PRODUCT_ALREADY_EXISTS',
)
export const UpdateShoppingListError = names(
  'SHOPPING_LIST_NOT_FOUND',
  'INVALID_NAME',
  'NAME_IS_NOT_CHANGED',
  'SHOPPING_LIST_ALREADY_EXISTS',
)
export const UpdateShoppingListItemError = names(
  'SHOPPING_LIST_NOT_FOUND',
  'SHOPPING_LIST_ITEM_NOT_FOUND',
  'INVALID_PLANNED_QUANTITY',
  'INVALID_SORT',
  'INVALID_AMOUNT',
)
export const RemoveShoppingListError = names('SHOPPING_LIST_NOT_FOUND')
export const RemoveShoppingListItemError = names('SHOPPING_LIST_NOT_FOUND', 'SHOPPING_LIST_ITEM_NOT_FOUND')

// — cart, orders, products, feedback and comments

export const UpdateCartItemError = names(
  'PRODUCT_NOT_AVAILABLE',
  'PRODUCT_NOT_FOUND',
  'PRODUCT_ALREADY_ADDED_TO_CART',
)
export const UpsertCartFromOrderError = names(
  'ORDER_NOT_FOUND',
  'INVALID_ORDER_ID',
  'BAD_REQUEST',
  'NOT_AUTHORIZED',
)
export const PlaceOrderError = names(
  'CART_NOT_FOUND',
  'CART_IS_UNSYNC',
  'ITEM_UNAVAILABLE',
  'INVALID_DELIVERY_ADDRESS',
  'HAS_ERROR_MESSAGES',
  'PAYMENT_ERROR',
)
export const GetOrderError = names('ORDER_NOT_FOUND')
export const UpdateOrderStatusError = names(
  'TOKEN_ALREADY_USED',
  'TOKEN_INVALID',
  'ORDER_NOT_FOUND',
  'STATUS_CHANGE_FAILURE',
)
export const PatchProductError = names('TOKEN_INVALID', 'PRODUCT_NOT_FOUND', 'UNKNOWN_ATTRIBUTE')
export const RemoveProductRestrictionError = names(
  'NOT_AUTHORIZED',
  'PRODUCT_RESTRICTION_NOT_FOUND',
  'INVALID_UUID',
)
export const SendFeedbackError = names(
  'FEEDBACK_CUSTOMER_ID_NOT_FOUND',
  'FEEDBACK_CUSTOMER_ID_INVALID',
  'FEEDBACK_REASON_INVALID',
)
export const AddNewCommentError = names('USER_NOT_FOUND', 'UNKNOWN_ERROR')

// — merchant users: registration, password and profile

export const StartMerchantRegistrationError = names(
  'EMAIL_INVALID',
  'EMAIL_ALREADY_EXISTS',
  'TERMS_AND_CONDITIONS_NOT_ACCEPTED',
  'FIRST_NAME_INVALID',
  'LAST_NAME_INVALID',
  'PASSWORD_INVALID',
  'REGISTRATION_ALREADY_STARTED',
)
export const ConfirmMerchantRegistrationError = names('USER_STATUS_INVALID', 'USER_NOT_FOUND')
export const ResendMerchantRegistrationVerificationError = names('USER_NOT_FOUND')
export const StartMerchantResetPasswordError = names('EMAIL_INVALID')
export const CompleteMerchantResetPasswordError = names(
  'USER_STATUS_INVALID',
  'USER_NOT_FOUND',
  'PASSWORD_INVALID',
)
export const SetMerchantUserEmailError = names(
  'PASSWORD_INVALID',
  'EMAIL_INVALID',
  'EMAIL_ALREADY_TAKEN',
  'EMAIL_IS_NOT_CURRENT_EMAIL',
)
export const SetMerchantUserPasswordError = names('PASSWORD_INVALID', 'PASSWORD_IS_NOT_CURRENT_PASSWORD')
export const UpdateMerchantUserProfileError = names('FIRST_NAME_INVALID', 'LAST_NAME_INVALID')
export const DeleteMerchantUserError = names('USER_NOT_FOUND')

// — merchants, the merchant center and the merchant's customers, orders and products

export const CreateMerchantCenterMerchantError = names(
  'EMAIL_ALREADY_EXISTS',
  'SERVICE_TIME_INVALID',
  'SERVICE_TIME_FROM_INVALID',
  'SERVICE_TIME_TO_INVALID',
  'SERVICE_DAY_FROM_INVALID',
  'SERVICE_DAY_TO_INVALID',
  'PHONE_NUMBER_INVALID',
  'EMAIL_INVALID',
  'COMPANY_NAME_INVALID',
  'STREET_INVALID',
  'HOUSE_NUMBER_INVALID',
  'ZIP_INVALID',
  'CITY_INVALID',
  'COUNTRY_INVALID',
)
export const DeleteMerchantCenterMerchantError = names('MERCHANT_NOT_FOUND')
export const CreateMerchantCenterTeamInvitationError = names(
  'MERCHANT_NOT_FOUND',
  'USER_ALREADY_PART_OF_MERCHANT',
  'EMAIL_INVALID',
  'FIRST_NAME_INVALID',
  'LAST_NAME_INVALID',
)
export const AcceptMerchantCenterTeamInvitationError = names(
  'TEAM_INVITATION_NOT_FOUND',
  'USER_NOT_FOUND',
  'MERCHANT_NOT_FOUND',
  'INVITATION_ALREADY_ACCEPTED',
  'TOKEN_INVALID',
)
export const UpdateMerchantTeamMemberError = names(
  'MERCHANT_NOT_FOUND',
  'TEAM_MEMBER_NOT_FOUND',
  'EMAIL_INVALID',
  'FIRST_NAME_INVALID',
  'LAST_NAME_INVALID',
  'FIELD_NOT_ALLOWED',
)
export const DeleteMerchantTeamMemberError = names('FORBIDDEN', 'MERCHANT_OR_USER_NOT_FOUND')
export const UpdateMerchantError = names(
  'MERCHANT_NOT_FOUND',
  'SERVICE_TIME_FROM_INVALID',
  'SERVICE_TIME_TO_INVALID',
  'SERVICE_DAY_FROM_INVALID',
  'SERVICE_DAY_TO_INVALID',
  'PHONE_NUMBER_INVALID',
  'EMAIL_INVALID',
  'MERCHANT_NAME_INVALID',
  'CONTACT_ID_INVALID',
  'CONTACT_FIRST_NAME_INVALID',
  'CONTACT_LAST_NAME_INVALID',
  'STREET_INVALID',
  'HOUSE_NUMBER_INVALID',
  'ZIP_INVALID',
  'CITY_INVALID',
  'DELIVERY_DAYS_ENABLED_INVALID',
  'CHAT_ENABLED_INVALID',
  'PRICES_ENABLED_INVALID',
)
export const DeleteNonApiMerchantError = names('MERCHANT_NOT_FOUND', 'MERCHANT_IS_API_MERCHANT')
export const GetMerchantError = names('MERCHANT_NOT_FOUND')
export const GetMerchantsError = names('MERCHANT_NOT_FOUND')
export const GetMerchantProductError = names('PRODUCT_NOT_FOUND')
export const GetMerchantCustomerError = names('MERCHANT_NOT_FOUND', 'CUSTOMER_NOT_FOUND')
export const GetMerchantCustomerBusinessUnitError = names(
  'MERCHANT_NOT_FOUND',
  'CUSTOMER_BUSINESS_UNIT_NOT_FOUND',
)
export const GetMerchantCustomerListError = names('MERCHANT_CUSTOMER_LIST_NOT_FOUND')
export const GetMerchantCustomerOnboardingStatsError = names('MERCHANT_NOT_FOUND')
export const FindMerchantCustomersError = names('MERCHANT_NOT_FOUND')
export const FindMerchantOrdersError = names('MERCHANT_NOT_FOUND')

// — back office

export const BackofficeChangeUploadStatusError = names(
  'BAD_REQUEST',
  'NOT_AUTHORIZED',
  'ACCESS_DENIED',
  'UPLOAD_NOT_FOUND',
  'STATUS_INVALID',
)
export const BackofficeConnectMerchantError = names('USER_NOT_FOUND', 'CONFLICT')
export const BackofficeDocumentUploadError = names(
  'BAD_REQUEST',
  'NOT_AUTHORIZED',
  'ACCESS_DENIED',
  'NOT_FOUND',
)
export const BackofficeDocumentsProcessedError = names('CUSTOMER_BUSINESS_UNIT_NOT_FOUND')
export const BackofficeUpdateCustomerBusinessUnitError = names(
  'CUSTOMER_BUSINESS_UNIT_NOT_FOUND',
  'CUSTOMER_BUSINESS_UNIT_INVALID_DATA',
  'CUSTOMER_BUSINESS_UNIT_BELONGS_TO_API_MERCHANT',
)
export const BackofficeUpdateUgcProductError = names('PRODUCT_NOT_FOUND', 'PRODUCT_DATA_INVALID')
export const UpdateBackofficeCustomerError = names('USER_NOT_FOUND', 'UNKNOWN_ERROR')

// — notifications and their recipients

export const GetNotificationError = names('NOTIFICATION_NOT_FOUND')
export const GetNotificationEventError = names('NOTIFICATION_EVENT_NOT_FOUND')
export const FindNotificationsByNotificationEventError = names('NOTIFICATION_EVENT_NOT_FOUND')
export const FindNotificationsByRecipientError = names('RECIPIENT_NOT_FOUND')
export const GetRecipientError = names('RECIPIENT_NOT_FOUND')
export const RetryNotificationError = names('NOTIFICATION_NOT_FOUND', 'CANNOT_RETRY', 'DISPATCHING_FAILURE')
export const UpdateRecipientSettingsError = names('RECIPIENT_NOT_FOUND', 'RECIPIENT_SETTINGS_INVALID')

// — statuses

export const CustomerBusinessUnitStatus = names('ACTIVE', 'INACTIVE')
export const CustomerInvitationStatus = names('PENDING', 'ACCEPTED', 'COMPLETED', 'OBSOLETE')
export const CustomerOnboardingStatus = names('ACTIVE', 'REGISTERED', 'INACTIVE', 'CREATED', 'INVITED')
export const CustomerStatus = names(
  'NO_CUSTOMER',
  'INVITATION_NOTSENT',
  'INVITATION_PENDING',
  'REGISTERED',
  'REGISTERED_BY_CUSTOMER',
)
export const MemberStatus = table({ ACTIVE: 'Active', REGISTERED: 'Registered', INVITED: 'Invited' })
export const MerchantStatus = names('ACTIVE', 'ACTIVE_RESTRICTED', 'DELETED', 'INACTIVE', 'ONBOARDING')
export const NotificationStatus = names('NEW', 'PENDING', 'FAILED', 'SENT', 'BLOCKED', 'RETRIED')
export const UploadStatus = names('NEW', 'IN_PROGRESS', 'REJECTED', 'PROCESSED')
export const UserInvitationStatus = names('INVITED', 'ACCEPTED', 'REGISTERED', 'PENDING')
export const UserStatus = names(
  'PENDING_INITIAL_EMAIL',
  'PENDING_EMAIL_VERIFICATION',
  'PENDING_INITIAL_PASSWORD',
  'REGISTERED',
  'PENDING_RESET_PASSWORD_EMAIL_CONFIRMATION',
  'PENDING_RESET_PASSWORD_NEW_PASSWORD',
)

// — kinds, roles, languages and options

export const CommentSection = names('CUSTOMERS', 'MERCHANTS')
export const CustomerTypeFilter = names('API', 'NON_API')
export const IntegrationSettingsUpdateType = names('FULL', 'PATCH')
export const LegacyMerchantCenterMerchantType = table({
  CSV: 'csv',
  XLS: 'xls',
  API: 'api',
  NONE: 'none',
  MIXED_API_CSV: 'mixed_api_csv',
  MIXED_API_XLS: 'mixed_api_xls',
  MIXED_CSV_XLS: 'mixed_csv_xls',
  UNKNOWN: 'unknown',
})
export const LegacyMerchantCenterServiceDay = table({
  MON: 'mon',
  TUE: 'tue',
  WED: 'wed',
  THU: 'thu',
  FRI: 'fri',
  SAT: 'sat',
  SUN: 'sun',
})
export const MemberRole = table({ OWNER: 'owner', MEMBER: 'member' })
export const MerchantCenterAvailableOptions = names('TRUE', 'FALSE', 'NULL')
export const MerchantIntegrationType = names('CSV', 'ERP', 'LUMAR', 'BASIC')
export const MerchantPromotionGroup = names('INACTIVE', 'ACTIVE', 'PREMIUM')
export const MerchantType = names(
  'API',
  'CSV',
  'MIDDLEWARE',
  'MIXED_API_CSV',
  'MIXED_API_XLS',
  'MIXED_CSV_XLS',
  'NONE',
  'UNKNOWN',
  'XLS',
)
export const NotificationChannelType = table({ EMAIL: 'email', SMS: 'sms', CHAT: 'chat', PUSH: 'push' })
export const NotificationPriority = names('HIGH', 'LOW')
export const PriceSign = names('REGULAR', 'OFFER', 'PRICE_A', 'PRICE_M', 'PRICE_S', 'PRICE_T')
export const ProductFilterType = names('MULTI_SELECT', 'SINGLE_SELECT', 'BOOLEAN')
export const ProductRestrictionType = names('BLACKLIST', 'WHITELIST')
export const RecipientType = table({
  CONTACTS: 'contacts',
  USERS: 'users',
  MERCHANTS: 'merchants',
  CUSTOMERS: 'customers',
})
export const RestrictionType = table({ WHITELIST: 'whitelist', BLACKLIST: 'blacklist' })
export const UserLanguage = names('DE_DE', 'EN_US', 'TR_TR')
export const UserRole = names('CUSTOMER_OWNER', 'CUSTOMER_MEMBER')

// — sort options

export const FindMerchantCustomersOrderByOptions = table({
  CUSTOMER_NAME: 'customerName',
  CUSTOMER_NUMBER: 'customerNumber',
  CUSTOMER_STATUS: 'customerStatus',
  CONTACT_LAST_NAME: 'contactLastName',
  CUSTOMER_ONBOARDING_STATUS: 'customerOnboardingStatus',
  CUSTOMER_ONBOARDING_STATUS_CHANGED_AT: 'customerOnboardingStatusChangedAt',
})
export const FindMerchantOrdersOrderByOptions = table({
  CUSTOMER_NAME: 'customerName',
  CUSTOMER_NUMBER: 'customerNumber',
  ORDER_NUMBER: 'orderNumber',
  CREATED_AT: 'createdAt',
  ORDER_STATUS: 'orderStatus',
  DELIVERY_TYPE: 'deliveryType',
  DELIVERY_DATE: 'deliveryDate',
})
export const FindMerchantProductsOrderByOptions = table({
  NAME: 'name',
  ORIGINAL_NAME: 'originalName',
  MERCHANT_SKU: 'merchantSku',
  SALES_UNIT: 'salesUnit',
  TYPE_SINGLE_UNIT: 'typeSingleUnit',
  CATEGORY: 'category',
})
export const ProductOrderByOptions = names('NAME')
export const SortDirectionEnum = names('ASC', 'DESC')
