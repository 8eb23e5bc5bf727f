const key = 'lastActivity'
/** Between two notes. */
const pause = 1000

let noted = 0
let watcher: (() => void) | undefined

export const activity = {
  /** Windows over the app lie outside of its outermost view, and nobody touches a wheel or a key there. */
  watch(report: () => void): void {
    watcher = report
    for (const sign of ['pointerdown', 'wheel', 'keydown'])
      window.addEventListener(sign, () => report(), { capture: true, passive: true })
  },
  report: (): void => watcher?.(),
  /** Tabs share the session: one that lies idle must not log out the customer of another. */
  note(time: number): void {
    if (time - noted < pause) return
    noted = time
    try {
      localStorage.setItem(key, String(time))
    } catch {
      // Without storage each tab counts for itself.
    }
  },
  latest(): number {
    try {
      return Number(localStorage.getItem(key))
    } catch {
      return 0
    }
  },
}
