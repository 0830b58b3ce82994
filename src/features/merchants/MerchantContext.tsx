import type { Connection, Merchant, Unit } from '@brenvo/api-client'
import { type ReactNode, useEffect, useState } from 'react'
import { useGetCustomerWithMerchantConnections } from '../../data/customerHooks'
import { createFieldContext } from '../../services/fieldContext'
import { AuthenticationState, useAuthenticationState } from '../../services/signInState'
import {
  type Customer,
  getIdsFromStorage,
  idsOf,
  isSameSelection,
  resolveSelection,
  saveIdsToStorage,
} from './activeSelection'

export type CustomerDetails = {
  customerList: Customer[]
  activeCustomer?: Customer
  activeMerchantConnection?: Connection
  activeMerchant?: Merchant
  activeBusinessUnit?: Unit
  isSoleCustomer: boolean
  userHasParentCustomers: boolean
  userHasMerchantsConnected: boolean
  isActiveMerchantDeactivated: boolean
  activeSelectionHasChatEnabled: boolean
  loading: boolean
  didFailed: boolean
  refetchCustomerList: () => void
  setActiveMerchantSelection: (customerId: string, connectionId: string, unitId: string) => void
}

export type MerchantContextValue = { customerDetails: CustomerDetails }

const [Provider, useFields] = createFieldContext<MerchantContextValue>('MerchantContext')
export const useMerchantContext = useFields

export function MerchantContextProvider({ children }: { children: ReactNode }) {
  const customerDetails = useCustomerDetails()
  return <Provider value={{ customerDetails }}>{children}</Provider>
}

const none: Customer[] = []

function useCustomerDetails(): CustomerDetails {
  const { authenticationState } = useAuthenticationState()
  const isSignedIn = authenticationState === AuthenticationState.AUTHENTICATED
  const { data, isLoading, isError, refetch } = useGetCustomerWithMerchantConnections({ enabled: isSignedIn })
  const customerList = (isSignedIn && data) || none
  const [wanted, setWanted] = useState(getIdsFromStorage)
  const { customer, connection, unit } = resolveSelection(customerList, wanted)

  // What was picked because the old choice is gone is the new choice, also after a restart.
  useEffect(() => {
    const picked = idsOf({ customer, connection, unit })
    if (customer && !isSameSelection(picked, getIdsFromStorage())) saveIdsToStorage(picked)
  }, [customer, connection, unit])

  return {
    customerList,
    activeCustomer: customer,
    activeMerchantConnection: connection,
    activeMerchant: connection?.merchant,
    activeBusinessUnit: unit,
    isSoleCustomer: customerList.length === 1,
    userHasParentCustomers: customerList.length > 0,
    userHasMerchantsConnected: customerList.some(({ attributes }) =>
      attributes.merchantConnections.some(({ customerConnectionStatus }) => customerConnectionStatus),
    ),
    isActiveMerchantDeactivated: connection?.customerConnectionStatus === 'DEACTIVATED',
    activeSelectionHasChatEnabled: connection?.shopSettings?.chatEnabled ?? false,
    loading: isLoading,
    didFailed: isError,
    refetchCustomerList: () => void refetch(),
    setActiveMerchantSelection: (customerId, merchantConnectionId, customerBusinessUnitId) => {
      const ids = { customerId, merchantConnectionId, customerBusinessUnitId }
      saveIdsToStorage(ids)
      setWanted(ids)
    },
  }
}
