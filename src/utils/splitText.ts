export type TextPart = { text: string; isFound: boolean; start: number }

/** Splits a sentence at each occurrence of `words`, which are plain text, not a regular expression. */
export function splitAtText(sentence: string, words: string): TextPart[] {
  const parts = words ? sentence.split(words) : [sentence]
  return toTextParts(parts.flatMap((text, index) => (index > 0 ? [words, text] : [text])))
}

/** Like `splitAtText`, but regardless of case. */
export function splitAtTextInAnyCase(sentence: string, words: string, locale: string): TextPart[] {
  // regular expressions don't know that "İ" is the capital of the Turkish "i"
  const spellings = [words, words.toLocaleUpperCase(locale)].map(text =>
    text.replaceAll(/[$()*+.?[\\\]^{|}]/g, '\\$&'),
  )
  return toTextParts(sentence.split(new RegExp(`(${spellings.join('|')})`, 'i')))
}

/** An e-mail address, or a phone number: at least seven digits with the usual separators. */
const CONTACT = /([\w.+-]+@[\w-]+(?:\.[\w-]+)+|\+?\d(?:[ \u00a0()/-]{0,3}\d){6,})/

/** Splits a text at its e-mail addresses and phone numbers. */
export const splitAtContacts = (text: string): TextPart[] => toTextParts(text.split(CONTACT))

/** Expects the matches at odd indexes, where `split` returns them if its pattern has a group. */
function toTextParts(texts: string[]): TextPart[] {
  let start = 0
  return texts
    .map((text, index) => {
      const textPart = { text, isFound: index % 2 === 1, start }
      start += text.length
      return textPart
    })
    .filter(({ text }) => text !== '')
}
