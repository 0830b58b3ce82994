import { findText } from './findText'

test.each([
  ['For help, contact us.', 'contact us', 'For help, [contact us].'],
  ['Here or here?', 'here', 'Here or [here]?'],
  ['Write (now) please', '(now', 'Write [(now]) please'],
  ['Nothing to find', '', 'Nothing to find'],
  ['here', 'here', '[here]'],
])('%s: "%s"', (sentence, words, marked) => {
  const pieces = findText(sentence, words)
  expect(pieces.map(({ text, isFound }) => (isFound ? `[${text}]` : text)).join('')).toBe(marked)
  expect(new Set(pieces.map(({ start }) => start)).size).toBe(pieces.length)
})
