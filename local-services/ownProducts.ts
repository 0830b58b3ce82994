import type { Product } from './records.ts'
import type { World } from './service.ts'
import { type OwnFields, ownProduct } from './world/products.ts'

export type CreateInput = OwnFields & { merchantId: string; merchantConnectionId: string }
export type UpdateInput = OwnFields & { id: string }
type Result = { errors: string[]; newProductId?: string }

/** What the search still shows of products whose latest change hasn't reached it. */
const lagging = (world: World) =>
  world.memory('lagging products', () => new Map<string, { shown?: Product; changes: number }>())

/** The products as the search knows them. */
export function searchableProducts(world: World) {
  const late = lagging(world)
  return Object.values(world.store.products).flatMap(product => {
    const entry = late.get(product.directSku)
    return entry ? (entry.shown ?? []) : product
  })
}

/** Changes a product now and lets the search follow later. */
function change(world: World, id: string, next: Product) {
  const late = lagging(world)
  const entry = late.get(id) ?? { shown: world.store.products[id], changes: 0 }
  entry.changes++
  late.set(id, entry)
  world.store.products[id] = next
  world.after(world.store.settings.productDelay, () => {
    entry.shown = next
    if (--entry.changes === 0) late.delete(id)
  })
}

const fieldLimits = { name: 70, salesUnit: 25, typePackagingUnit: 20, merchantSku: 25, description: 120 }
const isValid = (input: Partial<OwnFields>) =>
  Boolean(input.name?.trim() && input.typePackagingUnit?.trim()) &&
  Object.entries(fieldLimits).every(
    ([field, limit]) => (input[field as keyof typeof fieldLimits]?.length ?? 0) <= limit,
  )

const isOwn = (product: Product | undefined): product is Product & { connection: string } =>
  Boolean(product?.connection)

const isSkuTaken = ({ store }: World, connection: string, merchantSku: string | undefined, except?: string) =>
  Object.values(store.products).some(
    product =>
      merchantSku &&
      product.connection === connection &&
      product.merchantSku === merchantSku &&
      product.directSku !== except,
  )

export function createOwnProduct(world: World, input: CreateInput): Result {
  const { merchantId, merchantConnectionId, ...fields } = input
  const connection = world.store.connections[merchantConnectionId]
  if (!isValid(input) || connection?.merchantUuid !== merchantId) return { errors: ['PRODUCT_DATA_INVALID'] }
  if (isSkuTaken(world, merchantConnectionId, fields.merchantSku))
    return { errors: ['PRODUCT_WITH_SKU_ALREADY_EXISTS'] }
  const id = `own-${crypto.randomUUID()}`
  change(world, id, ownProduct(id, merchantConnectionId, fields))
  return { errors: [], newProductId: id }
}

export function updateOwnProduct(world: World, { id, ...fields }: UpdateInput): Result {
  const product = world.store.products[id]
  if (!isOwn(product)) return { errors: ['PRODUCT_NOT_FOUND'] }
  if (!isValid(fields)) return { errors: ['PRODUCT_DATA_INVALID'] }
  if (isSkuTaken(world, product.connection, fields.merchantSku, id))
    return { errors: ['PRODUCT_WITH_SKU_ALREADY_EXISTS'] }
  change(world, id, ownProduct(id, product.connection, fields))
  return { errors: [] }
}

/** The product stays in search, lists and carts until the deletion has gone through. */
export function deleteOwnProduct(world: World, id: string): Result {
  const { store } = world
  if (!isOwn(store.products[id])) return { errors: ['PRODUCT_NOT_FOUND'] }
  world.after(store.settings.productDelay, () => {
    delete store.products[id]
    lagging(world).delete(id)
    for (const list of Object.values(store.lists))
      list.items = list.items.filter(item => item.directSku !== id)
    for (const cart of Object.values(store.carts)) cart.rows = cart.rows.filter(row => row.directSku !== id)
  })
  return { errors: [] }
}
