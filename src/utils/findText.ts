export type Piece = { text: string; isFound: boolean; start: number }

/** Cuts a sentence around each place where it says something. The words may come from outside: no pattern, no trick. */
export function findText(sentence: string, words: string): Piece[] {
  const between = words ? sentence.split(words) : [sentence]
  return toPieces(between.flatMap((text, index) => (index > 0 ? [words, text] : [text])))
}

/** An e-mail address, or seven digits and more as phone numbers are written. */
const CONTACT = /([\w.+-]+@[\w-]+(?:\.[\w-]+)+|\+?\d(?:[ \u00a0()/-]{0,3}\d){6,})/

/** Cuts a text around its e-mail addresses and phone numbers. */
export const findContacts = (text: string): Piece[] => toPieces(text.split(CONTACT))

/** Every second text is one that was found. */
function toPieces(texts: string[]): Piece[] {
  let start = 0
  return texts
    .map((text, index) => {
      const piece = { text, isFound: index % 2 === 1, start }
      start += text.length
      return piece
    })
    .filter(({ text }) => text !== '')
}
