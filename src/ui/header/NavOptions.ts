import type { BackOptions } from './headerKitModels'

/** What a page says about the header above it. */
export interface NavOptions extends BackOptions {
  /** Replaces the title of the route table. */
  title?: string
  subtitle?: string
  /** Highlighted in the sport slider. */
  activeSport?: string
}
