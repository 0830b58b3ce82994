import type { ComponentType } from 'react'

/** Pages for the people who build the app, in place of its screens. Phones have none. */
export const DevPage: ComponentType | undefined = undefined
