import type { ComponentType } from 'react'

/** Phones have no address bar, and so no gallery. */
export const withGallery = (App: ComponentType): ComponentType => App
