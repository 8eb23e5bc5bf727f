// The chat rooms' websocket. A request is `{ id, op, … }` and is answered with `{ id, result }` or `{ id, error }`;
// a push is `{ event, channel, … }`.

import { optional, read, recordOf, type Read } from './readers'

export const CHAT_PATH = '/chat-rooms'

export const MAX_MESSAGE_LENGTH = 1_000

/** Name and picture belong to the account, so no client can pose as somebody else. */
export const readChatUser = recordOf({
  userId: read.code,
  nickname: optional.text,
  profileUrl: optional.text,
})

export const readChatChannel = recordOf({ name: read.text, url: read.code })

export const readChatMessage = recordOf({
  /** Grows with every message. */
  messageId: read.id,
  message: read.text,
  createdAt: read.time,
  messageType: optional.text,
  /** Absent on admin messages. */
  _sender: optional(readChatUser),
})

export type ChatUser = Read<typeof readChatUser>
export type ChatChannel = Read<typeof readChatChannel>
export type ChatMessage = Read<typeof readChatMessage>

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
