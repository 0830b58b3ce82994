/**
 * A read-only table of fixed values. It inherits nothing, so that a text from outside finds a member or nothing.
 * Members that are numbers also give back their name.
 */
export function constants<const Members extends Readonly<Record<string, string | number>>>(members: Members) {
  const table = Object.assign(Object.create(null), members)
  for (const [name, value] of Object.entries(members)) {
    if (typeof value === 'number') Object.defineProperty(table, value, { value: name })
  }
  return Object.freeze(table) as Readonly<Members> & {
    readonly [Name in keyof Members as Members[Name] & number]: Name
  }
}

/** Any value of such a table. */
export type ValueOf<Members> = Members[keyof Members]

type NameOf<Type extends string> = Type extends `${infer Head}-${infer Tail}`
  ? `${Uppercase<Head>}_${NameOf<Tail>}`
  : Uppercase<Type>

/** The `type` of a kind of record: `resource('cart-item').type.CART_ITEM` is "cart-item". */
export function resource<const Types extends readonly string[]>(...types: Types) {
  const members = Object.fromEntries(types.map(type => [type.replaceAll('-', '_').toUpperCase(), type]))
  return { type: constants(members) } as {
    readonly type: { readonly [Type in Types[number] as NameOf<Type>]: Type }
  }
}
