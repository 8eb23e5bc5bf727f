export interface ForcedReply {
  /** The request's name. Without one it is whichever comes next. */
  request?: string
  /** Limits the override to this account. */
  username?: string
  times: number
  /** The request is processed at once, but the reply is delayed. */
  delayMs?: number
  /** The request is processed, but its reply never arrives. */
  drop?: boolean
  /**
   * The request is processed twice, and only the second reply arrives: what a browser makes of a connection that
   * breaks before the reply.
   */
  resent?: boolean
  /** With one of these the request is not processed and gets this reply instead. */
  status?: number
  reply?: unknown
}

/** Overrides for a request's next replies, set by a test or a developer. */
export class ForcedReplies {
  #waiting: ForcedReply[] = []

  /** Returns a function that ends the override. */
  add(reply: ForcedReply): () => void {
    this.#waiting.push(reply)
    return () => void (this.#waiting = this.#waiting.filter((each) => each !== reply))
  }

  take(request: string, username: string | undefined): ForcedReply | undefined {
    const found = this.#waiting.find(
      (reply) =>
        (reply.request === undefined || reply.request === request) &&
        (reply.username === undefined || reply.username === username),
    )
    if (found && --found.times <= 0) this.#waiting = this.#waiting.filter((reply) => reply !== found)
    return found
  }

  get waiting(): readonly ForcedReply[] {
    return this.#waiting
  }
}
