import { convertProductAggregationsToFilters } from './filters'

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

test('nothing found gives no groups, and a group without values an empty one', () => {
  expect([undefined, null, {}].flatMap(convertProductAggregationsToFilters)).toEqual([])
  const empty = { type: 'MULTI_SELECT', values: [] }
  expect(convertProductAggregationsToFilters({ brand: null, origin: { values: null } })).toMatchObject([
    empty,
    empty,
  ])
})
