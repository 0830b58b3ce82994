import { Parser } from 'htmlparser2'
import { isHarmless } from '../../../../utils/links'

export type Look = {
  isBold?: boolean
  isItalic?: boolean
  isUnderlined?: boolean
  isStruck?: boolean
  url?: string
}
export type Run = { text: string; look: Look }
export type Paragraph = {
  runs: Run[]
  /** Inside how many lists it stands. */
  depth: number
  /** "•" or "2.", before the first paragraph of a list's entry. */
  marker?: string
}

/** What holds for all that stands inside a tag. */
type Scope = { look: Look; depth: number; isHidden?: boolean; numbering?: { last: number } }

const BOLD = /^(b|strong|th|dt|h[1-6])$/
const ITALIC = /^(i|em)$/
const STRUCK = /^(s|del|strike)$/
const LIST = /^(ul|ol)$/
const BLOCK = /^(p|div|section|article|blockquote|pre|hr|h[1-6]|ul|ol|li|dl|dt|dd|table|caption|tr)$/
const CELL = /^(td|th)$/
/** What stands inside these is not meant to be read. */
const HIDDEN = /^(script|style|title|template|iframe|object|svg|select|textarea)$/

/**
 * The words of a merchant's HTML, with the little of their look that we draw. Nothing else of it gets through: no
 * script, no picture, no style, no link that could do harm. However deeply its tags are nested, the result is flat.
 */
export function readMarkup(html: string): Paragraph[] {
  const paragraphs: Paragraph[] = []
  const around: Scope[] = []
  let scope: Scope = { look: {}, depth: 0 }
  let runs: Run[] = []
  let marker: string | undefined
  /** Blanks and line breaks count only once a word follows them. */
  let gap: Run | undefined

  /** The parser cuts a text at each entity; it stays one run, so that a link is one link. */
  function append(run: Run) {
    const last = runs.at(-1)
    if (last?.look === run.look) last.text += run.text
    else runs.push(run)
  }
  function write(text: string) {
    if (gap && runs.length > 0) append(gap)
    append({ text, look: scope.look })
    gap = undefined
  }
  function writeBlank() {
    gap ??= { text: ' ', look: scope.look }
  }
  function endParagraph() {
    if (runs.length === 0) return
    paragraphs.push({ runs, depth: scope.depth, marker })
    runs = []
    marker = undefined
  }

  new Parser({
    onopentag(tag, attributes) {
      if (!scope.isHidden) {
        if (BLOCK.test(tag)) endParagraph()
        if (CELL.test(tag)) writeBlank()
        if (tag === 'br') gap = { text: `${gap?.text.replace(' ', '') ?? ''}\n`, look: scope.look }
        if (tag === 'li') marker = scope.numbering ? `${++scope.numbering.last}.` : '•'
      }
      around.push(scope)
      scope = scopeInside(scope, tag, attributes.href?.trim())
    },
    ontext(text) {
      if (scope.isHidden) return
      // a no-break space is part of its word
      const spaced = text.replace(/[ \t\n\r\f]+/g, ' ')
      const words = spaced.replace(/^ | $/g, '')
      if (spaced.startsWith(' ')) writeBlank()
      if (words) write(words)
      if (spaced.endsWith(' ')) writeBlank()
    },
    onclosetag(tag) {
      if (BLOCK.test(tag) && !scope.isHidden) endParagraph()
      if (tag === 'li') marker = undefined
      scope = around.pop() ?? scope
    },
    onend: endParagraph,
  }).end(html)
  return paragraphs
}

function scopeInside(outer: Scope, tag: string, href: string | undefined): Scope {
  const look = {
    ...outer.look,
    ...(BOLD.test(tag) && { isBold: true }),
    ...(ITALIC.test(tag) && { isItalic: true }),
    ...(STRUCK.test(tag) && { isStruck: true }),
    ...(tag === 'u' && { isUnderlined: true }),
    ...(tag === 'a' && href && isHarmless(href) && { url: href }),
  }
  const list = LIST.test(tag) && { depth: outer.depth + 1, numbering: tag === 'ol' ? { last: 0 } : undefined }
  return { ...outer, ...list, look, isHidden: outer.isHidden || HIDDEN.test(tag) }
}
