import { useActiveCartQuery } from './useActiveCartQuery'

export const useHasCartItems = (): boolean => Boolean(useActiveCartQuery().data?.cartItems.length)
