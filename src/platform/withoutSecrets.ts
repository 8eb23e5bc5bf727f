const secretNames =
  /pass(word|code)|^pwd$|^pin$|Pin$|_pin$|ssn|token|secret|security|answer|cvv|(auth|confirmation|verification)_?code/i

const urls = /\b(https?|wss?):\/\/[^\s"'<>()]+/gi

/** A text for outsiders names no address: queries may hold whatever a request needs. */
export const withoutUrls = (text: string): string => text.replace(urls, '[address]')

/**
 * What may leave the app for a service that is not the operator's: no member whose name speaks of a secret, no
 * addresses. Callers should hand over nothing secret in the first place; this catches the slip.
 */
export function withoutSecrets(data: unknown): unknown {
  if (typeof data === 'string') return withoutUrls(data)
  if (Array.isArray(data)) return data.map(withoutSecrets)
  if (typeof data !== 'object' || data === null) return data
  return Object.fromEntries(
    Object.entries(data).flatMap(([name, value]) => (secretNames.test(name) ? [] : [[name, withoutSecrets(value)]])),
  )
}
