import type { QueryRecord } from '@brenvo/api-client'
import { useQuery } from '@tanstack/react-query'
import { changeHook } from './changeHook'
import {
  customerKeyFactory,
  feedbackReasonsKey,
  teamMemberInvitationKeyFactory,
  userNotificationsKey,
} from './keys'
import { queryClient } from './queryClient'
import { customerService } from './restClients'

const { customer, customerTeamMemberInvitations, feedbackReasons, notification } = customerService

/** Read each time a screen shows it, and forgotten when the screen closes. */
const neverKept = { staleTime: 0, gcTime: 0, refetchOnMount: 'always' } as const

export const useGetCustomerTeamMembersList = ({ customerUuid = '' }: { customerUuid?: string }) =>
  useQuery({
    queryKey: customerKeyFactory.getBusinessGetCustomerTeamMembersList(customerUuid),
    queryFn: () => customer.businessGetCustomerTeamMembersList(customerUuid),
    enabled: Boolean(customerUuid),
    ...neverKept,
  })

/** Which invitations are asked for; without it, all. */
type InvitationFilter = { filter?: QueryRecord }

export const useGetCustomerTeamMemberInvitationList = ({
  customerUuid = '',
  filter,
}: { customerUuid?: string } & InvitationFilter) =>
  useQuery({
    queryKey: teamMemberInvitationKeyFactory.businessGetCustomerTeamMemberInvitationList({
      customerUuid,
      filter,
    }),
    queryFn: () =>
      customerTeamMemberInvitations.businessGetCustomerTeamMemberInvitationList(customerUuid, filter),
    enabled: Boolean(customerUuid),
    ...neverKept,
  })

/** The members, in spite of the name; callers always reset both lists. */
export const resetTeamMemberInvitationsQuery = (customerUuid: string) =>
  queryClient.resetQueries({
    queryKey: customerKeyFactory.getBusinessGetCustomerTeamMembersList(customerUuid),
    exact: true,
  })

/** The invitations, as they were asked for. */
export const resetTeamMemberQuery = (asked: { customerUuid: string } & InvitationFilter) =>
  queryClient.resetQueries({
    queryKey: teamMemberInvitationKeyFactory.businessGetCustomerTeamMemberInvitationList(asked),
    exact: true,
  })

/** Has the members and the invitations of a business read from scratch. */
export function resetTeamLists(customerUuid: string) {
  void resetTeamMemberQuery({ customerUuid })
  void resetTeamMemberInvitationsQuery(customerUuid)
}

export const useCreateTeamMemberInvitation = changeHook('createTeamInvitation')
export const useDeleteCustomerTeamMember = changeHook('deleteTeamMember')
export const useAcceptTeamMemberInvitation = changeHook('acceptTeamInvitation')
export const useAcceptMerchantCustomerInvitation = changeHook('acceptMerchantInvitation')

/** The kinds of messages that the person can switch off. */
export const useGetUserNotificationList = (userId = '') =>
  useQuery({
    queryKey: userNotificationsKey(userId),
    queryFn: () => notification.businessGetUserNotificationList(userId),
    enabled: Boolean(userId),
    ...neverKept,
    select: ({ data }) => data ?? [],
  })

/** Writes into the list what the service has agreed to. */
export const showNotificationBlocked = (userId: string, notificationId: string, blocked: boolean) =>
  queryClient.setQueryData<Awaited<ReturnType<typeof notification.businessGetUserNotificationList>>>(
    userNotificationsKey(userId),
    list =>
      list?.data && {
        data: list.data.map(kind =>
          kind.id === notificationId ? { ...kind, attributes: { ...kind.attributes, blocked } } : kind,
        ),
      },
  )

export const usePostBlockedUserNotification = changeHook('blockNotification')
export const useDeleteBlockedUserNotification = changeHook('unblockNotification')

export const useGetFeedbackGeneralReasonsList = () =>
  useQuery({
    queryKey: feedbackReasonsKey,
    queryFn: () => feedbackReasons.businessGetFeedbackReasonsList(),
    retryOnMount: true,
  })
