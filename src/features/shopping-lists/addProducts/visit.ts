export type Press = { directSku: string; isAddition: boolean }

type Visit = {
  /** The products of the list when the screen opened. */
  initial: ReadonlySet<string>
  /** Those of this moment. */
  listed: ReadonlySet<string>
  /** Oldest first. */
  presses: readonly Press[]
}

/** What a person has done to a list. The list itself tells which presses came to nothing. */
export function sumUpVisit({ initial, listed, presses }: Visit) {
  const isLastOfProduct = ({ directSku }: Press, at: number) =>
    !presses.slice(at + 1).some(later => later.directSku === directSku)
  // when a product's last press has failed, the one before may still stand
  const hasEffect = ({ directSku, isAddition }: Press) =>
    listed.has(directSku) === isAddition || listed.has(directSku) !== initial.has(directSku)
  const changed = presses
    .filter(isLastOfProduct)
    .filter(hasEffect)
    .map(({ directSku }) => directSku)
  const added = changed.filter(sku => listed.has(sku))
  const untouched = [...initial].filter(sku => !changed.includes(sku))
  return {
    counters: { added: added.length, removed: changed.length - added.length },
    isChanged: String([...untouched, ...added]) !== String([...initial]),
  }
}
