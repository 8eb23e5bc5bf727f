interface OncePerBurst {
  (): void
  /** Drops the pending call. */
  cancel(): void
}

/** Calls `work` once for a burst of calls, `delay` milliseconds after the first. */
export function oncePerBurst(work: () => void, delay: number): OncePerBurst {
  let timer: ReturnType<typeof setTimeout> | undefined
  const call = () => {
    timer ??= setTimeout(() => {
      timer = undefined
      work()
    }, delay)
  }
  call.cancel = () => {
    clearTimeout(timer)
    timer = undefined
  }
  return call
}
