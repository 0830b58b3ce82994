import { useQueryClient } from '@tanstack/react-query'
import { type ReactNode, useState } from 'react'
import { useSingleRun } from '../../../components/hooks/useSingleRun'
import { usePopupContext } from '../../../components/popup/PopupContext'
import { POPUP_ID } from '../../../components/popup/popupIds'
import { showGenericError } from '../../../components/snackbar/errorMessages'
import { showSnackbar } from '../../../components/snackbar/snackbar'
import { promotionKeyFactory } from '../../../data/keys'
import { type PromotionBanner, useGetBannerList } from '../../../data/promotionHooks'
import { useChange } from '../../../data/useChange'
import { createFieldContext } from '../../../services/fieldContext'
import { logError } from '../../../services/logging'
import { ActionTypes, Synchronizer } from '../../../services/synchronizer'
import { useMerchantContext } from '../../merchants/MerchantContext'
import { useMerchantBannerContext } from '../useMerchantBannerContext'
import { consentStatus, needsConsent, type TOCStatus } from './consentStatus'

/** Both functions hold on to the shop that was active when they were read: a link may switch it beneath a popup. */
type ConsentBasedCampaigns = {
  TOCStatus: TOCStatus
  bannersWithoutAcceptedConsent: PromotionBanner[] | undefined
  handleTOCHaveBeenSeen: (campaignUuid: string) => void
  acceptConsentBasedCampaignTOC: (campaignUuid: string) => void
}

const [Provider, useFields] = createFieldContext<ConsentBasedCampaigns>('ConsentBasedCampaignContext')

/** The lotteries of the active shop in which the unit doesn't take part yet. */
export const useConsentBasedCampaignContext = useFields

export const popupIdOf = (campaignUuid: string) => POPUP_ID.CONSENT_BASED_CAMPAIGN + campaignUuid

export function ConsentBasedCampaignContextProvider({ children }: { children: ReactNode }) {
  const queryClient = useQueryClient()
  const { popupStateRef } = usePopupContext(['popupStateRef'])
  const { isCustomerListKnown } = useMerchantContext(['customerDetails']).customerDetails
  const shop = useMerchantBannerContext()
  const list = useGetBannerList({ merchantBannerContext: shop })
  const open = list.data?.filter(needsConsent)

  const [seenByShop, setSeenByShop] = useState<Record<string, string[]>>({})
  const shopKey = Object.values(shop ?? {}).join()

  const { mutateAsync, isPending } = useAcceptConsentBasedCampaignTOC({
    onSuccess(campaignUuid) {
      // the person may have closed this question, and be reading the next
      if (popupStateRef.current.id === popupIdOf(campaignUuid))
        Synchronizer.getInstance().dispatch({ type: ActionTypes.DISMISS_POPUP })
      void queryClient.invalidateQueries({ queryKey: promotionKeyFactory.bannerLists })
    },
  })

  const accept = useSingleRun(async (campaignUuid: string) => {
    if (shop)
      await mutateAsync({
        campaignUuid,
        customerBusinessUnitUuid: shop.customerBusinessUnitUuid,
      }).catch(() => undefined)
    else showGenericError()
  })

  const value: ConsentBasedCampaigns = {
    TOCStatus: consentStatus({
      isKnown: isCustomerListKnown && !(shop && list.isPending),
      isUpdating: isPending || list.isRefetching,
      open,
      seen: seenByShop[shopKey],
    }),
    bannersWithoutAcceptedConsent: open,
    handleTOCHaveBeenSeen: campaignUuid =>
      setSeenByShop(seen => ({ ...seen, [shopKey]: [...(seen[shopKey] ?? []), campaignUuid] })),
    acceptConsentBasedCampaignTOC: campaignUuid => void accept(campaignUuid),
  }
  return <Provider value={value}>{children}</Provider>
}

function useAcceptConsentBasedCampaignTOC({ onSuccess }: { onSuccess: (campaignUuid: string) => void }) {
  return useChange('acceptCampaignTerms', {
    onSuccess(_answer, { campaignUuid }) {
      showSnackbar({ snackType: 'success', text: 'consentBasedCampaign.submitSuccess' })
      onSuccess(campaignUuid)
    },
    onError(error) {
      showGenericError()
      logError(`Error in useAcceptConsentBasedCampaignTOC —> ${error}`)
    },
  })
}
