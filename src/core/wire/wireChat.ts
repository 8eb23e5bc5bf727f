import { optional, recordOf, type Checked, is } from './checks'

// The chat rooms' websocket. A request is `{ id, op, … }` and is answered with `{ id, result }` or `{ id, error }`;
// a push is `{ event, channel, … }`.

export const CHAT_PATH = '/chat-rooms'

export const MAX_MESSAGE_LENGTH = 1_000

/** Name and picture belong to the account, so no client can pose as somebody else. */
export const isChatUser = recordOf({ userId: is.code, nickname: optional(is.text), profileUrl: optional(is.text) })

export const isChatChannel = recordOf({ name: is.text, url: is.code })

export const isChatMessage = recordOf({
  /** Grows with every message. */
  messageId: is.id,
  message: is.text,
  createdAt: is.time,
  messageType: optional(is.text),
  /** Absent on admin messages. */
  _sender: optional(isChatUser),
})

export type ChatUser = Checked<typeof isChatUser>
export type ChatChannel = Checked<typeof isChatChannel>
export type ChatMessage = Checked<typeof isChatMessage>

/** The arguments of each operation. */
export interface ChatRequests {
  ping: Record<never, never>
  connect: { appId: string; userId: string; accessToken: string }
  channels: { name: string; page: number }
  create: { name: string }
  channel: { url: string }
  enter: { url: string }
  exit: { url: string }
  messages: { url: string; limit: number }
  send: { url: string; message: string }
}
