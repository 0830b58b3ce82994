import { ownUnit } from './access.ts'
import { addItem } from './lists.ts'
import type { Multipart } from './requests.ts'
import { done, Refusal, type Route, route, type World } from './service.ts'
import { ownProduct } from './world/products.ts'

const LARGEST = 10 * 1024 * 1024

/** What is read from every document. */
const found = [
  { name: 'Spargel weiß', category: 'food', typePackagingUnit: 'piece', salesUnit: '5 kg' },
  { name: 'Erdbeeren', category: 'food', typePackagingUnit: 'cardboard', salesUnit: '10 x 500 g' },
  { name: 'Bergkäse', category: 'food', typePackagingUnit: 'piece', salesUnit: '1 kg' },
  { name: 'Rhabarbersaft', category: 'beverages', typePackagingUnit: 'box', salesUnit: '6 x 1 l' },
  { name: 'Teelichter', category: 'non-food', typePackagingUnit: 'cardboard', salesUnit: '50 Stück' },
]

function addFoundProducts(world: World, connection: string, listId: string | undefined) {
  const list = world.store.lists[listId ?? '']
  for (const fields of found) {
    const id = `own-${crypto.randomUUID()}`
    world.store.products[id] = ownProduct(id, connection, fields)
    if (list) addItem(world, list, { id: crypto.randomUUID(), directSku: id, plannedQuantity: 0 })
  }
}

export const routes: Route[] = [
  route('POST', '/upload/:unit/upload-documents', call => {
    const unit = ownUnit(call, call.params.unit)
    const { files, fields } = call.body as Multipart
    if (!files?.length) throw new Refusal(400, 'documents missing')
    if (files.reduce((sum, { size }) => sum + size, 0) > LARGEST) throw new Refusal(413, 'Too large')
    const { world } = call
    unit.documentProcessing = true
    world.after(world.store.settings.documentSeconds * 1000, () => {
      unit.documentProcessing = false
      addFoundProducts(world, unit.connection, fields.shoppingListUuid?.[0])
    })
    return done()
  }),
]
