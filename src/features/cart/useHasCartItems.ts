import { useActiveCartQuery } from './useActiveCartQuery'

/** Whether something waits to be ordered. */
export const useHasCartItems = (): boolean => Boolean(useActiveCartQuery().data?.cartItems.length)
