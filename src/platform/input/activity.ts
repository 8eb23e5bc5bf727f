let watcher: (() => void) | undefined

/** The customer's input that the app's outermost view doesn't get. */
export const activity = {
  watch(report: () => void): void {
    watcher = report
  },
  /** Input inside a web view. */
  report: (): void => watcher?.(),
  /** Shares activity with the app's other browser tabs. */
  note(_time: number): void {},
  /** The latest activity in any tab; 0 without one. */
  latest: (): number => 0,
}
