/** Who wants the back key; the last is asked first. */
const handlers: (() => boolean)[] = []

/**
 * A browser tells of a step back only after it is done. While somebody waits for it, a copy of the page's entry lies on
 * top of the page, so that the step leads nowhere. A copy that nobody needs any more is passed over.
 */
const isCopy = (state: unknown) => Boolean((state as { copy?: true } | null)?.copy)
let onCopy = isCopy(window.history.state)
let isOwnStep = false

function coverPage(): void {
  if (handlers.length > 0 && !onCopy) window.history.pushState({ ...window.history.state, copy: true }, '')
  onCopy ||= handlers.length > 0
}

const isTaken = () => handlers.toReversed().some((taker) => taker())

// Keyboards have Escape for it. Where nobody takes that, the page stays.
window.addEventListener('keyup', ({ key }) => key === 'Escape' && isTaken(), true)

// Capturing, so that nobody else mistakes the step for a change of page.
window.addEventListener(
  'popstate',
  (event) => {
    const wasPressed = onCopy && !isOwnStep && !isCopy(event.state)
    onCopy = isCopy(event.state)
    isOwnStep = false
    if (wasPressed) {
      event.stopImmediatePropagation()
      if (!isTaken()) return window.history.back()
    }
    coverPage()
  },
  true,
)

/** Whoever asked last gets the back key first; a taker that returns false passes it on. The result lets go of it. */
export function addBackKeyHandler(taker: () => boolean): () => void {
  handlers.push(taker)
  coverPage()
  return () => {
    const place = handlers.lastIndexOf(taker)
    if (place >= 0) handlers.splice(place, 1)
  }
}

/** The browser's list of pages, for the one who keeps it. */
export const browserPages = {
  open(state: object, address: string): void {
    window.history.pushState(state, '', address)
    onCopy = false
    coverPage()
  },
  /** One page back, which is no press of the back key. */
  back(): void {
    isOwnStep = true
    window.history.go(onCopy ? -2 : -1)
  },
}
