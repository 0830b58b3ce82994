// What a tool has changed is kept by the ids of the items, so an answer that comes meanwhile takes nothing of it.

type Item = { id: string; attributes: { plannedQuantity?: number } }

/** The items in the order that was made of them. What has come since stands on top. */
export function arrange<Row extends Item>(items: Row[], order: readonly string[] | undefined): Row[] {
  if (!order) return items
  const places = new Map(order.map((id, place) => [id, place]))
  const placeOf = ({ id }: Row) => places.get(id) ?? -1
  return [...items].sort((a, b) => placeOf(a) - placeOf(b))
}

export const isSameOrder = (items: readonly Item[], others: readonly Item[]) =>
  items.every(({ id }, place) => others[place]?.id === id)

export const prepareShoppingListItemsForUpdate = (items: readonly Item[]) =>
  items.map(({ id }, sort) => ({ sort, shoppingListItemUuid: id }))

export type Quantities = ReadonlyMap<string, number>

export const quantityOf = ({ id, attributes }: Item, typed?: Quantities) =>
  typed?.get(id) ?? attributes.plannedQuantity ?? 0

/** In the order of the list. */
export const changedQuantities = (items: readonly Item[], typed: Quantities) =>
  items
    .filter(item => quantityOf(item, typed) !== quantityOf(item))
    .map(item => ({ shoppingListItemUuid: item.id, plannedQuantity: quantityOf(item, typed) }))

/** Whether an item is ticked, in the order in which the items were first ticked. */
export type Ticks = ReadonlyMap<string, boolean>

export const toggle = (ticks: Ticks, id: string): Ticks => new Map(ticks).set(id, !ticks.get(id))

/** Without those that have left the list. */
export function tickedIds(items: readonly Item[], ticks: Ticks): string[] {
  const listed = new Set(items.map(({ id }) => id))
  return [...ticks.keys()].filter(id => ticks.get(id) && listed.has(id))
}
