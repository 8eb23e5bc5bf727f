import type { ComponentType } from 'react'

/** Phones have no address to ask for it. */
export const openGallery: (() => Promise<ComponentType>) | undefined = undefined
