/** Logs what was dropped or ignored, in development builds only. Never pass secrets. */
export function devWarn(what: string, detail?: unknown): void {
  if (!__DEV__) return
  // oxlint-disable-next-line no-console
  if (detail === undefined) console.warn(what)
  // oxlint-disable-next-line no-console
  else console.warn(what, detail)
}
