import { useShownCart } from './useShownCart'

/** Whether something waits to be ordered. */
export const useHasCartItems = (): boolean => Boolean(useShownCart().data?.cartItems.length)
