export const keyFat = 'Fett'
export const keyCarbohydrates = 'Kohlenhydrate'

const FAT_SUB_NUTRIENTS = [
  'Gesättigte Fettsäuren',
  'einfache ungesättigte Fettsäuren',
  'mehrfach ungesättigte Fettsäuren',
]
const CARBOHYDRATE_SUB_NUTRIENTS = ['Zucker']
const NUTRIENT_ORDER = [
  'Brennwert Kilokalorien',
  'Brennwert Kilojoule',
  keyFat,
  keyCarbohydrates,
  'Ballaststoffe',
  'Eiweiss',
  'Salz',
  'Lactose',
  'Cholesterin',
  'Sorbit',
  'Natrium',
  'Fructose',
  'Alkohol',
]

export const isFatNutrient = (name: string) => FAT_SUB_NUTRIENTS.includes(name)
export const isCarbonhydratesNutrient = (name: string) => CARBOHYDRATE_SUB_NUTRIENTS.includes(name)

type Row = { name: string; perStandard: string }
export type ProductNutritionRow = Row & {
  /** Parts of the row, such as the sugar in the carbohydrates. */
  additionalContents: Row[]
}

/** A nutrition table as it is read on a package: in the usual order, with parts below what they belong to. */
export function convertNutritionContents(rows: readonly Partial<Row>[] = []): ProductNutritionRow[] {
  const partsOf: Record<string, Row[]> = {
    [keyFat]: inOrder(
      complete(rows).filter(row => isFatNutrient(row.name)),
      FAT_SUB_NUTRIENTS,
    ).map(asPart),
    [keyCarbohydrates]: complete(rows)
      .filter(row => isCarbonhydratesNutrient(row.name))
      .map(asPart),
  }
  const main = rows
    .map(({ name = '', perStandard = '' }) => ({
      name,
      perStandard,
      additionalContents: partsOf[name] ?? [],
    }))
    .filter(({ name }) => !isFatNutrient(name) && !isCarbonhydratesNutrient(name))
  return inOrder(main, NUTRIENT_ORDER)
}

const complete = (rows: readonly Partial<Row>[]) =>
  rows.filter((row): row is Row => typeof row.name === 'string' && typeof row.perStandard === 'string')

const asPart = ({ name, perStandard }: Row): Row => ({ name: `davon ${name}`, perStandard })

/** Names that the order doesn't know come first. */
const inOrder = <R extends Row>(rows: R[], order: readonly string[]) =>
  rows.sort((a, b) => order.indexOf(a.name) - order.indexOf(b.name))
