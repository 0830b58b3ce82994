import type { ReactNode } from 'react'

/** In the browser the order of drawing is enough. */
export const AboveScreens = ({ children }: { children: ReactNode }) => children
