import type { ComponentType } from 'react'

/** Phones have no URL to request it by. */
export const openGallery: (() => Promise<ComponentType>) | undefined = undefined
