import type { ComponentType } from 'react'

/** Undefined on phones: the pages for tests and benchmarks only exist in the browser. */
export const TestPage: ComponentType | undefined = undefined
