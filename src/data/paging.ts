import type { Page, PageMeta } from '@brenvo/api-client'

type PageDocument = { data?: unknown[]; meta?: PageMeta }

/** Of the run that reads a page. Who touches its signal has the run broken off when nobody waits for it. */
type Run = { pageParam: number; signal: AbortSignal }

/** A list that is read page by page: what the cache must know of it. */
export const paged = <Document extends PageDocument>(
  limit: number,
  read: (page: Page, run: Run) => Promise<Document>,
) => ({
  queryFn: (run: Run) => read({ limit, offset: run.pageParam }, run),
  initialPageParam: 0,
  getNextPageParam: ({ meta }: Document) =>
    meta && meta.offset + limit <= meta.total ? meta.offset + limit : undefined,
})

/** What all loaded pages hold, as one list. */
export const rowsOf = <Row>({ pages }: { pages: { data?: Row[] }[] }): Row[] =>
  pages.flatMap(({ data }) => data ?? [])
