/** "Crème" is found by "creme", "Weißbier" by "weissbier". */
const plain = (text: string) =>
  text
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .replaceAll('ß', 'ss')
    .replaceAll('ı', 'i')

/**
 * The things in whose names all words of a term stand, best first. Slips of the finger are forgiven only where nothing
 * fits as it was typed: who asks for "cola" wants no "Colombard" beside it.
 */
export function findByName<Thing>(
  things: readonly Thing[],
  term: string,
  nameOf: (thing: Thing) => string,
): Thing[] {
  const words = plain(term).split(/\s+/).filter(Boolean)
  const find = (distance: (word: string, name: string) => number) =>
    things
      .map(thing => {
        const name = plain(nameOf(thing))
        return { thing, score: words.reduce((sum, word) => sum + distance(word, name), 0) }
      })
      .filter(({ score }) => Number.isFinite(score))
      .sort((a, b) => a.score - b.score)
      .map(({ thing }) => thing)
  const asTyped = find(placeIn)
  return asTyped.length > 0 ? asTyped : find(slipsIn)
}

const NOT_THERE = Number.POSITIVE_INFINITY

/** The start of a word counts for more than its middle. */
function placeIn(word: string, name: string) {
  if (` ${name}`.includes(` ${word}`)) return 0
  return name.includes(word) ? 1 : NOT_THERE
}

/** The fewest wrong, missing or spare letters with which a word stands anywhere in a name; one in four may be. */
function slipsIn(word: string, name: string) {
  // by the place in the name at which the letters so far would end
  let slips = new Array<number>(name.length + 1).fill(0)
  for (let typed = 0; typed < word.length; typed++) {
    const next = [typed + 1]
    for (let at = 0; at < name.length; at++) {
      const matched = (slips[at] ?? 0) + (name[at] === word[typed] ? 0 : 1)
      next.push(Math.min(matched, (slips[at + 1] ?? 0) + 1, (next[at] ?? 0) + 1))
    }
    slips = next
  }
  const fewest = Math.min(...slips)
  return fewest <= word.length / 4 ? fewest : NOT_THERE
}
