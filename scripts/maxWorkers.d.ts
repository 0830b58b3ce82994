export const MAX_WORKERS: number
