export type * from './core/types'
export * as CustomerService from './customer'
export type * from './customer/records'
