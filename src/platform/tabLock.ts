/** Runs `work` unless another tab holds the lock of this name. A phone has no other tabs. */
export const withTabLock = (_name: string, work: () => Promise<void>): Promise<void> => work()

/** Resolves with the function that gives the lock back, or with nothing when another tab holds it. */
export const acquireTabLock =
  async (_name: string): Promise<(() => Promise<void>) | undefined> =>
  async () => {}

/** Runs the work once no other tab does work of this name. */
export const afterOtherTabs = <Result>(_name: string, work: () => Promise<Result>): Promise<Result> => work()
