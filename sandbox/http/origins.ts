/** Whether a host name always means this machine. */
export const isLoopback = (hostname: string) =>
  hostname === 'localhost' ||
  hostname.endsWith('.localhost') ||
  hostname === '[::1]' ||
  hostname === '::1' ||
  /^(::ffff:)?127(\.\d{1,3}){3}$/.test(hostname)

export function hostnameOf(address: string): string | undefined {
  return URL.canParse(address) ? new URL(address).hostname : undefined
}

/** Pages of this machine, and of the host that the server was told to stand on. */
export function isTrustedOrigin(origin: string | undefined, ownHost: string) {
  if (origin === undefined) return true
  const hostname = hostnameOf(origin)
  return hostname !== undefined && (isLoopback(hostname) || hostname === ownHost)
}

/** The other loopback name of the same server. */
export function providerOf(site: string) {
  const address = new URL(site)
  // A phone reaches a server of the network by one name only.
  if (!isLoopback(address.hostname)) return address.origin
  address.hostname = address.hostname === '127.0.0.1' ? 'localhost' : '127.0.0.1'
  return address.origin
}
