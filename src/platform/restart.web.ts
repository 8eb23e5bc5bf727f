/** Restarts the process. Environment, jurisdiction and language change only this way. */
export function restart(): void {
  window.location.reload()
}
