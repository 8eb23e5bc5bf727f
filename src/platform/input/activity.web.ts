const key = 'lastActivity'
/** Minimum interval between two writes. */
const pause = 1000

let noted = 0
let watcher: (() => void) | undefined

export const activity = {
  /** Modals are outside the root view, and wheel and key events are not touches. */
  watch(report: () => void): void {
    watcher = report
    for (const sign of ['pointerdown', 'wheel', 'keydown'])
      window.addEventListener(sign, () => report(), { capture: true, passive: true })
  },
  report: (): void => watcher?.(),
  /** Tabs share the session, so an idle one must not log out a customer who is active in another. */
  note(time: number): void {
    // The clock may have been set back.
    if (Math.abs(time - noted) < pause) return
    noted = time
    try {
      localStorage.setItem(key, String(time))
    } catch {
      // Without storage each tab tracks only its own activity.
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
