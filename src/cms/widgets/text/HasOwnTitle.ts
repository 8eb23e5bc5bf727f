import { createContext } from 'react'

/** True inside a modal with a title bar of its own. A page's title would repeat it, and go back beneath the modal. */
export const HasOwnTitle = createContext(false)
