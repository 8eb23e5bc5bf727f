/** With a real one, a field that loses its focus lets it fall to the top of the page. */
export const hasKeyboard = Boolean(window.matchMedia?.('(any-hover: hover)').matches)

/** Not text fields, as a phone's browser would open its keyboard. */
const controls = 'a[href], button, [tabindex="0"]:not(input, textarea, select)'

/** Fails for what is gone, disabled, hidden or beneath a modal. */
function focus(target: HTMLElement): boolean {
  target.focus({ preventScroll: true })
  return document.activeElement === target && !isFocusLost()
}

type Point = [x: number, y: number]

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

interface Place {
  control: HTMLElement
  centre: Point
  /** The page or the modal. */
  layer: Element | null
}

/** Where the focus was last; undefined after a click beside all controls. */
let last: Place | undefined

/** A browser takes the focus from a control that goes, is hidden or disabled, some only at the next frame. */
const isFocusLost = () =>
  document.activeElement === document.body ||
  Boolean(document.activeElement?.closest(':disabled, [aria-hidden=true], [inert]'))

function restore(place: Place | undefined): void {
  if (!place || !isFocusLost() || focus(place.control)) return
  if (place.control.isConnected && place.control.ariaBusy === 'true') watch(place)
  else focusNear(place.centre)
}

/** Modals take and return the focus by themselves. */
function replace(): void {
  if (last?.layer?.isConnected && !last.layer.hasAttribute('inert')) restore(last)
}

const sizes = new ResizeObserver(([entry]) => !entry?.contentRect.width && replace())
/** A busy control gets the focus back afterwards. */
const states = new MutationObserver(() => last?.control.ariaBusy !== 'true' && replace())

function watch(place: Place): void {
  sizes.disconnect()
  states.disconnect()
  last = place
  sizes.observe(place.control)
  states.observe(place.control, { attributeFilter: ['disabled', 'aria-busy'] })
}

function follow(): void {
  const control = document.activeElement as HTMLElement
  if (control !== document.body)
    return watch({ control, centre: centreOf(control), layer: control.closest('body > *') })
  sizes.disconnect()
  states.disconnect()
  last = undefined
}

for (const type of ['focusin', 'click']) document.addEventListener(type, follow, true)

// Where there is no mouse, the focus ring shows only after this.
document.addEventListener(
  'keydown',
  ({ key }) => key === 'Tab' && document.documentElement.toggleAttribute('data-tab-key', true),
  true,
)

// A held Enter would also press whatever gets the focus after the first press.
document.addEventListener(
  'keydown',
  (event) => {
    if (event.repeat && event.key === 'Enter' && !(event.target instanceof HTMLTextAreaElement)) event.preventDefault()
  },
  true,
)

/** Returns what restores the focus, unless it has moved elsewhere: to the present control, or to what took its place. */
export function keepFocus(): () => void {
  const place = last
  return () => restore(place)
}

/** For a page or a part that has just opened. If the pressed control still shows, the focus stays there. */
export function takeLostFocus(view: unknown): void {
  if (last && isFocusLost()) moveFocus((view as HTMLElement).querySelector('h1') ?? view)
}

/** Also to what is no control, such as a heading. */
export function moveFocus(view: unknown): void {
  if (!(view instanceof HTMLElement)) return
  if (!view.hasAttribute('tabindex')) {
    view.tabIndex = -1
    view.style.outline = 'none'
    // A click would focus it again, and the keys would not scroll the list inside.
    view.addEventListener('pointerdown', () => view.removeAttribute('tabindex'), { once: true })
  }
  focus(view)
}
