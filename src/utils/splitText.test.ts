import { splitAtContacts, splitAtText, splitAtTextInAnyCase, type TextPart } from './splitText'

const mark = (pieces: TextPart[]) =>
  pieces.map(({ text, isFound }) => (isFound ? `[${text}]` : text)).join('')

test.each([
  ['For help, contact us.', 'contact us', 'For help, [contact us].'],
  ['Here or here?', 'here', 'Here or [here]?'],
  ['Write (now) please', '(now', 'Write [(now]) please'],
  ['Nothing to find', '', 'Nothing to find'],
  ['here', 'here', '[here]'],
])('%s: "%s"', (sentence, words, marked) => {
  const pieces = splitAtText(sentence, words)
  expect(mark(pieces)).toBe(marked)
  expect(new Set(pieces.map(({ start }) => start)).size).toBe(pieces.length)
})

test.each([
  [
    'tr-TR',
    'Yeni müşteri ol',
    'Evet, YENİ MÜŞTERİ OL veya yeni müşteri ol',
    'Evet, [YENİ MÜŞTERİ OL] veya [yeni müşteri ol]',
  ],
  ['de-DE', 'Neu (hier)', 'Mit NEU (HIER) oder neu', 'Mit [NEU (HIER)] oder neu'],
])('%s: "%s" is found in any case', (locale, words, sentence, marked) => {
  expect(mark(splitAtTextInAnyCase(sentence, words, locale))).toBe(marked)
})

test.each([
  ['Ask us (Mon-Fri: 9-17 h).\nEmail: help@shop.example.', ['help@shop.example']],
  ['Call +49 (0)30 1234-567 or 030 / 123 456, 9-15 Uhr', ['+49 (0)30 1234-567', '030 / 123 456']],
  ['Write to 12345678@shop.example', ['12345678@shop.example']],
])('the contacts in %j', (text, contacts) => {
  const pieces = splitAtContacts(text)
  expect(pieces.filter(({ isFound }) => isFound).map(piece => piece.text)).toEqual(contacts)
  expect(pieces.map(piece => piece.text).join('')).toBe(text)
})
