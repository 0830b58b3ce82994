import { ownUnit } from '../access.ts'
import { productView } from '../catalogue.ts'
import { addItem, changeItems, createList, findItems, removeItems, renameList } from '../lists.ts'
import { dayOf, listOf, pageOf, sortOf, textOf } from '../query.ts'
import { answer, attributes, done, Refusal, type Route, record, route } from '../service.ts'
import { ownList } from './access.ts'

const itemsPath = '/shop/shopping-lists/:list/items'

export const listRoutes: Route[] = [
  route('GET', '/shop/customers/:unit/shopping-lists', call => {
    const { unit } = call.params
    ownUnit(call, unit)
    const lists = Object.entries(call.world.store.lists).filter(([, list]) => list.unit === unit)
    const data = lists.map(([id, { name, clientReadOnly, items }]) =>
      record('shopping-lists', id, { name, numberOfItems: items.length, clientReadOnly }),
    )
    return answer(data)
  }),
  route('POST', '/shop/shopping-lists', call => {
    const { customerBusinessUnitUuid: unit, name } = attributes<{
      customerBusinessUnitUuid: string
      name: string
    }>(call)
    ownUnit(call, unit)
    const id = createList(call.world, unit, name)
    const list = { name, numberOfItems: 0, clientReadOnly: false }
    return answer(record('shopping-lists', id, list))
  }),
  route('PATCH', '/shop/shopping-lists/:list', call => {
    const list = ownList(call)
    renameList(call.world, call.params.list ?? '', list, attributes<{ name: string }>(call).name)
    return done()
  }),
  route('DELETE', '/shop/shopping-lists/:list', call => {
    ownList(call)
    delete call.world.store.lists[call.params.list ?? '']
    return done()
  }),
  route('GET', itemsPath, call => {
    const { query, world } = call
    const { items, aggregations } = findItems(world, ownList(call), {
      text: textOf(query, 'filter[multiField]'),
      quickFilters: listOf(query, 'filter[quickFilterCategory]'),
      sort: sortOf(query, ['customSorting', '-customSorting', 'name', '-name']),
      day: dayOf(query.deliveryDate),
    })
    const page = pageOf(query, items, 25)
    const withProducts = listOf(query, 'include').includes('products')
    const data = page.items.map(({ id, product, ...item }) =>
      record('shopping-list-item', id, {
        ...item,
        ...(withProducts && { product: productView(product) }),
      }),
    )
    return answer(data, { meta: { ...page.meta, aggregations }, links: {} })
  }),
  route('POST', itemsPath, call => {
    const { directSku, shoppingListItemId, plannedQuantity } = attributes<{
      directSku: string
      shoppingListItemId: string
      plannedQuantity: number
    }>(call)
    const item = { id: shoppingListItemId, directSku, plannedQuantity: plannedQuantity ?? 0 }
    addItem(call.world, ownList(call), item)
    return answer(record('shopping-list-item', item.id, { directSku, plannedQuantity: item.plannedQuantity }))
  }),
  route('PATCH', itemsPath, call => {
    changeItems(call.world, ownList(call), attributes(call))
    return done()
  }),
  route('POST', `${itemsPath}/delete`, call => {
    removeItems(ownList(call), attributes(call))
    return done()
  }),
  route('DELETE', `${itemsPath}/:item`, call => {
    const removed = removeItems(ownList(call), [call.params.item ?? ''])
    if (removed === 0) throw new Refusal(404, `Shopping list item ${call.params.item} not found`)
    return done()
  }),
]
