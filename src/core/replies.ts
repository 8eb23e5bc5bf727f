import { membersOf } from './wire/checks'

const responseOf = (body: unknown) => membersOf(membersOf(body).Response)

/** Whether the reply is a refusal for a missing or expired session. */
export const isNotLoggedIn = (body: unknown): boolean =>
  [body, responseOf(body).body].some((reply) => membersOf(membersOf(reply).Error).code === 'NOT_LOGGED_IN')

/** Does the reply hold an `Error` record? */
export const hasError = (body: unknown): boolean =>
  Boolean(membersOf(body).Error || membersOf(responseOf(body).status).Error)

/**
 * A refusal in any of its forms: the newer services send `errType` or `error` instead of an `Error` record. Server
 * software writes `error` into its own failures too, with a 5xx, which say nothing about the request.
 */
export const isRefusal = (body: unknown, httpStatus = 200): boolean =>
  hasError(body) ||
  isNotLoggedIn(body) ||
  Boolean(membersOf(body).errType) ||
  (httpStatus < 500 && Boolean(membersOf(body).error))
