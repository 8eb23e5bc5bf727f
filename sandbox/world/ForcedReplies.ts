export interface ForcedReply {
  /** Name of the request. */
  request: string
  /** Only for this account; else for everybody. */
  username?: string
  times: number
  /** The request is dealt with at once and the answer held back so long. */
  delayMs?: number
  /** The request is dealt with, but its answer never arrives. */
  drop?: boolean
  /** With one of these the request is not dealt with: this is the answer. */
  status?: number
  reply?: unknown
}

/** What the next answers of a request will be, by order of a test or a developer. */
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
