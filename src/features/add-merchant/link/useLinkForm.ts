import { useNavigation } from '@react-navigation/native'
import { useState } from 'react'
import { useSubmit } from '../../../components/hooks/useSubmit'
import { showRefusal } from '../../../components/snackbar/errorMessages'
import { showSnackbar } from '../../../components/snackbar/snackbar'
import { fetchCustomerWithMerchantConnections, useCustomerLinkMerchant } from '../../../data/customerHooks'
import type { ServiceError } from '../../../data/queryClient'
import { NavigationWrapper } from '../../../navigation/navigationRef'
import { Routes } from '../../../navigation/routes'
import { logError } from '../../../services/logging'
import { ErrorHandler } from '../../../utils/ErrorHandler'
import { useCreateOnce } from '../../businesses/useCreateOnce'
import { useSwitchToNewShop } from '../../businesses/useSwitchToNewShop'
import { findLinkedShop } from './customerNumbers'
import { showLinkFailure } from './useMerchantToLink'

/** The numbers that are typed, and their way to the merchant. He alone knows which of them are right. */
export function useLinkForm(customerId: string, merchantId: string) {
  const navigation = useNavigation()
  const [numbers, setNumbers] = useState([''])
  const switchTo = useSwitchToNewShop()
  const { mutateAsync } = useCustomerLinkMerchant()
  const linkOnce = useCreateOnce(mutateAsync, async () => {
    const { data } = await fetchCustomerWithMerchantConnections()
    return findLinkedShop(data, { customerId, merchantUuid: merchantId, numbers })
  })

  const { submit, button } = useSubmit({
    isChanged: numbers.some(Boolean),
    question: { title: 'addMerchantScreen.backPopup.title', message: 'addMerchantScreen.backPopup.body' },
    send: () =>
      linkOnce({
        parentCustomerUuid: customerId,
        merchantUuid: merchantId,
        attributes: { merchantCustomerIds: numbers, forceNotify: false },
      }),
    onSuccess(shop) {
      if (!shop) return NavigationWrapper.toMerchantSelector()
      switchTo(shop)
      return NavigationWrapper.resetToAddMerchantSuccess()
    },
    onLateSuccess: shop =>
      showSnackbar({
        snackType: 'success',
        text: shop ? 'addMerchantSuccess.message' : 'merchantSelectorScreen.requestSent',
      }),
    onFailure(error, { isInFront }) {
      const { body } = error as ServiceError
      logError(`Error in AddEditApiMerchant.linkMerchant.onError —> ${JSON.stringify(body)}`)
      ErrorHandler.handleAPIErrors(
        body,
        {
          409: ({ detail }) => {
            if (detail?.includes('already exists')) showLinkedAlready()
          },
          422: ({ detail }) => {
            if (!isInFront || !detail?.includes('merchantCustomerId')) return showLinkFailure()
            navigation.navigate(Routes.ADD_MERCHANT_ERROR, {
              customerId,
              merchantId,
              invalidCustomerNumbers: numbers,
            })
          },
        },
        showLinkFailure,
      )
    },
  })

  return {
    numbers,
    onChange: (index: number, text: string) =>
      setNumbers(before => before.map((number, at) => (at === index ? text : number))),
    addNumber: () => setNumbers(before => [...before, '']),
    submit,
    button,
  }
}

const showLinkedAlready = () =>
  showRefusal(
    'businessUnitScreen.invalidCustomerNumber.sameCustomerNumber',
    'add-edit-api-merchant-connection-already-exists-error-snackbar',
  )
