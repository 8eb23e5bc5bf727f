const memberOf = (value: unknown, name: string): unknown =>
  typeof value === 'object' && value !== null ? (value as Record<string, unknown>)[name] : undefined

/** Is the reply a refusal because nobody is logged in (any more)? */
export function isNotLoggedIn(body: unknown): boolean {
  const wrapped = memberOf(memberOf(body, 'Response'), 'body')
  return [body, wrapped].some((reply) => memberOf(memberOf(reply, 'Error'), 'code') === 'NOT_LOGGED_IN')
}

/** Is the reply a refusal? Callers of resolved replies look at all other signs of trouble themselves. */
export function hasError(body: unknown): boolean {
  return Boolean(memberOf(body, 'Error') || memberOf(memberOf(memberOf(body, 'Response'), 'status'), 'Error'))
}
