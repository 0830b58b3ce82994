import { type Call, Refusal } from './service.ts'

type Query = Call['query']

export const textOf = (query: Query, name: string) => {
  const value = query[name]
  return typeof value === 'string' && value !== '' ? value : undefined
}

export const listOf = (query: Query, name: string) => [query[`${name}[]`] ?? []].flat()

export const flagOf = (query: Query, name: string) => {
  const value = textOf(query, name)
  return value === undefined ? undefined : value === 'true'
}

/** The one sort key that the app sends. */
export const sortOf = <T extends string>(query: Query, known: readonly T[]) =>
  known.find(sort => sort === listOf(query, 'sort')[0])

/** A day such as "2026-01-05". */
export function dayOf(value: unknown) {
  if (value === undefined || value === null || value === '') return undefined
  if (!/^\d{4}-\d{2}-\d{2}$/.test(String(value)) || Number.isNaN(Date.parse(String(value))))
    throw new Refusal(400, `${value} is no day`)
  return String(value)
}

/** One page of the items, and what the app needs to ask for the next one. */
export function pageOf<T>(query: Query, items: T[], usualLimit: number) {
  const count = (name: string, usual: number) => {
    const value = Number(textOf(query, `page[${name}]`) ?? usual)
    if (!Number.isInteger(value) || value < 0) throw new Refusal(400, `page[${name}] is no number`)
    return value
  }
  const offset = count('offset', 0)
  const limit = count('limit', usualLimit)
  return { items: items.slice(offset, offset + limit), meta: { offset, limit, total: items.length } }
}
