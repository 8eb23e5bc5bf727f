const takers: (() => boolean)[] = []

/**
 * A browser tells of a step back only after it is done. While somebody waits for it, one spare entry lies on top of
 * the page's own, so that the step leads nowhere.
 */
const isSpare = (state: unknown) => Boolean((state as { spare?: true } | null)?.spare)
let onSpare = isSpare(window.history.state)

function coverPage(): void {
  if (!isSpare(window.history.state)) window.history.pushState({ ...window.history.state, spare: true }, '')
  onSpare = true
}

// Capturing, so that nobody else mistakes the step for a change of page.
window.addEventListener(
  'popstate',
  (event) => {
    const leftSpare = onSpare && !isSpare(event.state)
    onSpare = isSpare(event.state)
    if (!leftSpare) return
    event.stopImmediatePropagation()
    if (!takers.toReversed().some((taker) => taker())) window.history.back()
    else if (takers.length > 0) coverPage()
  },
  true,
)

/** Whoever asked last gets the back key first; a taker that returns false passes it on. The result lets go of it. */
export function takeBackKey(taker: () => boolean): () => void {
  takers.push(taker)
  coverPage()
  return () => {
    const place = takers.lastIndexOf(taker)
    if (place >= 0) takers.splice(place, 1)
  }
}
