/** Runs `work` unless another tab holds the lock of this name. A phone has no other tabs. */
export const withTabLock = (_name: string, work: () => Promise<void>): Promise<void> => work()
