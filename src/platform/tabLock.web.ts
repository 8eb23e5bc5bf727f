/** Long enough for the other tabs to see what this one has stored, and short, so that a stalled tab blocks nobody. */
const longestHold = 1000

/** Runs `work` unless another tab holds the lock of this name. */
export async function withTabLock(name: string, work: () => Promise<void>): Promise<void> {
  const release = await acquire(name)
  if (!release) return
  const timer = setTimeout(release, longestHold)
  try {
    await work()
  } finally {
    clearTimeout(timer)
    release()
  }
}

/** Nothing when the lock is taken. Where locks are missing (plain HTTP) or denied, the work goes ahead without one. */
function acquire(name: string): Promise<(() => void) | undefined> {
  return new Promise((resolve) => {
    const goAhead = () => resolve(() => undefined)
    if (!navigator.locks) return goAhead()
    navigator.locks
      .request(name, { ifAvailable: true }, (lock) => (lock ? new Promise<void>(resolve) : resolve(undefined)))
      .catch(goAhead)
  })
}
