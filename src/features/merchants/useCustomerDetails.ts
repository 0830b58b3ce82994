import type { Connection, Merchant, Unit } from '@brenvo/api-client'
import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import { useGetCustomerWithMerchantConnections } from '../../data/customerHooks'
import { ConnectionStatus, useConnectionStatus } from '../../services/connection'
import { logError } from '../../services/logging'
import { AuthenticationState, useAuthenticationState } from '../../services/signInState'
import { stableEmptyArray } from '../../utils/constants'
import {
  type Customer,
  findUsableShop,
  idsOf,
  isSameSelection,
  resolveSelection,
  type Selection,
  type SelectionIds,
} from './activeSelection'
import { isMerchantDeactivated } from './connectionState'
import { removeIdsFromStorage, saveIdsToStorage, useStoredIds } from './storedSelection'

/** For whom the person works, and for which of them the app works now. */
export type CustomerDetails = {
  customerList: Customer[]
  activeCustomer?: Customer
  activeMerchantConnection?: Connection
  activeMerchant?: Merchant
  activeBusinessUnit?: Unit
  isCustomerInitialized: boolean
  isSoleCustomer: boolean
  userHasParentCustomers: boolean
  userHasMerchantsConnected: boolean
  isActiveMerchantDeactivated: boolean
  activeSelectionHasChatEnabled: boolean
  /** Somebody is signed in, and it is known for whom he works, if for nobody. */
  isCustomerListKnown: boolean
  /** The first list is on its way. */
  loading: boolean
  /** Any list is on its way. */
  customerListLoading: boolean
  didFailed: boolean
  /** Of the last reading. */
  error: Error | null
  refetchCustomerList: () => Promise<unknown>
  /**
   * Switches the shop; "" stands for a missing id. With `fallback` false, ids that the list doesn't hold yet wait for
   * the next one; otherwise the first usable shop takes their place.
   */
  setActiveMerchantSelection: (
    customerId: string,
    merchantConnectionId: string,
    customerBusinessUnitId: string,
    fallback?: boolean,
  ) => void
  /**
   * Each names one part of the shop; the others follow it, so that no unit ever stands under another merchant. Where
   * nothing can be ordered from, the shop stays.
   */
  setActiveMerchant: (merchant: Merchant) => void
  setActiveMerchantConnection: (connection: Connection) => void
  setActiveBusinessUnit: (unit: Unit) => void
}

export function useCustomerDetails(): CustomerDetails {
  const { data, customerList, didFailed, ...query } = useCustomerList()
  const { selection, setActiveMerchantSelection } = useActiveSelection(data)
  const { customer, connection, unit } = selection
  const switchTo = (fits: (shop: Required<Selection>) => boolean) => {
    const shop = findUsableShop(customerList, selection, fits)
    if (!shop) return
    const { customerId, merchantConnectionId, customerBusinessUnitId } = idsOf(shop)
    setActiveMerchantSelection(customerId, merchantConnectionId, customerBusinessUnitId)
  }

  return {
    customerList,
    activeCustomer: customer,
    activeMerchantConnection: connection,
    activeMerchant: connection?.merchant,
    activeBusinessUnit: unit,
    isCustomerInitialized: customer !== undefined,
    isSoleCustomer: customerList.length === 1,
    userHasParentCustomers: customerList.length > 0,
    userHasMerchantsConnected: customerList.some(({ attributes }) =>
      attributes.merchantConnections.some(({ customerConnectionStatus }) => customerConnectionStatus),
    ),
    isActiveMerchantDeactivated: isMerchantDeactivated(connection?.customerConnectionStatus),
    activeSelectionHasChatEnabled: connection?.shopSettings?.chatEnabled ?? false,
    isCustomerListKnown: data !== undefined,
    loading: query.isLoading,
    customerListLoading: query.isFetching || !(data || didFailed),
    didFailed,
    error: query.error,
    refetchCustomerList: query.refetch,
    setActiveMerchantSelection,
    setActiveMerchant: ({ merchantBusinessUnitUuid }) =>
      switchTo(shop => shop.connection.merchant.merchantBusinessUnitUuid === merchantBusinessUnitUuid),
    setActiveMerchantConnection: ({ merchantConnectionId }) =>
      switchTo(shop => shop.connection.merchantConnectionId === merchantConnectionId),
    setActiveBusinessUnit: ({ customerBusinessUnitUuid }) =>
      switchTo(shop => shop.unit.customerBusinessUnitUuid === customerBusinessUnitUuid),
  }
}

function useCustomerList() {
  const { authenticationState } = useAuthenticationState()
  const { connectionStatus } = useConnectionStatus()
  const isSignedIn = authenticationState === AuthenticationState.AUTHENTICATED
  const query = useGetCustomerWithMerchantConnections({ enabled: isSignedIn })
  const { error, isFetching, refetch } = query
  // the cache is emptied a moment after the sign-out
  const data = isSignedIn ? query.data : undefined
  // at the start of the app, the request waits until the connection is known
  const isLoading =
    isSignedIn && query.isPending && connectionStatus !== ConnectionStatus.NO_INTERNET_CONNECTION

  const failure = connectionStatus === ConnectionStatus.HAS_INTERNET_CONNECTION ? error : null
  const hasNone = isSignedIn && !isLoading && !data
  useEffect(() => {
    if (failure) logError(`ERROR -> useGetCustomerWithMerchantConnections -> ${failure}`)
  }, [failure])
  useEffect(() => {
    if (hasNone) logError('Error while setting customer details -> data or customers data is empty')
  }, [hasNone])

  return {
    data,
    customerList: data ?? (stableEmptyArray as Customer[]),
    didFailed: isSignedIn && Boolean(failure || hasNone),
    error,
    isLoading,
    isFetching,
    refetch,
  }
}

function useActiveSelection(customers: Customer[] | undefined) {
  const picked = useStoredIds()
  const [before, setBefore] = useState<{ customers?: Customer[]; selection: Selection }>()
  const meanwhile = before && before.customers === customers ? before.selection : undefined
  const selection = resolveSelection(customers ?? stableEmptyArray, picked, meanwhile)
  const isWaiting = selection === meanwhile

  // Whoever adds a unit switches to it after a while, with what he read before.
  const newest = useRef({ customers, selection })
  useLayoutEffect(() => {
    newest.current = { customers, selection }
  })

  // What takes the place of a shop that is gone is the new choice, also after a restart.
  useEffect(() => {
    if (!customers || isWaiting) return
    if (customers.length === 0) {
      logError(
        'Error in _useCustomerDetails.handleActiveSelectionBasedOnFirstConnection —> user has no parent customer',
      )
      removeIdsFromStorage()
    } else if (!isSameSelection(idsOf(selection), picked)) saveIdsToStorage(idsOf(selection))
  }, [customers, isWaiting, selection, picked])

  return {
    selection,
    setActiveMerchantSelection(
      customerId: string,
      merchantConnectionId: string,
      customerBusinessUnitId: string,
      fallback = true,
    ) {
      const ids: SelectionIds = { customerId, merchantConnectionId, customerBusinessUnitId }
      setBefore(fallback ? undefined : newest.current)
      saveIdsToStorage(ids)
    },
  }
}
