/** Denied: not given yet, but the person may be asked. Blocked: only the system's settings can give it now. */
export type NotificationPermission = 'granted' | 'denied' | 'blocked'
