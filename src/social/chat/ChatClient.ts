import { NoAnswerError } from '@/core/errors'
import { LiveSocket } from '@/core/stream/sockets'
import { is } from '@/core/wire/checks'
import { parseJson } from '@/core/wire/parseJson'
import { type Reader } from '@/core/wire/readers'
import { CHAT_PATH, type ChatRequests } from '@/core/wire/wireChat'

const replyTimeout = 10_000

type Frame = Record<string, unknown>

/** Requests and pushes over the chat service's socket, which reconnects by itself. Nothing is queued or resent. */
export class ChatClient {
  readonly socket = new LiveSocket({
    path: CHAT_PATH,
    ping: '{"op":"ping"}',
    onOpen: () => {},
    onText: (text) => this.receive(parseJson(text)),
    onClosed: () => this.pending.forEach((settle) => settle()),
  })
  /** The receivers of pushes, by key. */
  readonly handlers = new Map<string, (push: Frame) => void>()
  private readonly pending = new Map<unknown, (reply?: Frame) => void>()
  private lastId = 0

  /** Rejects on an error, a reply that can't be read, a timeout or a lost connection. */
  call<Op extends keyof ChatRequests, Result>(
    op: Op,
    values: ChatRequests[Op],
    reader: Reader<Result>,
  ): Promise<Result> {
    const id = ++this.lastId
    return new Promise((resolve, reject) => {
      const timer = setTimeout(() => settle(), replyTimeout)
      const settle = (reply?: Frame) => {
        clearTimeout(timer)
        this.pending.delete(id)
        const result = reply && reader(reply.result)
        if (result !== undefined) resolve(result)
        else if (reply?.error) reject(new Error(`The chat service refused "${op}"`))
        else reject(new NoAnswerError(`The chat service did not answer "${op}"`))
      }
      this.pending.set(id, settle)
      if (!this.socket.send(JSON.stringify({ ...values, id, op }))) settle()
    })
  }

  private receive(frame: unknown): void {
    if (!is.record(frame)) return
    if (frame.event) for (const handler of this.handlers.values()) handler(frame)
    else this.pending.get(frame.id)?.(frame)
  }
}
