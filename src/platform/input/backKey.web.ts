/** The last one is called first. */
const handlers: (() => boolean)[] = []
const topmost = new WeakSet<() => boolean>()

/**
 * A browser reports a back navigation only after the fact. So while a handler is registered, a copy of the history
 * entry sits on top of the page's, making the step harmless. A copy that is no longer needed is skipped.
 */
const isCopy = (state: unknown) => Boolean((state as { copy?: true } | null)?.copy)
let onCopy = isCopy(window.history.state)
let isOwnStep = false

/** Tells Forward from Back. A copy has the place of its page. */
const placeOf = (state: unknown) => (state as { place?: number } | null)?.place ?? 0
let place = placeOf(window.history.state)

function coverPage(): void {
  if (handlers.length > 0 && !onCopy) window.history.pushState({ ...window.history.state, copy: true }, '')
  onCopy ||= handlers.length > 0
}

const isTaken = () =>
  [...handlers.filter((handler) => topmost.has(handler)), ...handlers.toReversed()].some((handler) => handler())

// Escape acts as the back key. When it is unhandled, the page stays.
window.addEventListener('keyup', ({ key }) => key === 'Escape' && isTaken(), true)

// Capture phase, so that no other listener mistakes the step for a page change.
window.addEventListener(
  'popstate',
  (event) => {
    // The app gives each of its entries a state, so one without is a URL that the customer has just entered.
    if (event.state === null) window.history.replaceState({ place: place + 1 }, '')
    // A browser's Back may skip the page's own entry: Safari and Firefox do so when a modal has opened by itself.
    const placeBefore = place
    place = placeOf(window.history.state)
    const wasPressed = onCopy && !isOwnStep && place <= placeBefore && !isCopy(event.state)
    onCopy = isCopy(event.state)
    isOwnStep = false
    if (wasPressed && isTaken()) {
      event.stopImmediatePropagation()
      // The handler has left the page. Firefox would cancel that step if an entry were added now.
      if (isOwnStep) return
      browserPages.writePage(place < placeBefore ? 'pushState' : 'replaceState')
    } else if (wasPressed && place === placeBefore) {
      event.stopImmediatePropagation()
      browserPages.writePage('replaceState')
      return window.history.back()
    }
    coverPage()
  },
  true,
)

/** A topmost handler gets the back key first, then the newest; returning false passes it on. Returns a disposer. */
export function addBackKeyHandler(handler: () => boolean, isTopmost = false): () => void {
  if (isTopmost) topmost.add(handler)
  handlers.push(handler)
  coverPage()
  return () => {
    const index = handlers.lastIndexOf(handler)
    if (index >= 0) handlers.splice(index, 1)
  }
}

/** The browser history, for the router. */
export const browserPages = {
  /** Set by the router. While a copy covers it, the page's own entry falls behind, and some browsers skip it. */
  writePage(_how: 'pushState' | 'replaceState'): void {},
  open(state: object, address: string): void {
    place += 1
    window.history.pushState({ ...state, place }, '', address)
    onCopy = false
    coverPage()
  },
  /** Goes back one page without triggering back key handlers. */
  back(): void {
    isOwnStep = true
    window.history.go(onCopy ? -2 : -1)
  },
}
