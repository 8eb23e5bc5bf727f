import { createContext } from 'react'

/** True while the page around a component is the one on screen. Outside all pages (header, menus) it always is. */
export const PageContext = createContext(true)
