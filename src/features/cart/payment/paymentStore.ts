import { persistence } from '@/data/persistence'
import { createPayments } from './payments'

/** The current user's payments in all shops. */
export const payments = createPayments(persistence.payments)
