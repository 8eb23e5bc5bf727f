import { isCode, isId, isText, isTime, optional, recordOf, type Checked } from './checks'

// The chat rooms' websocket. A request is `{ id, op, … }` and is answered with `{ id, result }` or `{ id, error }`;
// a push is `{ event, channel, … }`.

export const CHAT_PATH = '/chat-rooms'

export const MAX_MESSAGE_LENGTH = 1_000

/** Name and picture belong to the account, so no client can pose as somebody else. */
export const isChatUser = recordOf({ userId: isCode, nickname: optional(isText), profileUrl: optional(isText) })

export const isChatChannel = recordOf({ name: isText, url: isCode })

export const isChatMessage = recordOf({
  /** Grows with every message. */
  messageId: isId,
  message: isText,
  createdAt: isTime,
  messageType: optional(isText),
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
