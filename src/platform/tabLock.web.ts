/** Long enough for the other tabs to see what this one has stored, and short, so that a stalled tab blocks nobody. */
const longestHold = 1000

/** Runs `work` unless another tab holds the lock of this name. */
export async function withTabLock(name: string, work: () => Promise<void>): Promise<void> {
  const release = await acquireTabLock(name)
  if (!release) return
  const timer = setTimeout(release, longestHold)
  try {
    await work()
  } finally {
    clearTimeout(timer)
    void release()
  }
}

/**
 * Resolves with the function that gives the lock back, or with nothing when it is taken. A closed tab loses its locks.
 * Where locks are missing (plain HTTP) or denied, the caller goes ahead without one.
 */
export function acquireTabLock(name: string): Promise<(() => Promise<void>) | undefined> {
  return new Promise((resolve) => {
    const goAhead = () => resolve(async () => {})
    if (!navigator.locks) return goAhead()
    const hold = () => new Promise<void>((release) => resolve(() => (release(), released)))
    const released: Promise<void> = navigator.locks
      .request(name, { ifAvailable: true }, (lock) => (lock ? hold() : resolve(undefined)))
      .then(() => {}, goAhead)
  })
}

/** A tab that the system has stopped while it held the lock keeps nobody waiting for longer. */
const longestWait = 3000

/** Runs the work once no other tab does work of this name. */
export async function afterOtherTabs<Result>(name: string, work: () => Promise<Result>): Promise<Result> {
  let started: Promise<Result> | undefined
  const start = () => (started ??= work())
  const wait = new AbortController()
  const timer = setTimeout(() => wait.abort(), longestWait)
  const begin = () => {
    clearTimeout(timer)
    return start()
  }
  // Where locks are missing (plain HTTP) or denied, it goes ahead without one.
  await navigator.locks?.request(name, { signal: wait.signal }, begin).catch(() => {})
  return start()
}
