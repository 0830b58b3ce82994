import { Keyboard } from 'react-native'
import { type SnackbarConfig, showSnackbar } from '../../components/snackbar/snackbar'
import { SyncFlags } from '../../services/monitoringQueue'
import { useActiveCart } from './useActiveCart'
import { useUpdateCartItemOffline } from './useUpdateCartItemOffline'

type Message = Pick<SnackbarConfig, 'text' | 'screenWithTabbar'>

/** Sends amounts to the active cart from outside it. After a refusal the cart puts itself right; the person is told. */
export const useChangeAmount = (refusal?: Message) =>
  useUpdateCartItemOffline({
    ...useActiveCart(),
    onCartUpdateSettled(flag) {
      if (flag !== SyncFlags.ERROR) return
      Keyboard.dismiss()
      showSnackbar({ snackType: 'error', text: 'merchantShopScreen.errorUpdateAmount', ...refusal })
    },
  })
