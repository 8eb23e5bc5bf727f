import { membersOf } from './wire/checks'

const textOf = (value: unknown): string => (typeof value === 'string' ? value.trim() : '')

/** The server said no. Members that its reply lacks are empty. */
export class RefusedError extends Error {
  override name = 'RefusedError'
  /** The whole reply, unchecked, for the few refusals that carry more than the members below. */
  readonly body: Readonly<Record<string, unknown>>
  /** From `{ Error: { code, value, placeholders } }`: "NOT_LOGGED_IN", "INVALID_CREDENTIALS" and the like. */
  readonly code: string
  /** The server's own text. */
  readonly value: string
  readonly placeholders: readonly { name: string; value: unknown }[]
  /** From `{ errType, details }`, the form in which the newer services refuse. */
  readonly errType: string
  readonly details: string

  constructor(
    body: unknown,
    readonly httpStatus = 200,
  ) {
    super('The server refused the request')
    this.body = membersOf(body)
    const { Error: error, Response: wrapper, errType, details } = this.body
    const { body: wrappedBody, status: wrappedStatus } = membersOf(wrapper)
    const { code, value, placeholders } = membersOf(
      error ?? membersOf(wrappedBody).Error ?? membersOf(wrappedStatus).Error,
    )
    this.code = textOf(code)
    this.value = textOf(value)
    this.placeholders = (Array.isArray(placeholders) ? placeholders : [])
      .map(membersOf)
      .flatMap((entry) => (typeof entry.name === 'string' ? { name: entry.name, value: entry.value } : []))
    this.errType = textOf(errType)
    this.details = textOf(details)
  }
}

/**
 * No connection, a timeout, a server failure or a reply that fails its check: the request may or may not have been
 * carried out. The message never quotes the request or the reply, because they hold secrets and errors get logged.
 */
export class NoAnswerError extends Error {
  override name = 'NoAnswerError'

  constructor(
    message: string,
    /** Set when something did answer: an HTTP error, or a reply that fails its check. */
    readonly httpStatus?: number,
  ) {
    super(message)
  }
}

const noRefusal = new RefusedError({})

/** Reads a caught error as a refusal; every member is empty when it is anything else. */
export const refusalOf = (error: unknown): Omit<RefusedError, keyof Error | 'httpStatus'> =>
  error instanceof RefusedError ? error : noRefusal

/**
 * Did the server certainly not carry the request out? One that refuses with a 5xx may have failed half way. One that
 * refuses the session may refuse the copy of a request that it has carried out: browsers send a request again by
 * themselves when the connection breaks.
 */
export const isDefiniteRefusal = (error: unknown): error is RefusedError =>
  error instanceof RefusedError && error.httpStatus < 500 && error.code !== 'NOT_LOGGED_IN'
