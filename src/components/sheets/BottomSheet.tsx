import { AnalyticsCore } from '@brenvo/analytics'
import { BottomSheetDRUMO, type BottomSheetProps } from '@brenvo/design-system'
import { useAnalyticsContext } from '../../services/AnalyticsContext'

/** The sheet of the app's sheet screens. Analytics learns who swipes it away. */
export function BottomSheet(props: Omit<BottomSheetProps, 'onCloseBySwiping'>) {
  const { analytics } = useAnalyticsContext(['analytics'])
  return (
    <BottomSheetDRUMO
      {...props}
      onCloseBySwiping={() => analytics?.track(AnalyticsCore.Events.swipeCloseBottomSheet)}
    />
  )
}
BottomSheet.Handle = BottomSheetDRUMO.Handle
BottomSheet.XButton = BottomSheetDRUMO.XButton
BottomSheet.InfoLabel = BottomSheetDRUMO.InfoLabel
