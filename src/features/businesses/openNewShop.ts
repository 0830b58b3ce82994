import { isUsable, type Selection } from '../merchants/activeSelection'
import { switchShop } from '../merchants/switching/switchShop'

/**
 * Switches to a shop that the user has added, and calls `open`. If the shop isn't usable yet, the active one
 * stays. `onStay` is called instead if the user stays, because another form has unsaved input.
 */
export async function openNewShop(shop: Selection | undefined, open: () => unknown, onStay?: () => void) {
  if (!shop || !isUsable(shop)) await open()
  else if (!(await switchShop(shop, { open }))) onStay?.()
}
