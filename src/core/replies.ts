const memberOf = (value: unknown, name: string): unknown =>
  typeof value === 'object' && value !== null ? (value as Record<string, unknown>)[name] : undefined

/** Whether the reply is a refusal for a missing or expired session. */
export function isNotLoggedIn(body: unknown): boolean {
  const wrapped = memberOf(memberOf(body, 'Response'), 'body')
  return [body, wrapped].some((reply) => memberOf(memberOf(reply, 'Error'), 'code') === 'NOT_LOGGED_IN')
}

/** Does the reply hold an `Error` record? */
export function hasError(body: unknown): boolean {
  return Boolean(memberOf(body, 'Error') || memberOf(memberOf(memberOf(body, 'Response'), 'status'), 'Error'))
}

/** A refusal in any of its forms: the newer services send `errType` instead of an `Error` record. */
export const isRefusal = (body: unknown): boolean =>
  hasError(body) || isNotLoggedIn(body) || Boolean(memberOf(body, 'errType'))
