import type { ComponentType } from 'react'

/** Undefined on phones: the pages for developers only exist in the browser. */
export const DevPage: ComponentType | undefined = undefined
