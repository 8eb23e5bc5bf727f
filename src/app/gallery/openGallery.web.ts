import type { ComponentType } from 'react'
import { buildSettings } from '@/brand/buildSettings'

const isWanted = buildSettings.sandbox !== '' && window.location.search === '?gallery'

/** Builds that talk to a sandbox show the component gallery at "/?gallery" instead of the app. */
export const openGallery: (() => Promise<ComponentType>) | undefined = isWanted
  ? async () => (await import('./Gallery')).Gallery
  : undefined
