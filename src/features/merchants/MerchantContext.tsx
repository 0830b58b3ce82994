import type { Hours, Offer, ShopSetting } from '@brenvo/api-client'
import type { ReactNode } from 'react'
import { useCreditBalance } from '../../data/creditHooks'
import { useBusinessGetDeliverySettings, useGetMerchant } from '../../data/customerHooks'
import { createFieldContext } from '../../services/fieldContext'
import { stableEmptyArray } from '../../utils/constants'
import { convertDeliveryDateISOToDate, type DeliveryDate } from '../../utils/deliveryDates'
import { formatDate } from '../../utils/formatDate'
import { PRICE_FORMAT_LOOKUP } from '../../utils/formatPrice'
import { useToday } from '../../utils/useToday'
import { isMerchantWithDeliveryDates } from './connectionState'
import { useCustomerDetails } from './useCustomerDetails'

type ShopSettings = Record<ShopSetting, boolean>

const initialShopSettings: ShopSettings = {
  deliveryDaysEnabled: false,
  chatEnabled: false,
  pricesEnabled: false,
  creditBalanceEnabled: false,
  paymentEnabled: false,
  requestCustomerCreationEnabled: false,
  deliveryDayChooserEnabled: false,
  pickupEnabled: false,
  sameDayPickupEnabled: false,
}

type MerchantContextValue = ReturnType<typeof useMerchantContextValue>

const [Provider, useFields] = createFieldContext<MerchantContextValue>('MerchantContext')

/** The shop that the app works for: `const { customerDetails } = useMerchantContext(['customerDetails'])`. */
export const useMerchantContext = useFields

export function MerchantContextProvider({ children }: { children: ReactNode }) {
  return <Provider value={useMerchantContextValue()}>{children}</Provider>
}

function useMerchantContextValue() {
  const customerDetails = useCustomerDetails()
  const { activeMerchantConnection: connection, activeMerchant, activeBusinessUnit } = customerDetails
  const { merchantUuid = '', customerUuid = '' } = connection ?? {}
  const customerBusinessUnitId = activeBusinessUnit?.customerBusinessUnitUuid ?? ''
  const settings = { ...initialShopSettings, ...connection?.shopSettings }

  const merchant = useGetMerchant({ merchantUuid })
  const hasDeliverySettings = Boolean(settings.deliveryDaysEnabled && merchantUuid && customerBusinessUnitId)
  const delivery = useBusinessGetDeliverySettings({
    merchantUuid,
    customerBusinessUnitId,
    enabled: hasDeliverySettings,
  })
  const hasCredit = Boolean(settings.creditBalanceEnabled && merchantUuid && customerUuid)
  const credit = useCreditBalance({ merchantUuid, childCustomerUuid: customerUuid, enabled: hasCredit })
  const today = useToday()

  const partner = merchant.data?.merchant?.attributes
  const pickupDates = toDeliveryDates(activeMerchant?.pickupDates)
  const isPickupToday = pickupDates[0] !== undefined && formatDate(pickupDates[0].date) === today
  const businessUnitDeliveryDates = toDeliveryDates(delivery.data?.data.attributes.deliveryDates)
  const merchantHasDeliveryDates = isMerchantWithDeliveryDates(activeMerchant?.key)

  return {
    ...settings,
    /** Changes with each reading of the list. Who only needs the shop's ids takes `useActiveShop`. */
    customerDetails,
    /** The business as the merchant knows it. */
    customerUuid,
    merchantUuid,
    customerBusinessUnitUuid: customerBusinessUnitId,
    merchantBusinessUnitUuid: activeMerchant?.merchantBusinessUnitUuid ?? '',
    didFail: customerDetails.didFailed || merchant.isError,
    isLoading: customerDetails.loading || merchant.isLoading || delivery.isLoading,
    activeMerchantDetails: {
      result: merchant.data,
      isLoading: merchant.isLoading,
      isError: merchant.isError,
      error: merchant.error,
      refetch: merchant.refetch,
    },
    /** Two partners have terms of their own, which each person accepts before ordering. */
    isZYTMerchant: partner?.isZYT === true,
    isQoVMerchant: partner?.isQoV === true,
    isPickupEnabled: settings.pickupEnabled,
    isDeliveryDaySelectorEnabled: settings.deliveryDayChooserEnabled,
    pickupDates,
    isSameDayPickupEnabled: settings.sameDayPickupEnabled && isPickupToday,
    businessUnitDeliveryDates,
    areBusinessUnitDeliveryDatesAvailable: businessUnitDeliveryDates.length > 0,
    merchantOpeningHours: activeMerchant?.serviceTimes ?? (stableEmptyArray as Hours[]),
    merchantPickupHours: activeMerchant?.pickupServiceTimes ?? (stableEmptyArray as Hours[]),
    merchantHasDeliveryDates,
    /** How many digits after the comma prices have, by the place where they stand. */
    priceFormatOnFrontend: PRICE_FORMAT_LOOKUP(merchantHasDeliveryDates),
    creditBalance: credit.data,
    refetchCreditBalance: credit.refetch,
    refetchDeliverySettings: delivery.refetch,
    refetchMerchantContext() {
      void customerDetails.refetchCustomerList()
      if (merchantUuid) void merchant.refetch()
      if (hasDeliverySettings) void delivery.refetch()
      if (hasCredit) void credit.refetch()
    },
  }
}

/** In the order in which the service offers them. */
function toDeliveryDates(offers: readonly Offer[] | undefined): DeliveryDate[] {
  if (!offers?.length) return stableEmptyArray
  return offers.flatMap(
    ({ date, deadline }) => convertDeliveryDateISOToDate({ date, deadLine: deadline }) ?? [],
  )
}
