/** In pixels: a shorter move is a click. */
const dragThreshold = 8

/** Lets a mouse drag every row that scrolls sideways. The rows have no scrollbar, and most mice no sideways wheel. */
export function enableMouseScrolling(): void {
  document.addEventListener('pointerdown', (event) => {
    if (event.pointerType !== 'mouse' || event.button !== 0 || !(event.target instanceof Element)) return
    const row = event.target.closest('input, textarea, [role=slider]') ? undefined : rowAround(event.target)
    if (row) drag(row, event.clientX)
  })
}

function rowAround(element: Element | null): HTMLElement | undefined {
  if (!element) return undefined
  const scrolls = element.scrollWidth > element.clientWidth && /auto|scroll/.test(getComputedStyle(element).overflowX)
  return scrolls && element instanceof HTMLElement ? element : rowAround(element.parentElement)
}

function drag(row: HTMLElement, startX: number): void {
  const listeners = new AbortController()
  const options = { capture: true, signal: listeners.signal }
  const isPaged = getComputedStyle(row).scrollSnapType !== 'none'
  const start = row.scrollLeft
  let isDragging = false

  const move = ({ clientX }: PointerEvent) => {
    isDragging ||= Math.abs(clientX - startX) > dragThreshold
    if (!isDragging) return
    // A row that snaps would spring back after each step.
    row.style.scrollSnapType = 'none'
    row.scrollLeft = start + startX - clientX
  }
  const end = ({ clientX }: PointerEvent) => {
    // The click that ends a drag comes right after this event.
    setTimeout(() => listeners.abort())
    if (!isDragging) return
    row.style.scrollSnapType = ''
    // Not `scrollTo`: React Native replaces it on the element with a method that takes `{ x, y }`.
    if (isPaged) row.scroll({ left: start + Math.sign(startX - clientX) * row.clientWidth, behavior: 'smooth' })
  }
  const swallowClick = (event: Event) => {
    if (!isDragging) return
    event.preventDefault()
    event.stopPropagation()
  }
  document.addEventListener('pointermove', move, options)
  document.addEventListener('pointerup', end, options)
  document.addEventListener('pointercancel', end, options)
  document.addEventListener('click', swallowClick, options)
  for (const type of ['dragstart', 'selectstart'])
    document.addEventListener(type, (event) => event.preventDefault(), options)
}
