export type Piece = { text: string; isFound: boolean; start: number }

/** Cuts a sentence around each place where it says something. The words may come from outside: no pattern, no trick. */
export function findText(sentence: string, words: string): Piece[] {
  const pieces = words ? sentence.split(words) : [sentence]
  let start = 0
  return pieces
    .flatMap((text, index) => [
      ...(index > 0 ? [{ text: words, isFound: true }] : []),
      { text, isFound: false },
    ])
    .map(piece => {
      const placed = { ...piece, start }
      start += piece.text.length
      return placed
    })
    .filter(({ text }) => text !== '')
}
