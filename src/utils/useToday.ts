import { useSyncExternalStore } from 'react'
import { everyMinute } from './everyMinute'
import { formatDate } from './formatDate'

/** The device's date, as "2026-03-05". Whoever reads it is drawn anew at midnight. */
export const useToday = () => useSyncExternalStore(everyMinute, () => formatDate())
