import { isUsable, type Selection } from '../merchants/activeSelection'
import { switchShop } from '../merchants/switching/switchShop'

/**
 * Switches to a shop that the user has added, then calls `open`. If the shop isn't usable yet, only calls
 * `open`. If the user stays in another form with unsaved input, the shop isn't switched, and `onStay` is
 * called instead.
 */
export async function openNewShop(shop: Selection | undefined, open: () => unknown, onStay?: () => void) {
  if (!shop || !isUsable(shop)) await open()
  else if (!(await switchShop(shop, { open }))) onStay?.()
}
