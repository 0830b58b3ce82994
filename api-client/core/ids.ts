/**
 * The id of one kind of thing. Any string will do, such as one from a link or the empty string, but not an id
 * of another kind. Declare ids with these types all the way: as a `string`, an id fits everywhere.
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
