import { createContext } from 'react'

/** True while the enclosing page is on screen. Always true outside pages (header, menus). */
export const PageContext = createContext(true)

/** The `opening` of the enclosing page's visit; undefined outside pages. The first page's is 0. */
export const PageOpening = createContext<number | undefined>(undefined)
