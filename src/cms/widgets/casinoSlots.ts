import type { ComponentType } from 'react'
import { slot } from '@/base/hook'

// Filled by the casino, which loads later and is a higher layer than the CMS.

/** The text that narrows the casino's games; empty shows all. */
export const casinoSearchText = slot((): string => '')
export const searchCasino = slot((_text: string): void => {})

/** Ends the search, and empties the game and provider lists that the widgets have filled. */
export const clearCasino = slot((): void => {})

/** Loads the views and the games of the casino's pages. */
export const loadCasino = slot((): Promise<unknown> | undefined => undefined)

export const casinoSearchAllBar = slot((): ComponentType | undefined => undefined)
