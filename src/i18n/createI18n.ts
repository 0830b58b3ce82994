export type Texts = { readonly [key: string]: Texts | string | readonly (string | null)[] }
export type TextValues = { [name: string]: string | number | null | undefined }

/** The values of the text's placeholders, and optionally what to return if the key has no text. */
export type LookupOptions = TextValues & { defaultValue?: string }

/** The dictionaries, and the locale whose texts `t` returns. A change of language creates a new instance. */
export type I18n<Key extends string = string> = {
  locale: string
  defaultLocale: string
  /** Whether `t` uses the dictionary of `defaultLocale` for keys that are missing in that of `locale`. */
  enableFallback: boolean
  readonly translations: { readonly [locale: string]: Texts }
  t: Lookup<Key>
  /** Merges dictionaries, by locale, into the existing ones. */
  store: (dictionaries: { readonly [locale: string]: unknown }) => void
}

/** A key that is built from a service's value may be missing, so it needs a `defaultValue`. */
type Lookup<Key extends string = string> = {
  (key: Key, options?: LookupOptions): string
  (key: string, options: LookupOptions & { defaultValue: string }): string
}

export function createI18n<Key extends string>(locale: string, defaultLocale: string) {
  const translations: { [locale: string]: Texts } = {}
  const texts: I18n<Key> = {
    locale,
    defaultLocale,
    enableFallback: false,
    translations,
    t: (key: string, options: LookupOptions = {}) => {
      const text =
        textAt(translations[texts.locale], key) ??
        (texts.enableFallback ? textAt(translations[texts.defaultLocale], key) : undefined)
      return text === undefined ? (options.defaultValue ?? `[${key}]`) : interpolate(text, options)
    },
    store: dictionaries => {
      for (const [tag, dictionary] of Object.entries(dictionaries)) {
        translations[tag] = mergeTexts(translations[tag], dictionary)
      }
    },
  }
  return texts
}

/** The text of a key in one dictionary. For a text in a list, the last part of the key is its index. */
function textAt(texts: Texts | undefined, key: string): string | undefined {
  let found: unknown = texts
  for (const part of key.split('.')) {
    if (!isObject(found) || !Object.hasOwn(found, part)) return undefined
    found = found[part]
  }
  return typeof found === 'string' ? found : undefined
}

/** Replaces the placeholders in one pass, so that a "%{…}" in a value (a product's name, say) is kept. */
function interpolate(text: string, values: TextValues): string {
  return text.replace(/%\{(\w+)\}/g, (placeholder, name) =>
    Object.hasOwn(values, name) ? String(values[name] ?? '') : placeholder,
  )
}

/**
 * Returns `base` with the texts of `over` merged in, without changing `base` itself. Since `over` may come
 * from the network, whatever in it isn't a text, a list of texts or a group of texts is skipped, and a group
 * never replaces a text or vice versa.
 */
export function mergeTexts(base: Texts | undefined, over: unknown): Texts {
  const result: { [key: string]: Texts[string] } = { ...base }
  if (!isObject(over) || Array.isArray(over)) return result
  for (const [key, value] of Object.entries(over)) {
    if (unsafeKeys.has(key)) continue
    const existing = Object.hasOwn(result, key) ? result[key] : undefined
    if (typeof value === 'string') {
      if (existing === undefined || typeof existing === 'string') result[key] = value
    } else if (Array.isArray(value)) {
      if (existing === undefined || Array.isArray(existing)) result[key] = mergeLists(existing ?? [], value)
    } else if (isObject(value)) {
      if (existing === undefined || isGroup(existing)) result[key] = mergeTexts(existing, value)
    }
  }
  return result
}

function mergeLists(base: readonly (string | null)[], over: unknown[]): (string | null)[] {
  const length = Math.max(base.length, over.length)
  return Array.from({ length }, (_, index) => {
    const text = over[index]
    return typeof text === 'string' ? text : (base[index] ?? null)
  })
}

const unsafeKeys = new Set(['__proto__', 'constructor', 'prototype'])

function isObject(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null
}

function isGroup(value: Texts[string]): value is Texts {
  return isObject(value) && !Array.isArray(value)
}
