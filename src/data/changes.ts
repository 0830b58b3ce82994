import type { Product } from '@brenvo/api-client'
import type { BannerEvent } from '@brenvo/banner-tracker'
import type { ChatMessage } from '../platform/chatService'
import { bannerTrackerSingleton } from '../services/bannerTracker'
import { chatService } from './chat'
import {
  bannerEventKey,
  chatMessageKey,
  creditBalanceMutationKeyFactory,
  customerMutationKeys,
  feedbackKey,
  shoppingListMutationKeys,
  teamMutationKeys,
  upsertCartFromOrderKey,
  userMutationKeyFactory,
} from './keys'
import { customerService, promotionService, shopService } from './restClients'

export type Change<Variables, Answer> = {
  key?: readonly string[]
  send(variables: Variables): Promise<Answer>
  /** Goes out whatever the connection and fails after half a minute, so it never surprises anybody later. */
  ignoresConnection?: true
  /** Goes on waiting for the connection when the screen that made it is gone; others are withdrawn then. */
  outlivesScreen?: true
  /**
   * Waits for the connection, also over a restart, and is then sent until somebody answers. So it may reach the
   * service twice, and must bear that. Its variables are stored: nothing secret may be among them, and the next
   * version of the app must understand them.
   */
  survives?: {
    /** Changes of one queue go out one after the other, in the order in which they were made. */
    queue?: string
    /** How the service refuses what it did already. */
    statusWhenDone?: number
    /** A refusal loses nothing: its feature keeps the change, and tells in words of its own. */
    isKeptWhenRefused?: true
  }
}

const define = <Variables, Answer>(change: Change<Variables, Answer>) => change

/** The attributes in the body of a call. */
type AttributesOf<Call extends (...args: never) => unknown> = Extract<
  Parameters<Call>[number],
  { data: { attributes: unknown } }
>['data']['attributes']

const { customer, customerBusinessUnit, customerInvitations, customerParent, feedback, notification, user } =
  customerService
const { customerTeamMemberInvitations: teamInvitations } = customerService
const { cart, payment, shoppingList } = shopService

type CartIds = { customerBusinessUnitUuid: string; merchantBusinessUnitUuid: string }
const LISTS = 'shopping-lists'

/**
 * Every change that the app sends, but for orders and the amounts of a cart, which have engines of their own. Hooks
 * run it through `useChange`; what survives is sent after a restart, too.
 */
export const changes = {
  // — cart and orders
  upsertCartFromOrder: define({
    key: upsertCartFromOrderKey,
    send: ({ orderUuid }: { orderUuid: string }) => cart.businessUpsertCartFromOrder(orderUuid),
    ignoresConnection: true,
  }),
  setUseCredit: define({
    key: ['businessSetUseCreditForCart'],
    send: ({
      customerBusinessUnitUuid,
      merchantBusinessUnitUuid,
      useCredit,
    }: CartIds & { useCredit: boolean }) =>
      cart.businessSetUseCreditForCart(customerBusinessUnitUuid, merchantBusinessUnitUuid, {
        data: { type: 'cart-patch-use-credit', attributes: { useCredit } },
      }),
    ignoresConnection: true,
  }),
  requestCheckoutId: define({
    key: creditBalanceMutationKeyFactory.businessRequestPaymentCheckoutId,
    send: ({
      customerBusinessUnitUuid,
      merchantBusinessUnitUuid,
      attributes,
    }: CartIds & { attributes: AttributesOf<typeof payment.businessRequestPaymentCheckoutId> }) =>
      payment.businessRequestPaymentCheckoutId(customerBusinessUnitUuid, merchantBusinessUnitUuid, {
        data: { attributes, type: 'checkout' },
      }),
    ignoresConnection: true,
  }),

  // — shopping lists
  createShoppingList: define({
    key: shoppingListMutationKeys.businessCreateShoppingList,
    send: (attributes: AttributesOf<typeof shoppingList.businessCreateShoppingList>) =>
      shoppingList.businessCreateShoppingList({ data: { type: 'shopping-lists', attributes } }),
    survives: { queue: LISTS, statusWhenDone: 409 },
  }),
  updateShoppingList: define({
    key: shoppingListMutationKeys.businessUpdateShoppingList,
    send: ({ shoppingListName, shoppingListUuid }: { shoppingListName: string; shoppingListUuid: string }) =>
      shoppingList.businessUpdateShoppingList(shoppingListUuid, {
        data: { type: 'shopping-list', attributes: { name: shoppingListName } },
      }),
    survives: { queue: LISTS, statusWhenDone: 409 },
  }),
  deleteShoppingList: define({
    key: shoppingListMutationKeys.businessDeleteShoppingList,
    send: ({ shoppingListUuid }: { shoppingListUuid: string }) =>
      shoppingList.businessDeleteShoppingList(shoppingListUuid),
    survives: { queue: LISTS, statusWhenDone: 404 },
  }),
  addShoppingListItem: define({
    key: shoppingListMutationKeys.businessAddShoppingListItem,
    send: ({
      attributes,
      shoppingListId,
    }: {
      attributes: AttributesOf<typeof shoppingList.businessAddShoppingListItem>
      shoppingListId: string
      /** What the new row shows until the list is read again. */
      productToAdd?: Product
    }) =>
      shoppingList.businessAddShoppingListItem(shoppingListId, {
        data: { type: 'shopping-list-item', attributes },
      }),
    survives: { queue: LISTS, statusWhenDone: 409 },
  }),
  deleteShoppingListItem: define({
    key: shoppingListMutationKeys.businessDeleteShoppingListItem,
    send: ({ shoppingListUuid, itemUuid }: { shoppingListUuid: string; itemUuid: string }) =>
      shoppingList.businessDeleteShoppingListItem(shoppingListUuid, itemUuid),
    survives: { queue: LISTS, statusWhenDone: 404 },
  }),
  updateShoppingListItems: define({
    key: ['businessBulkUpdateShoppingListItems'],
    send: ({
      shoppingListId,
      updatedShoppingListItems,
    }: {
      shoppingListId: string
      updatedShoppingListItems: AttributesOf<typeof shoppingList.businessBulkUpdateShoppingListItems>
    }) =>
      shoppingList.businessBulkUpdateShoppingListItems(shoppingListId, {
        data: { type: 'shopping-list-item', attributes: updatedShoppingListItems },
      }),
    survives: { queue: LISTS },
  }),
  deleteShoppingListItems: define({
    key: shoppingListMutationKeys.businessBulkDeleteShoppingListItems,
    send: ({ shoppingListUuid, attributes }: { shoppingListUuid: string; attributes: readonly string[] }) =>
      shoppingList.businessBulkDeleteShoppingListItems(shoppingListUuid, {
        data: { type: 'shopping-list-item', attributes },
      }),
    survives: { queue: LISTS, statusWhenDone: 404 },
  }),

  // — chat
  sendChatMessage: define({
    key: chatMessageKey,
    send: ({ unit, message }: { unit: string; message: ChatMessage }) => chatService.send(unit, message),
    survives: { queue: 'chat', isKeptWhenRefused: true },
  }),

  // — promotions
  sendBannerEvent: define({
    key: bannerEventKey,
    send: (event: BannerEvent) => bannerTrackerSingleton.sendEventToEventService(event),
    outlivesScreen: true,
  }),
  acceptCampaignTerms: define({
    send: ({ campaignUuid, ...form }: { campaignUuid: string; customerBusinessUnitUuid: string }) =>
      promotionService.industryCampaignConsent.postIndustryCampaignConsent(campaignUuid, form),
    ignoresConnection: true,
  }),

  // — the signed-in person
  patchProfile: define({
    send: (attributes: AttributesOf<typeof user.businessPatchUserProfileInfo>) =>
      user.businessPatchUserProfileInfo({ data: { type: 'user-profile-info', attributes } }),
  }),
  setEmail: define({
    key: userMutationKeyFactory.businessSetUserProfileEmail,
    send: (attributes: AttributesOf<typeof user.businessSetUserProfileEmail>) =>
      user.businessSetUserProfileEmail({ data: { type: 'user-profile-info-email', attributes } }),
    ignoresConnection: true,
  }),
  setPassword: define({
    key: userMutationKeyFactory.businessSetUserProfilePassword,
    send: (attributes: AttributesOf<typeof user.businessSetUserProfilePassword>) =>
      user.businessSetUserProfilePassword({ data: { type: 'user-profile-info-password', attributes } }),
    ignoresConnection: true,
  }),
  acceptZytTerms: define({
    send: (_: unknown) =>
      user.businessAcceptZytTerms({
        data: { type: 'accept-zyt-terms', attributes: { zytTermsAndConditionsAccepted: true } },
      }),
    outlivesScreen: true,
  }),
  acceptQovTerms: define({
    send: (_: unknown) =>
      user.businessAcceptQovTerms({
        data: { type: 'accept-qov-terms', attributes: { qoVTermsAndConditionsAccepted: true } },
      }),
    outlivesScreen: true,
  }),
  requestAccountDeletion: define({
    send: (attributes: AttributesOf<typeof user.businessPostRequestUserProfileDeletion>) =>
      user.businessPostRequestUserProfileDeletion({ data: { type: 'users', attributes } }),
    ignoresConnection: true,
  }),
  postUserSources: define({
    send: ({ userUuid, sources }: { userUuid: string; sources: string[] }) =>
      user.businessPostUserSources(userUuid, { data: { type: 'users', attributes: { sources } } }),
    outlivesScreen: true,
  }),
  blockNotification: define({
    send: ({ userId, notificationId }: { userId: string; notificationId: string }) =>
      notification.businessPostBlockedUserNotification(userId, notificationId),
  }),
  unblockNotification: define({
    send: ({ userId, notificationId }: { userId: string; notificationId: string }) =>
      notification.businessDeleteBlockedUserNotification(userId, notificationId),
  }),
  sendFeedback: define({
    key: feedbackKey,
    send: (attributes: AttributesOf<typeof feedback.businessCreateFeedback>) =>
      feedback.businessCreateFeedback({ data: { type: 'feedbacks', attributes } }),
    outlivesScreen: true,
  }),

  // — businesses, their merchants and units
  requestCustomerCreation: define({
    send: ({
      activeCustomerId,
      ...attributes
    }: { activeCustomerId: string } & AttributesOf<typeof customer.businessRequestCustomerCreation>) =>
      customer.businessRequestCustomerCreation(activeCustomerId, {
        data: { type: 'request-customer-creation', attributes },
      }),
  }),
  trackCustomerOrigin: define({
    send: ({
      parentCustomerUuid,
      tracking,
    }: { parentCustomerUuid: string } & AttributesOf<typeof customer.businessCreateCustomerTracking>) =>
      customer.businessCreateCustomerTracking(parentCustomerUuid, {
        data: { type: 'customers', attributes: { tracking } },
      }),
    ignoresConnection: true,
  }),
  patchCustomer: define({
    key: customerMutationKeys.businessPatchCustomer,
    send: ({
      customerUuid,
      attributes,
    }: {
      customerUuid: string
      attributes: AttributesOf<typeof customer.businessPatchCustomer>
    }) => customer.businessPatchCustomer(customerUuid, { data: { type: 'customers', attributes } }),
  }),
  createCustomerAsOwner: define({
    key: customerMutationKeys.businessCreateCustomerAsOwner,
    send: (attributes: AttributesOf<typeof customer.businessCreateCustomerAsOwner>) =>
      customer.businessCreateCustomerAsOwner({ data: { type: 'customers', attributes } }),
  }),
  createCustomerBusinessUnit: define({
    key: customerMutationKeys.businessCreateCustomerBusinessUnit,
    send: ({
      customerUuid,
      attributes,
    }: {
      customerUuid: string
      attributes: AttributesOf<typeof customer.businessCreateCustomerBusinessUnit>
    }) =>
      customer.businessCreateCustomerBusinessUnit(customerUuid, {
        data: { type: 'customer-business-units', attributes },
      }),
  }),
  linkMerchant: define({
    key: customerMutationKeys.businessCustomerLinkMerchant,
    send: ({
      merchantUuid,
      parentCustomerUuid,
      attributes,
    }: {
      merchantUuid: string
      parentCustomerUuid: string
      attributes: AttributesOf<typeof customer.businessCustomerLinkMerchant>
    }) =>
      customer.businessCustomerLinkMerchant(parentCustomerUuid, merchantUuid, {
        data: { type: 'customer-parents', attributes },
      }),
  }),
  createOwnMerchant: define({
    key: customerMutationKeys.businessCreateNewConnectedMerchantNonApi,
    send: ({
      attributes,
      customerUuid,
    }: {
      attributes: AttributesOf<typeof customer.businessCreateNewConnectedMerchantNonApi>
      customerUuid: string
    }) =>
      customer.businessCreateNewConnectedMerchantNonApi(customerUuid, {
        data: { type: 'customer-with-merchants', attributes },
      }),
  }),
  deleteCustomerParent: define({
    key: customerMutationKeys.businessDeleteCustomerParent,
    send: ({ customerParentUuid }: { customerParentUuid: string }) =>
      customerParent.businessDeleteCustomerParent(customerParentUuid),
    outlivesScreen: true,
  }),
  patchCustomerBusinessUnit: define({
    key: customerMutationKeys.businessPatchCustomerBusinessUnits,
    send: ({
      customerBusinessUnitUuid,
      attributes,
    }: {
      customerBusinessUnitUuid: string
      attributes: AttributesOf<typeof customerBusinessUnit.businessPatchCustomerBusinessUnits>
    }) =>
      customerBusinessUnit.businessPatchCustomerBusinessUnits(customerBusinessUnitUuid, {
        data: { type: 'customer-business-units', attributes },
      }),
  }),

  // — team and invitations
  createTeamInvitation: define({
    key: teamMutationKeys.businessCreateTeamMemberInvitation,
    send: (attributes: AttributesOf<typeof teamInvitations.businessCreateTeamMemberInvitation>) =>
      teamInvitations.businessCreateTeamMemberInvitation({
        data: { type: 'team-member-invitations', attributes },
      }),
  }),
  deleteTeamMember: define({
    key: teamMutationKeys.businessDeleteCustomerTeamMember,
    send: ({ parentCustomerUuid, userUuid }: { parentCustomerUuid: string; userUuid: string }) =>
      customer.businessDeleteCustomerTeamMember(parentCustomerUuid, userUuid),
  }),
  acceptTeamInvitation: define({
    key: teamMutationKeys.acceptTeamMemberInvitation,
    send: ({ token }: { token: string }) => teamInvitations.acceptTeamMemberInvitation(token),
    ignoresConnection: true,
  }),
  acceptMerchantInvitation: define({
    key: teamMutationKeys.businessAcceptMerchantCustomerInvitation,
    send: ({
      parentCustomerUuid,
      customerInvitationUuid,
    }: {
      parentCustomerUuid: string
      customerInvitationUuid: string
    }) =>
      customerInvitations.businessAcceptMerchantCustomerInvitation(customerInvitationUuid, {
        data: { type: 'customer-invitations', attributes: { parentCustomerUuid } },
      }),
  }),
}

export type ChangeName = keyof typeof changes
export type VariablesOf<Name extends ChangeName> = Parameters<(typeof changes)[Name]['send']>[0]
export type AnswerOf<Name extends ChangeName> = Awaited<ReturnType<(typeof changes)[Name]['send']>>
