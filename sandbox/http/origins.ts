/** Whether a host name is loopback. */
export const isLoopback = (hostname: string) =>
  hostname === 'localhost' ||
  hostname.endsWith('.localhost') ||
  hostname === '[::1]' ||
  hostname === '::1' ||
  /^(::ffff:)?127(\.\d{1,3}){3}$/.test(hostname)

export function hostnameOf(address: string): string | undefined {
  return URL.canParse(address) ? new URL(address).hostname : undefined
}

/** Origins on this machine, or on the host that the server was configured with. */
export function isTrustedOrigin(origin: string | undefined, ownHost: string) {
  if (origin === undefined) return true
  const hostname = hostnameOf(origin)
  return hostname !== undefined && (isLoopback(hostname) || hostname === ownHost)
}

/** The app's origin. On this machine it has one name, and the other belongs to the providers. */
export function appOf(site: string) {
  const address = new URL(site)
  if (isLoopback(address.hostname)) address.hostname = 'localhost'
  return address.origin
}

/** The other loopback name of the same server. */
export function providerOf(site: string) {
  const address = new URL(site)
  // A phone can reach a server on the network by only one name.
  if (!isLoopback(address.hostname)) return address.origin
  address.hostname = address.hostname === '127.0.0.1' ? 'localhost' : '127.0.0.1'
  return address.origin
}
