let watcher: (() => void) | undefined

/** The customer's input that the app's outermost view doesn't get. */
export const activity = {
  watch(report: () => void): void {
    watcher = report
  },
  /** Input inside a web view. */
  report: (): void => watcher?.(),
  /** For other windows of the same app. */
  note(_time: number): void {},
  /** The newest note of any window; 0 without one. */
  latest: (): number => 0,
}
