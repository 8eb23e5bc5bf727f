interface Debounced<Args extends unknown[]> {
  (...args: Args): void
  /** Drops the pending call. */
  cancel(): void
}

/**
 * Calls `work` with the latest arguments after `pause` milliseconds without calls. With `leading`, the first call also
 * runs at once, and the trailing call runs only if more came meanwhile.
 */
export function debounce<Args extends unknown[]>(
  work: (...args: Args) => void,
  pause: number,
  { leading = false } = {},
): Debounced<Args> {
  let timer: ReturnType<typeof setTimeout> | undefined
  let last: Args | undefined
  const call = (...args: Args) => {
    if (leading && timer === undefined) work(...args)
    else last = args
    clearTimeout(timer)
    timer = setTimeout(() => {
      const waiting = last
      call.cancel()
      if (waiting) work(...waiting)
    }, pause)
  }
  call.cancel = () => {
    clearTimeout(timer)
    timer = undefined
    last = undefined
  }
  return call
}
