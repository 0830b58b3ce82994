/** `start` is where the run begins in the whole text. */
type Run = { tag?: 'b' | 'tel' | 'mail'; text: string; start: number }

/** The runs of a text, in order. A tag that is never closed is a text like any other. */
export function splitTaggedText(text: string): Run[] {
  const runs: Run[] = []
  let cursor = 0
  for (const found of text.matchAll(/<(b|tel|mail)>(.*?)<\/\1>/gs)) {
    const [whole, tag, inner = ''] = found
    runs.push({ text: text.slice(cursor, found.index), start: cursor })
    runs.push({ tag: tag as Run['tag'], text: inner, start: found.index })
    cursor = found.index + whole.length
  }
  runs.push({ text: text.slice(cursor), start: cursor })
  return runs.filter(run => run.text !== '')
}
