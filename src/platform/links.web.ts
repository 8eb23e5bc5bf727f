/** Nobody hands a link to an open page: the browser loads the page anew. */
export function watchLinks(_report: (link: string) => void): void {}

/** Pages outside return to the web app with the link in the address. It leaves the address: a reload is no return. */
export async function startLink(): Promise<string | null> {
  const { pathname, search, hash } = window.location
  const query = new URLSearchParams(search)
  const link = query.get('link')
  if (link === null) return null
  query.delete('link')
  window.history.replaceState(window.history.state, '', pathname + (query.size ? `?${query}` : '') + hash)
  return link
}
