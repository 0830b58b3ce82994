import { type ReactNode, useState } from 'react'
import { createFieldContext } from '../../services/fieldContext'
import { useMerchantContext } from '../merchants/MerchantContext'
import { useTutorialContext } from './TutorialContext'

/** "SEEN" lasts until the app ends. */
export type NewLookModalStatus = 'NOT_NEEDED' | 'PENDING' | 'SEEN'

const [Provider, useFields] = createFieldContext<{
  status: NewLookModalStatus
  setNewLookModalSeen: () => void
}>('NewLookModalContext')

/** Who already orders somewhere is asked before the tour starts; whether that is still due. */
export const useNewLookModalContext = useFields

export function NewLookModalContextProvider({ children }: { children: ReactNode }) {
  const tour = useTutorialContext(['status'])
  const { customerDetails } = useMerchantContext(['customerDetails'])
  const [seen, setSeen] = useState<NewLookModalStatus>('PENDING')
  const isNeeded =
    tour.status === 'PENDING' &&
    customerDetails.userHasParentCustomers &&
    customerDetails.userHasMerchantsConnected
  const setNewLookModalSeen = () => setSeen('SEEN')
  return (
    <Provider value={{ status: isNeeded ? seen : 'NOT_NEEDED', setNewLookModalSeen }}>{children}</Provider>
  )
}
