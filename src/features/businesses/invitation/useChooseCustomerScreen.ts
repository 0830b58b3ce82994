import { useEffect } from 'react'
import { useSubmit } from '../../../components/hooks/useSubmit'
import { showSnackbar } from '../../../components/snackbar/snackbar'
import type { ServiceError } from '../../../data/queryClient'
import { useAcceptMerchantCustomerInvitation } from '../../../data/teamHooks'
import { NavigationWrapper } from '../../../navigation/navigationRef'
import { Routes, type ScreenProps } from '../../../navigation/routes'
import { logError } from '../../../services/logging'
import { RegistrationStore } from '../../auth/registration/registrationStore'
import { useMerchantContext } from '../../merchants/MerchantContext'
import { isInvitationId, type Refusal, tellRefusal, UNUSABLE } from './invitationRules'

const showRefusal = (text: Refusal) => showSnackbar({ snackType: 'error', text })

export function useChooseCustomerScreen({ route, navigation }: ScreenProps<'CHOOSE_CUSTOMER_SCREEN'>) {
  const { customerInvitationUuid, customerName, street, houseNumber, zip, city } = route.params ?? {}
  const { customerDetails } = useMerchantContext(['customerDetails'])
  const { customerList, loading, didFailed, refetchCustomerList } = customerDetails
  useEffect(() => {
    void refetchCustomerList()
  }, [refetchCustomerList])

  const { mutateAsync, variables } = useAcceptMerchantCustomerInvitation({
    onSuccess: RegistrationStore.forgetInvitations,
    onError: ({ body }) =>
      logError(
        `Something went wrong while accepting merchant customer invitation -> ${JSON.stringify(body)}`,
      ),
  })
  const { submit, isSending } = useSubmit({
    async send(choice: Parameters<typeof mutateAsync>[0]) {
      const { data } = await mutateAsync(choice)
      await refetchCustomerList()
      return data.id
    },
    onSuccess: highlightedMerchantId => NavigationWrapper.resetToMerchantSelector({ highlightedMerchantId }),
    onLateSuccess: () => showSnackbar({ snackType: 'success', text: 'addMerchantSuccess.message' }),
    onFailure: error => tellRefusal((error as ServiceError).body, showRefusal),
  })

  return {
    customerList,
    loading,
    /** There may be businesses, but none is known: who isn't told so would create his own a second time. */
    isListMissing: didFailed && customerList.length === 0,
    isSending,
    acceptingId: isSending ? variables?.parentCustomerUuid : undefined,
    acceptInvite(parentCustomerUuid: string) {
      if (!isInvitationId(customerInvitationUuid)) return showRefusal(UNUSABLE)
      void submit({ parentCustomerUuid, customerInvitationUuid })
    },
    navigateToAddCustomer() {
      if (!isInvitationId(customerInvitationUuid)) return showRefusal(UNUSABLE)
      navigation.navigate(Routes.ACCEPT_INVITE_ADD_CUSTOMER_SCREEN, {
        customerInviteId: customerInvitationUuid,
        customerName,
        street,
        houseNumber,
        zip,
        city,
      })
    },
  }
}
