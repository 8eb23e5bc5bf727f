import { randomToken } from '@sandbox/world/accounts/digest'
import type { Session } from '@sandbox/world/accounts/Session'
import type { Clock } from '@sandbox/world/Clock'
import type { ChatChannel, ChatMessage, ChatUser } from '@/core/wire/wireChat'

const minute = 60_000
const keptMessages = 200
const fanPause = 40_000

const fans: readonly ChatUser[] = [
  { userId: 'fan-1', nickname: 'OvertimeOlivia', profileUrl: '' },
  { userId: 'fan-2', nickname: 'FourthAndLong', profileUrl: '' },
]

/** The two fans take turns. */
const banter = [
  'Who else is on this one?',
  'I am. The first leg worries me a little.',
  'They have been solid all season.',
  'True. Small stake for me anyway.',
  'Same here. It makes the games more fun to watch.',
  'Good luck, everybody!',
]

export interface Room {
  channel: ChatChannel
  messages: ChatMessage[]
  listeners: Set<(message: ChatMessage) => void>
  fanLines: number
}

/** Open channels, and the tokens that admit customers to them. */
export class ChatRooms {
  readonly #clock: Clock
  readonly #rooms = new Map<string, Room>()
  readonly #userIds = new Map<number, string>()
  readonly #tokens = new Map<Session, string>()
  #lastMessage = 0

  constructor(clock: Clock) {
    this.#clock = clock
  }

  /** The id is random, so that it gives away nothing of the account. */
  credentialsOf(session: Session) {
    const userId = this.#userIds.get(session.account.id) ?? `user-${randomToken().slice(0, 12)}`
    const accessToken = this.#tokens.get(session) ?? randomToken()
    this.#userIds.set(session.account.id, userId)
    this.#tokens.set(session, accessToken)
    return { userId, accessToken }
  }

  sessionOf(userId: string, accessToken: string): Session | undefined {
    const [session] = [...this.#tokens].find(([, token]) => token === accessToken) ?? []
    return session && this.#userIds.get(session.account.id) === userId ? session : undefined
  }

  get all(): Room[] {
    return [...this.#rooms.values()]
  }

  /** An existing name gives the existing room, so that two customers who come at once meet in one. */
  create(name: string): Room {
    const known = this.#rooms.get(name)
    if (known) return known
    const channel = { name, url: `open-${this.#rooms.size + 1}` }
    const room: Room = { channel, messages: [], listeners: new Set(), fanLines: 0 }
    const now = this.#clock.now()
    this.#rooms.set(name, room)
    this.post(room, 'Welcome! Be kind, and never share personal details.', undefined, now - 9 * minute)
    for (const minutesAgo of [6, 0]) this.#postBanter(room, now - minutesAgo * minute)
    return room
  }

  /** Without a sender it is an admin message. */
  post(room: Room, text: string, sender: ChatUser | undefined, createdAt = this.#clock.now()): ChatMessage {
    const message: ChatMessage = {
      messageId: ++this.#lastMessage,
      message: text,
      createdAt,
      messageType: sender ? 'user' : 'admin',
      ...(sender && { _sender: { ...sender } }),
    }
    room.messages = [...room.messages.slice(1 - keptMessages), message]
    for (const listener of room.listeners) listener(message)
    return message
  }

  /** The fans post a message when a room with visitors has gone quiet. */
  tick() {
    const now = this.#clock.now()
    for (const room of this.#rooms.values())
      if (room.listeners.size && now - (room.messages.at(-1)?.createdAt ?? 0) > fanPause) this.#postBanter(room, now)
  }

  #postBanter(room: Room, at: number) {
    const turn = room.fanLines++
    this.post(room, banter[turn % banter.length] as string, fans[turn % fans.length], at)
  }
}
