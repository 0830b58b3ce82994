export type Section = { title: string; startY: number; endY: number }

/** The section under the upper edge of a sheet; in the gap below a section that section still counts. */
export function titleAt(sections: readonly Section[], y: number): string | undefined {
  if (sections.every(({ endY }) => endY <= y)) return undefined
  return [...sections].sort((a, b) => b.startY - a.startY).find(({ startY }) => startY <= y)?.title
}
