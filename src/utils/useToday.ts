import { useSyncExternalStore } from 'react'
import { everyMinute } from './everyMinute'

const today = () => new Date().toDateString()

/** The day of the device's calendar, as `toDateString` writes it. Whoever shows it is drawn anew at midnight. */
export const useToday = () => useSyncExternalStore(everyMinute, today)
