export interface ForcedReply {
  /** The request's name. */
  request: string
  /** Limits the override to this account. */
  username?: string
  times: number
  /** The request is processed at once, but the reply is delayed. */
  delayMs?: number
  /** The request is processed, but its reply never arrives. */
  drop?: boolean
  /** With one of these the request is not processed and gets this reply instead. */
  status?: number
  reply?: unknown
}

/** Overrides for a request's next replies, set by a test or a developer. */
export class ForcedReplies {
  #waiting: ForcedReply[] = []

  add(reply: ForcedReply) {
    this.#waiting.push(reply)
  }

  take(request: string, username: string | undefined): ForcedReply | undefined {
    const found = this.#waiting.find(
      (reply) => reply.request === request && (reply.username === undefined || reply.username === username),
    )
    if (found && --found.times <= 0) this.#waiting = this.#waiting.filter((reply) => reply !== found)
    return found
  }

  get waiting(): readonly ForcedReply[] {
    return this.#waiting
  }
}
