import { type ComponentType, lazy } from 'react'

const pages: Record<string, ComponentType> = {
  data: lazy(() => import('../devpages/DataPage')),
  list: lazy(() => import('../devpages/ListPage')),
}

/** A page for the people who build the app, in place of its screens: `/?dev=data`. */
export const DevPage: ComponentType | undefined =
  pages[new URLSearchParams(window.location.search).get('dev') ?? '']
