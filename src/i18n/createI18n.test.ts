import { createI18n, mergeTexts } from './createI18n'

const german = {
  cart: { title: 'Warenkorb', item: '%{name} (%{amount} von %{amount})' },
  reasons: [null, 'Frage', 'Sonstiges'],
}

function instance() {
  const texts = createI18n<string>('de-DE', 'de-DE')
  texts.store({ 'de-DE': german, 'tr-TR': { cart: { title: 'Sepet' } } })
  return texts
}

test.each([
  ['a text', 'cart.title', {}, 'Warenkorb'],
  ['every placeholder', 'cart.item', { name: 'Cola', amount: 0 }, 'Cola (0 von 0)'],
  ['an undefined value', 'cart.item', { name: undefined, amount: 2 }, ' (2 von 2)'],
  [
    'a value that looks like a placeholder',
    'cart.item',
    { name: '%{amount}$&', amount: 1 },
    '%{amount}$& (1 von 1)',
  ],
  ['a missing value, leaving its placeholder', 'cart.item', { amount: 1 }, '%{name} (1 von 1)'],
  ['an index of a list', 'reasons.2', {}, 'Sonstiges'],
  ['an empty index', 'reasons.0', { defaultValue: 'Grund' }, 'Grund'],
  ['an index beyond the list', 'reasons.9', {}, '[reasons.9]'],
  ['a group', 'cart', { defaultValue: '' }, ''],
  ['a property of a text', 'cart.title.length', {}, '[cart.title.length]'],
  ['an inherited property', 'cart.constructor.name', {}, '[cart.constructor.name]'],
])('looks up %s', (_, key, options, expected) => {
  expect(instance().t(key, options)).toBe(expected)
})

test('uses only the dictionary of its locale, unless the fallback is enabled', () => {
  const texts = instance()
  texts.locale = 'tr-TR'
  expect(texts.t('cart.title')).toBe('Sepet')
  expect(texts.t('reasons.1')).toBe('[reasons.1]')
  texts.enableFallback = true
  expect(texts.t('reasons.1')).toBe('Frage')
})

test('merges remote texts into the built-in ones without changing the original dictionary', () => {
  const texts = instance()
  texts.store({ 'de-DE': { cart: { title: 'Korb', empty: 'Leer' }, reasons: ['', null, 'Anderes', 'Neu'] } })
  expect(texts.translations['de-DE']).toEqual({
    cart: { title: 'Korb', item: german.cart.item, empty: 'Leer' },
    reasons: ['', 'Frage', 'Anderes', 'Neu'],
  })
  expect(german.cart.title).toBe('Warenkorb')
  expect(texts.t('cart.title')).toBe('Korb')
})

test('ignores whatever is not a text in remote texts', () => {
  const remote = JSON.parse(`{
    "__proto__": { "polluted": "yes" }, "constructor": { "prototype": { "polluted": "yes" } },
    "cart": { "title": { "text": "x" }, "item": 5, "__proto__": { "polluted": "yes" } },
    "reasons": { "1": "x" }, "toString": "a text like any other", "status": 500
  }`)
  const result = mergeTexts(german, remote)
  expect(result).toEqual({ ...german, toString: 'a text like any other' })
  expect(result.polluted).toBeUndefined()
  expect(Object.hasOwn(result, 'constructor')).toBe(false)
  expect(({} as { polluted?: string }).polluted).toBeUndefined()
})

test.each([undefined, null, 'Not found', 404, ['a']])('stays the same when merged with %p', invalid => {
  expect(mergeTexts(german, invalid)).toEqual(german)
})
