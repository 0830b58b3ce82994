export type Texts = { readonly [key: string]: Texts | string | readonly (string | null)[] }
export type TextValues = { [name: string]: string | number | null | undefined }

/** What a lookup may be given: the values of the text's placeholders, and what to show if there is no text. */
export type LookupOptions = TextValues & { defaultValue?: string }

/** The texts of one moment: the dictionaries, and the locale whose dictionary is searched. */
export type TextInstance<Key extends string = string> = {
  locale: string
  defaultLocale: string
  /** Off: a key is searched in the dictionary of `locale` alone. On: then also in that of `defaultLocale`. */
  enableFallback: boolean
  readonly translations: { readonly [locale: string]: Texts }
  t: Lookup<Key>
  /** Lays dictionaries, named by their locale, over those that are already there. */
  store: (dictionaries: { readonly [locale: string]: unknown }) => void
}

/** A key that is built from a value of a server may be missing, so it needs a default. */
type Lookup<Key extends string = string> = {
  (key: Key, options?: LookupOptions): string
  (key: string, options: LookupOptions & { defaultValue: string }): string
}

export function createTextInstance<Key extends string>(locale: string, defaultLocale: string) {
  const translations: { [locale: string]: Texts } = {}
  const texts: TextInstance<Key> = {
    locale,
    defaultLocale,
    enableFallback: false,
    translations,
    t: (key: string, options: LookupOptions = {}) => {
      const text =
        textAt(translations[texts.locale], key) ??
        (texts.enableFallback ? textAt(translations[texts.defaultLocale], key) : undefined)
      return text === undefined ? (options.defaultValue ?? `[${key}]`) : fill(text, options)
    },
    store: dictionaries => {
      for (const [tag, dictionary] of Object.entries(dictionaries)) {
        translations[tag] = layOver(translations[tag], dictionary)
      }
    },
  }
  return texts
}

/** The text at a key of one dictionary. Lists are read like groups: the last part of the key is the position. */
function textAt(texts: Texts | undefined, key: string): string | undefined {
  let found: unknown = texts
  for (const part of key.split('.')) {
    if (!isObject(found) || !Object.hasOwn(found, part)) return undefined
    found = found[part]
  }
  return typeof found === 'string' ? found : undefined
}

/** One pass over the text, so that a "%{…}" inside a value (a product's name, say) stays as it is. */
function fill(text: string, values: TextValues): string {
  return text.replace(/%\{(\w+)\}/g, (placeholder, name) =>
    Object.hasOwn(values, name) ? String(values[name] ?? '') : placeholder,
  )
}

/**
 * The base with the texts of another dictionary laid over it, leaf by leaf; the base stays untouched.
 * The other one may come from the network: whatever is neither a text, a list of texts nor a group of them
 * is left out, and a group never takes the place of a text or the other way round.
 */
export function layOver(base: Texts | undefined, over: unknown): Texts {
  const result: { [key: string]: Texts[string] } = { ...base }
  if (!isObject(over) || Array.isArray(over)) return result
  for (const [key, value] of Object.entries(over)) {
    if (unsafeKeys.has(key)) continue
    const present = Object.hasOwn(result, key) ? result[key] : undefined
    if (typeof value === 'string') {
      if (present === undefined || typeof present === 'string') result[key] = value
    } else if (Array.isArray(value)) {
      if (present === undefined || Array.isArray(present)) result[key] = layListOver(present ?? [], value)
    } else if (isObject(value)) {
      if (present === undefined || isGroup(present)) result[key] = layOver(present, value)
    }
  }
  return result
}

function layListOver(base: readonly (string | null)[], over: unknown[]): (string | null)[] {
  const length = Math.max(base.length, over.length)
  return Array.from({ length }, (_, position) => {
    const text = over[position]
    return typeof text === 'string' ? text : (base[position] ?? null)
  })
}

const unsafeKeys = new Set(['__proto__', 'constructor', 'prototype'])

function isObject(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null
}

function isGroup(value: Texts[string]): value is Texts {
  return isObject(value) && !Array.isArray(value)
}
