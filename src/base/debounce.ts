interface Debounced<Args extends unknown[]> {
  (...args: Args): void
  /** Forgets the call that waits. */
  cancel(): void
}

/**
 * Calls `work` once things have been quiet for `pause` milliseconds, with what came last. With `leading` the first call
 * after a quiet time runs at once as well, and a call at the end follows only when more came meanwhile.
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
