/** What tells that the customer is there, besides the touches that the app's outermost view gets. A phone has none. */
export const activity = {
  watch(_report: () => void): void {},
  /** For other windows of the same app. */
  note(_time: number): void {},
  /** The newest note of any window; 0 without one. */
  latest: (): number => 0,
}
