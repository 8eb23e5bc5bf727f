interface Debounced<Args extends unknown[]> {
  (...args: Args): void
  /** Drops the pending call. */
  cancel(): void
}

/**
 * Calls `work` with the latest arguments after `pause` milliseconds without calls. With `leading`, the first call also
 * runs at once, and the trailing call runs only if more came meanwhile. `maxWait` limits how long calls can put it off.
 */
export function debounce<Args extends unknown[]>(
  work: (...args: Args) => void,
  pause: number,
  { leading = false, maxWait = Infinity } = {},
): Debounced<Args> {
  let timer: ReturnType<typeof setTimeout> | undefined
  let last: Args | undefined
  let firstAt = 0
  const call = (...args: Args) => {
    if (timer === undefined) firstAt = Date.now()
    if (leading && timer === undefined) work(...args)
    else last = args
    clearTimeout(timer)
    timer = setTimeout(
      () => {
        const waiting = last
        call.cancel()
        if (waiting) work(...waiting)
      },
      Math.min(pause, firstAt + maxWait - Date.now()),
    )
  }
  call.cancel = () => {
    clearTimeout(timer)
    timer = undefined
    last = undefined
  }
  return call
}
