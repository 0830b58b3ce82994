// biome-ignore-all lint/performance/noBarrelFile: this is the namespace that the package publishes
export { ApiError } from '../core/ApiError'
export { CancelablePromise, CancelError } from '../core/CancelablePromise'
export { BaseHttpRequest } from '../core/client'
export * from './client'
export * from './constants'
export * from './endpoints'
