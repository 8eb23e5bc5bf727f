/** An open page never receives links: the browser reloads instead. */
export function watchLinks(_report: (link: string) => void): void {}

/** External pages return to the web app with the link in the URL. It is removed, so that a reload won't repeat it. */
export async function startLink(): Promise<string | null> {
  const { pathname, search, hash } = window.location
  const query = new URLSearchParams(search)
  const link = query.get('link')
  if (link === null) return null
  query.delete('link')
  window.history.replaceState(window.history.state, '', pathname + (query.size ? `?${query}` : '') + hash)
  return link
}
