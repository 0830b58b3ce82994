/**
 * The id of one kind of record. The compiler accepts plain strings for it, for example from a link, but no id
 * of another kind. So never declare such an id as a `string`: it would be accepted for all kinds.
 */
type Id<Kind extends string> = string & { readonly __kind?: Kind }

/** A business itself. */
export type BusinessId = Id<'business'>
/** A merchant's own record of a business, the "child". */
export type ChildCustomerId = Id<'child customer'>
/** The connection between a business and a merchant. */
export type ConnectionId = Id<'connection'>
/** A delivery address of a connection. */
export type UnitId = Id<'unit'>
export type MerchantId = Id<'merchant'>
/** The branch of a merchant that delivers. */
export type MerchantBranchId = Id<'merchant branch'>
