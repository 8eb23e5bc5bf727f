import { createContext, use, useLayoutEffect, useRef } from 'react'

/** True while the enclosing page is on screen. Always true outside pages (header, menus). */
export const PageContext = createContext(true)

/** Grows when the enclosing page is opened, and not when the customer goes back to it. */
export const PageOpening = createContext(0)

/** A page that is opened again, from a menu or a link, starts at its top. Back returns to the old place. */
export function useStartAtTop(scrollToTop: () => void): void {
  const opening = use(PageOpening)
  const last = useRef(opening)
  useLayoutEffect(() => {
    if (opening <= last.current) return
    last.current = opening
    scrollToTop()
  })
}
