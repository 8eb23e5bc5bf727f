import { createContext } from 'react'

/** Set by modals: a back button would go back beneath them, and some have a title bar of their own. */
export const TitleMode = createContext<'full' | 'withoutBack' | 'hidden'>('full')
