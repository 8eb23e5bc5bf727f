/** Reports "LANDSCAPE" or "PORTRAIT" on every rotation. */
export function watchOrientation(report: (orientation: string) => void): void {
  const query = window.matchMedia('(orientation: landscape)')
  query.addEventListener('change', () => report(query.matches ? 'LANDSCAPE' : 'PORTRAIT'))
}

/** A web page can't lock the orientation. */
export function lockPortrait(): void {}

export function unlockOrientations(): void {}
