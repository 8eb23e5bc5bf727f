/*
 * Runs the chat rooms over websockets. A request names an operation and an id, and its reply
 * repeats the id with a result or an error code. `ChatStream` makes one `ChatConnection` for each
 * socket, which holds the login and the rooms entered, while the rooms themselves belong to the
 * world and are shared. A client has to connect before it uses rooms, and enter a room before it
 * sends to it.
 */
import type { Session } from '@sandbox/world/accounts/Session'
import type { Room } from '@sandbox/world/social/ChatRooms'
import type { World } from '@sandbox/world/World'
import type { WebSocket } from 'ws'
import { is } from '@/core/wire/checks'
import { parseJson } from '@/core/wire/parseJson'
import { streamLimits } from '@/core/wire/wire'
import { MAX_MESSAGE_LENGTH, type ChatMessage, type ChatRequests, type ChatUser } from '@/core/wire/wireChat'
import { OpenSockets } from './OpenSockets'

const channelsPerPage = 20
const longestName = 80

type Frame = Record<string, unknown>

/**
 * Its message is the error code that the client gets. `handle` catches only this class, so other
 * errors are not passed off as refusals.
 */
class ChatRefusal extends Error {}

function refuse(code: string): never {
  throw new ChatRefusal(code)
}

/**
 * The limit itself is allowed: with the default, 80 characters pass and 81 are refused.
 */
const textOf = (value: unknown, longest = longestName) =>
  is.text(value) && value.length <= longest ? value : refuse('BAD_REQUEST')

/** One client: who it is, and the rooms that it has entered. */
class ChatConnection {
  readonly #world: World
  readonly #send: (frame: Frame) => void
  /**
   * Keeps the listener given to each room, because leaving has to delete that same function from
   * the room.
   */
  readonly #entered = new Map<Room, (message: ChatMessage) => void>()
  #login: { session: Session; user: ChatUser } | undefined

  constructor(world: World, send: (frame: Frame) => void) {
    this.#world = world
    this.#send = send
  }

  /**
   * The type demands a handler for each key of `ChatRequests`, so a request added there does not
   * compile until it is handled here.
   */
  readonly #operations: Record<keyof ChatRequests, (frame: Frame) => unknown> = {
    ping: () => ({}),
    connect: ({ userId, accessToken }) => {
      // Rooms are left before the credentials are checked, so a failed `connect` also ends the
      // former login. In that case `#login` becomes undefined and `#user` refuses.
      this.exitAll()
      const session = this.#world.chat.sessionOf(textOf(userId), textOf(accessToken))
      this.#login = session && {
        session,
        user: {
          userId: textOf(userId),
          nickname: this.#world.community.memberOf(session.account).alias,
          profileUrl: '',
        },
      }
      return this.#user
    },
    channels: ({ name, page }) => {
      // Page 2 starts at 2 * 20 = 40 and shows the channels at 40 to 59. A page that is not an id
      // counts as 0.
      const from = (is.id(page) ? page : 0) * channelsPerPage
      const found = this.#world.chat.all.filter(({ channel }) => channel.name.includes(textOf(name)))
      return found.slice(from, from + channelsPerPage).map(({ channel }) => channel)
    },
    create: ({ name }) => this.#world.chat.create(textOf(name) || refuse('BAD_REQUEST')).channel,
    channel: ({ url }) => this.#room(url).channel,
    enter: ({ url }) => {
      const room = this.#room(url)
      const listener = (message: ChatMessage) => {
        // Checked at each message, since the listener stays in the room when the session ends.
        if (this.#isLoggedIn) this.#send({ event: 'message', channel: room.channel, message })
      }
      // Entering twice must not leave two listeners: the first would no longer be in `#entered`,
      // so nothing could remove it and messages would arrive double.
      this.#exit(room)
      this.#entered.set(room, listener)
      room.listeners.add(listener)
      return room.channel
    },
    exit: ({ url }) => {
      const room = this.#room(url)
      this.#exit(room)
      return room.channel
    },
    // A limit of 0 falls back to 50. Without that, `slice(-0)` would return the whole history.
    messages: ({ url, limit }) => this.#room(url).messages.slice(-((is.id(limit) && limit) || 50)),
    send: ({ url, message }) => {
      const room = this.#room(url)
      const text = textOf(message, MAX_MESSAGE_LENGTH)
      if (!this.#entered.has(room)) refuse('NOT_ENTERED')
      // Text of nothing but spaces is refused, and other text is posted untrimmed.
      return this.#world.chat.post(room, text.trim() ? text : refuse('BAD_REQUEST'), this.#user)
    },
  }

  handle(frame: Frame) {
    const { id, op } = frame
    try {
      // `Object.hasOwn` keeps inherited names such as `toString` from being taken for operations.
      if (!is.text(op) || !Object.hasOwn(this.#operations, op)) refuse('UNKNOWN_OPERATION')
      if (op !== 'ping' && op !== 'connect' && !this.#isLoggedIn) refuse('NOT_LOGGED_IN')
      this.#send({ id, result: this.#operations[op as keyof ChatRequests](frame) })
    } catch (error) {
      if (!(error instanceof ChatRefusal)) throw error
      this.#send({ id, error: error.message })
    }
  }

  exitAll() {
    for (const room of this.#entered.keys()) this.#exit(room)
  }

  /** A token ends with the session that it was issued to. */
  get #isLoggedIn() {
    return this.#login !== undefined && this.#world.accounts.isLive(this.#login.session)
  }

  /**
   * Turns a missing or ended login into a refusal, so operations can use the user without
   * checking.
   */
  get #user(): ChatUser {
    return this.#isLoggedIn && this.#login ? this.#login.user : refuse('NOT_LOGGED_IN')
  }

  #room = (url: unknown): Room => this.#world.chat.all.find(({ channel }) => channel.url === url) ?? refuse('NOT_FOUND')

  #exit(room: Room) {
    const listener = this.#entered.get(room)
    if (listener) room.listeners.delete(listener)
    this.#entered.delete(room)
  }
}

/** The chat rooms' websocket. */
export class ChatStream {
  readonly #world: World
  readonly #sockets: OpenSockets

  constructor(world: World) {
    this.#world = world
    this.#sockets = new OpenSockets(world.timers)
  }

  open(socket: WebSocket) {
    this.#sockets.add(socket)
    // A room may pass on a message while the socket is closing, and the frame is then dropped.
    const connection = new ChatConnection(this.#world, (frame) => {
      if (socket.readyState === socket.OPEN) socket.send(JSON.stringify(frame))
    })
    socket.on('message', (data, isBinary) => {
      // A request that can no longer be answered is not carried out either.
      if (socket.readyState !== socket.OPEN) return
      const frame = isBinary ? undefined : parseJson(String(data))
      if (is.record(frame)) connection.handle(frame)
      else socket.close(streamLimits.violation)
    })
    // Without this the rooms would keep the listeners of closed sockets.
    socket.on('close', () => connection.exitAll())
  }

  closeAll(code: number) {
    this.#sockets.closeAll(code)
  }
}
