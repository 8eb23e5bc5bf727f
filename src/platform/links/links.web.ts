/** An open page never receives links: the browser reloads instead. */
export function watchLinks(_report: (link: string) => void): void {}

/**
 * External pages return to the web app with the link in the URL, and the website's own links, as in mails, have a path.
 * Either is removed, so that a reload won't repeat it.
 */
export async function startLink(): Promise<string | null> {
  const { href, pathname, search, hash } = window.location
  const query = new URLSearchParams(search)
  const hasPath = pathname !== '/' && pathname !== '/index.html'
  const link = query.get('link') ?? (hasPath ? href : null)
  if (link === null) return null
  query.delete('link')
  // With a path, query and hash belong to that page.
  const rest = hasPath ? '' : `${query.size ? `?${query}` : ''}${hash}`
  window.history.replaceState(window.history.state, '', `/${rest}`)
  return link
}
