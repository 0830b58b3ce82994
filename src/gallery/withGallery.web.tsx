import { type ComponentType, lazy, Suspense } from 'react'

const Gallery = lazy(async () => ({ default: (await import('./Gallery')).Gallery }))

/** `/?gallery` shows the pieces that the app is built of instead of the app. */
export const withGallery = (App: ComponentType): ComponentType =>
  new URLSearchParams(window.location.search).has('gallery')
    ? () => (
        <Suspense>
          <Gallery />
        </Suspense>
      )
    : App
