import { createContext } from 'react'

/** True while the enclosing page is on screen. Always true outside pages (header, menus). */
export const PageContext = createContext(true)
