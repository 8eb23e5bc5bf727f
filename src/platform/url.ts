/** Does the host, with or without a port, mean this machine itself? */
export function isLoopback(host: string): boolean {
  const name = host.replace(/:\d+$/, '').toLowerCase()
  return name === 'localhost' || name.endsWith('.localhost') || name === '[::1]' || /^127(\.\d{1,3}){3}$/.test(name)
}

/** Plain http stays on this machine; everything that leaves it is encrypted. */
export const httpScheme = (host: string): 'http' | 'https' => (isLoopback(host) ? 'http' : 'https')

export const socketScheme = (host: string): 'ws' | 'wss' => (isLoopback(host) ? 'ws' : 'wss')

/**
 * The host (with its port) that a web address leads to, for deciding whom to trust. Nothing for a text that is no web
 * address, and nothing for plain http to another machine, which anybody on the way can answer.
 */
export function hostOf(address: string): string | undefined {
  try {
    const { host, protocol } = new URL(address)
    return protocol === `${httpScheme(host)}:` ? host : undefined
  } catch {
    return undefined
  }
}
