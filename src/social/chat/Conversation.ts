import { makeAutoObservable, reaction } from 'mobx'
import { onForeground } from '@/base/lifecycle'
import { Resource } from '@/base/Resource'
import type { ChatChannel, ChatMessage } from '@/core/wire/wireChat'
import { socialApi } from '@/net/requests/social'
import { chatSetting, SendBirdAction } from './SendBirdAction'
import { SendBirdChatEvent } from './SendBirdChatEvent'

/** Each row is drawn, and a busy room never falls silent. */
const keptMessages = 200

/** One customer's stay in one channel. It joins again after every lost connection, and fetches what it missed. */
export class Conversation {
  /** They belong to the session, and so end with it. */
  private readonly messages = new Resource(async (): Promise<readonly ChatMessage[]> => [])
  readonly channel = new Resource(() => this.join())
  private readonly service = SendBirdAction.getInstance()
  private readonly stops: (() => void)[] = []
  private isOpen = false

  /** `name` is the combination's id. `last`: its messages stay until the room is open again. */
  constructor(
    readonly name: string,
    last?: Conversation,
  ) {
    makeAutoObservable<this, 'messages' | 'service' | 'stops' | 'isOpen'>(
      this,
      { messages: false, name: false, channel: false, service: false, stops: false, isOpen: false },
      { autoBind: true },
    )
    if (last?.name === name) this.add(last.messageList)
  }

  /** The latest, oldest first. */
  get messageList(): readonly ChatMessage[] {
    return this.messages.value ?? []
  }

  open(): void {
    const { service, channel } = this
    const events = new SendBirdChatEvent(chatSetting('sendbirdKey'))
    events.onMessageReceived = this.onMessageReceived
    this.isOpen = true
    this.stops.push(
      () => events.remove(),
      onForeground.add(() => service.client.socket.wake()),
      reaction(
        () => service.isOnline,
        (isOnline) => (isOnline ? void channel.load() : channel.clear()),
      ),
      () => service.disconnect(),
    )
    service.open()
  }

  close(): void {
    this.isOpen = false
    for (const stop of this.stops.splice(0)) stop()
    this.channel.clear()
  }

  isOwn = (message: ChatMessage): boolean => this.service.isCurrentUser(message._sender)

  /** Rejects unless the service confirms the message. */
  async send(text: string): Promise<void> {
    const channel = this.channel.value
    if (!channel) throw new Error('The chat is not connected')
    this.add([await this.service.sendUserMessage(channel, text)])
  }

  private async join(): Promise<ChatChannel> {
    const { userId, accessToken } = await socialApi.getChatToken()
    // The connection may belong to another room by now. From here on, closing fails the pending call.
    if (!this.isOpen) throw new Error('The chat was left')
    await this.service.connect(userId, accessToken)
    const channel = (await this.getExistingOpenChannel()) ?? (await this.service.createOpenChannel(this.name))
    // Entered first, so that no message falls between the history and the pushes.
    const before = this.messageList
    await this.service.enter(channel.url)
    const history = await this.service.getMessageList(channel)
    const isHeld = ({ messageId }: ChatMessage) => before.some((message) => message.messageId === messageId)
    // More was missed than the history holds: what came before would seem to be followed by it.
    const hasGap = history.length > 0 && !history.some(isHeld)
    this.add(history, hasGap ? this.messageList.filter((message) => !isHeld(message)) : this.messageList)
    return channel
  }

  private async getExistingOpenChannel(): Promise<ChatChannel | undefined> {
    const channels = await this.service.getOpenChannelListByName(this.name).catch(() => [])
    return channels.find(({ name }) => name === this.name)
  }

  private onMessageReceived(channel: ChatChannel, message: ChatMessage): void {
    if (channel.name === this.name) this.add([message])
  }

  /** A message can come three ways: in the history, as a push and as the reply to sending it. */
  private add(messages: readonly ChatMessage[], earlier = this.messageList): void {
    const byId = new Map([...earlier, ...messages].map((message) => [message.messageId, message]))
    const inOrder = [...byId.values()].sort((one, other) => one.messageId - other.messageId)
    this.messages.set(inOrder.slice(-keptMessages))
  }
}
