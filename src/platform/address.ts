/** Addresses of this machine itself: "localhost", 127.0.0.1 and their kin, with or without a port. */
export function isLoopback(host: string): boolean {
  const name = host.replace(/:\d+$/, '').toLowerCase()
  return name === 'localhost' || name.endsWith('.localhost') || name === '[::1]' || /^127(\.\d{1,3}){3}$/.test(name)
}

/** Plain http stays on this machine; everything that leaves it is encrypted. */
export const httpScheme = (host: string): 'http' | 'https' => (isLoopback(host) ? 'http' : 'https')

export const socketScheme = (host: string): 'ws' | 'wss' => (isLoopback(host) ? 'ws' : 'wss')

/** The address in its parts, nothing for a text that is none (a bare path, say). */
export function parseAddress(text: string): URL | undefined {
  try {
    return new URL(text)
  } catch {
    return undefined
  }
}

/**
 * Does the address lead to one of these hosts, over the scheme that such a host is spoken to? Compares parsed hosts: a
 * host's name in another address's path, query or user name counts for nothing.
 */
export function leadsTo(address: string, hosts: readonly string[]): boolean {
  const url = parseAddress(address)
  return url !== undefined && hosts.includes(url.host) && url.protocol === `${httpScheme(url.host)}:`
}
