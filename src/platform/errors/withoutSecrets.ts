const secretNames =
  /pass(word|code)|^pwd$|^pin$|Pin$|_pin$|ssn|token|secret|security|answer|cvv|(auth|confirmation|verification)_?code/i

const urls = /\b(https?|wss?):\/\/[^\s"'<>()]+/gi

/** Strips URLs from text sent to third parties, as query strings may hold secrets. */
export const withoutUrls = (text: string): string => text.replace(urls, '[address]')

/**
 * Sanitises data for third-party services: drops URLs and members whose names suggest a secret. Callers should pass no
 * secrets in the first place; this is the safety net.
 */
export function withoutSecrets(data: unknown): unknown {
  if (typeof data === 'string') return withoutUrls(data)
  if (Array.isArray(data)) return data.map(withoutSecrets)
  if (typeof data !== 'object' || data === null) return data
  return Object.fromEntries(
    Object.entries(data).flatMap(([name, value]) => (secretNames.test(name) ? [] : [[name, withoutSecrets(value)]])),
  )
}
