import { createContext } from 'react'

/** True for modals that are direct children of the app's root view, where a plain view can cover the whole app. */
export const AppWideModals = createContext(false)
