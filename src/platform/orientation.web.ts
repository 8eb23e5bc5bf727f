/** Reports "LANDSCAPE" or "PORTRAIT" at every turn of the device. */
export function watchOrientation(report: (orientation: string) => void): void {
  const query = window.matchMedia('(orientation: landscape)')
  query.addEventListener('change', () => report(query.matches ? 'LANDSCAPE' : 'PORTRAIT'))
}

/** A page in a browser can't hold the device upright. */
export function lockPortrait(): void {}
