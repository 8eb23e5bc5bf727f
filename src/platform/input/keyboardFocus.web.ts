/** Not text fields, as a phone's browser would open its keyboard. */
const controls = 'a[href], button, [tabindex="0"]:not(input, textarea, select)'

/** Fails for what is gone, disabled, hidden or beneath a modal. */
function focus(target: HTMLElement): boolean {
  target.focus({ preventScroll: true })
  return document.activeElement === target
}

type Point = [x: number, y: number]

let lastCentre: Point | null = null

function centreOf(element: Element): Point {
  const { x, y, width, height } = element.getBoundingClientRect()
  return [x + width / 2, y + height / 2]
}

/** Focuses the control that is nearest to this point of the window. */
function focusNear([x, y]: Point): void {
  const distance = (control: Element) => {
    const [controlX, controlY] = centreOf(control)
    return Math.hypot(controlX - x, controlY - y)
  }
  // Beneath a modal that is still sliding in there is only the body: that modal takes the focus.
  for (
    let place = document.elementFromPoint(x, y);
    place && !place.contains(document.body);
    place = place.parentElement
  ) {
    const within = [...place.querySelectorAll<HTMLElement>(controls)].sort((a, b) => distance(a) - distance(b))
    if ((place.matches(controls) && focus(place as HTMLElement)) || within.some(focus)) return
  }
}

/**
 * Remembers the focused element. The returned function restores the focus, unless it has moved elsewhere. If the element
 * is gone or disabled, the focus goes to what is now in its place.
 */
export function keepFocus(): () => void {
  const control = document.activeElement
  // A button that is busy has lost the focus already.
  if (control !== document.body) lastCentre = control && centreOf(control)
  const centre = lastCentre
  return () => {
    if (document.activeElement !== document.body || !centre) return
    if (control === document.body || !focus(control as HTMLElement)) focusNear(centre)
  }
}

/** Also to what is no control, such as a heading. */
export function moveFocus(view: unknown): void {
  if (!(view instanceof HTMLElement)) return
  if (!view.hasAttribute('tabindex')) view.tabIndex = -1
  focus(view)
}
