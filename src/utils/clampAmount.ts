import { MAX_ADD_TO_CART_VALUE } from './constants'

const MAX_LENGTH = String(MAX_ADD_TO_CART_VALUE).length

/** The amount that a person typed. What is too long counts as the most that can be ordered. */
export function clampAmount(text: string): number {
  if (text.length > MAX_LENGTH) return MAX_ADD_TO_CART_VALUE
  return Number.parseInt(text, 10) || 0
}
