/** All selections out of a list, small ones first. Their number doubles with each entry: keep the list short. */
export function makeCombinations<Entry>(entries: readonly Entry[]): Entry[][] {
  const selections = Array.from({ length: 2 ** entries.length - 1 }, (_, index) =>
    // each bit of the number stands for one entry
    entries.filter((entry, position) => entry && (index + 1) & (1 << position)),
  )
  return selections.sort((a, b) => a.length - b.length)
}
