/*
 * Wraps one shared ChatClient in typed requests, each with the reader that checks its reply. The
 * order matters: open starts the socket, then connect identifies the user, and enter subscribes to
 * a channel. As the instance is shared, disconnect ends the connection for whoever uses it.
 */
import { Globals } from '@/base/Globals'
import { domainStore } from '@/config/domainStore'
import { listOf } from '@/core/wire/readers'
import { readChatChannel, readChatMessage, readChatUser } from '@/core/wire/wireChat'
import type { ChatChannel, ChatMessage, ChatUser } from '@/core/wire/wireChat'
import { ChatClient } from './ChatClient'

/**
 * Someone who missed more than this has a gap: after 60 missed messages the history starts at the
 * 11th, and Conversation drops the older ones it held.
 */
const historyLength = 50

export const chatSetting = (name: 'id' | 'sendbirdKey'): string =>
  Globals.Features(`sendbird.${domainStore.isProd ? 'prod' : 'dev'}.${name}`) ?? ''

/** The chat service's connection, channels and history. One instance for the process. */
export class SendBirdAction {
  private static instance: SendBirdAction | undefined
  readonly client = new ChatClient()
  private user: ChatUser | undefined

  private constructor(private readonly appId: string) {}

  /**
   * The app id is read on the first call and kept for the life of the process.
   */
  static getInstance(): SendBirdAction {
    return (SendBirdAction.instance ??= new SendBirdAction(chatSetting('id')))
  }

  /** Observable. Each new connection needs `connect` and `enter` again. */
  get isOnline(): boolean {
    return this.client.socket.isOpen
  }

  open(): void {
    this.client.socket.start()
  }

  /**
   * The user is stored after the reply has been read, so a rejected call leaves the previous value
   * in place.
   */
  async connect(userId: string, accessToken: string): Promise<ChatUser> {
    return (this.user = await this.client.call('connect', { appId: this.appId, userId, accessToken }, readChatUser))
  }

  disconnect(): void {
    this.user = undefined
    this.client.socket.stop()
  }

  getCurrentUser(): ChatUser | undefined {
    return this.user
  }

  /**
   * False for everybody while no user is connected. Ids are compared without regard to case, so
   * "Ab1" and "aB1" are the same user.
   */
  isCurrentUser(user: ChatUser | undefined): boolean {
    return this.user !== undefined && user?.userId.toLowerCase() === this.user.userId.toLowerCase()
  }

  getChannel(url: string): Promise<ChatChannel> {
    return this.client.call('channel', { url }, readChatChannel)
  }

  /** The first page of the channels whose name contains this one. */
  getOpenChannelListByName(name = ''): Promise<ChatChannel[]> {
    // A search for "12" may also return "123", so the caller has to compare the full name.
    return this.client.call('channels', { name, page: 0 }, listOf(readChatChannel))
  }

  /** The service answers an existing name with the existing channel. */
  createOpenChannel(name: string): Promise<ChatChannel> {
    return this.client.call('create', { name }, readChatChannel)
  }

  /**
   * The reply is read as a channel just to confirm success: call rejects if the reader gives
   * nothing.
   */
  async enter(url: string): Promise<void> {
    await this.client.call('enter', { url }, readChatChannel)
  }

  async exit(url: string): Promise<void> {
    await this.client.call('exit', { url }, readChatChannel)
  }

  /** The latest messages, oldest first. */
  async getMessageList({ url }: ChatChannel): Promise<ChatMessage[]> {
    return this.client.call('messages', { url, limit: historyLength }, listOf(readChatMessage))
  }

  sendUserMessage({ url }: ChatChannel, message: string): Promise<ChatMessage> {
    return this.client.call('send', { url, message }, readChatMessage)
  }
}
