/** Whether the host, with or without a port, is this machine. */
export function isLoopback(host: string): boolean {
  const name = host.replace(/:\d+$/, '').toLowerCase()
  return name === 'localhost' || name.endsWith('.localhost') || name === '[::1]' || /^127(\.\d{1,3}){3}$/.test(name)
}

/** Plain HTTP is for loopback only; everything else is encrypted. */
export const httpScheme = (host: string): 'http' | 'https' => (isLoopback(host) ? 'http' : 'https')

export const socketScheme = (host: string): 'ws' | 'wss' => (isLoopback(host) ? 'ws' : 'wss')

/**
 * A web URL's host and port, for trust decisions. Undefined for anything else, including plain HTTP to a remote host,
 * which can be intercepted.
 */
export function hostOf(target: string): string | undefined {
  try {
    const { host, protocol } = new URL(target)
    return protocol === `${httpScheme(host)}:` ? host : undefined
  } catch {
    return undefined
  }
}
