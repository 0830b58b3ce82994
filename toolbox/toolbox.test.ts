import {
  convertNutritionContents,
  convertProductAggregationsToFilters,
  makeCombinations,
  waitFor,
} from './index'

test('a nutrition table is sorted, with parts below what they belong to', () => {
  const table = convertNutritionContents([
    { name: 'Zucker', perStandard: '5 g' },
    { name: 'Fett', perStandard: '10 g' },
    { name: 'Eiweiss' },
    { name: 'Kohlenhydrate', perStandard: '20 g' },
    { name: 'mehrfach ungesättigte Fettsäuren', perStandard: '1 g' },
    { name: 'Gesättigte Fettsäuren', perStandard: '4 g' },
    { name: 'einfache ungesättigte Fettsäuren' },
    { name: 'Zink', perStandard: '1 mg' },
  ])
  expect(
    table.map(({ name, perStandard, additionalContents }) => [
      `${name} ${perStandard}`,
      ...additionalContents.map(part => `${part.name} ${part.perStandard}`),
    ]),
  ).toEqual([
    ['Zink 1 mg'],
    ['Fett 10 g', 'davon Gesättigte Fettsäuren 4 g', 'davon mehrfach ungesättigte Fettsäuren 1 g'],
    ['Kohlenhydrate 20 g', 'davon Zucker 5 g'],
    ['Eiweiss '],
  ])
})

test('what a search found becomes the groups of the filter', () => {
  const values = [{ key: 'OFFER', doc_count: 2 }]
  const flags = [...values, { key: 'SHORT_TERM_NOT_AVAILABLE', doc_count: 1 }]
  const groups = convertProductAggregationsToFilters({
    flags: { values: flags },
    resolvedAvailability: { values },
    certificationsOffer: {},
    brand: { values },
  })
  expect(groups).toEqual([
    { name: 'brand', type: 'MULTI_SELECT', values },
    { name: 'certificationsOffer', type: 'MULTI_SELECT', values: [] },
    { name: 'available', type: 'SINGLE_SELECT', values },
    { name: 'tags', type: 'MULTI_SELECT', values },
  ])
})

test('combinations hold every selection once, small ones first', () => {
  expect(makeCombinations([])).toEqual([])
  const found = makeCombinations(['a', 'b', 'c']).map(selection => selection.join(''))
  expect(found).toEqual(['a', 'b', 'c', 'ab', 'ac', 'bc', 'abc'])
})

test('waiting ends with the first answer, or after the last try', async () => {
  const check = jest.fn().mockReturnValueOnce(0).mockResolvedValueOnce('there')
  await expect(waitFor(check, { retriesLimit: 3 })).resolves.toBe('there')
  const never = jest.fn(() => false)
  await expect(waitFor(never, { retriesLimit: 3 })).rejects.toBe('Retries limit is reached')
  expect([check.mock.calls.length, never.mock.calls.length]).toEqual([2, 3])
})
