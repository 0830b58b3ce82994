import { persistence } from '@/data/persistence'
import { createPaymentStore } from './payments'

/** The current user's payments in all shops. */
export const payments = createPaymentStore(persistence.payments)
