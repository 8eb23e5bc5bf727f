/*
 * Turns raw pushes into typed callbacks. Constructing an instance registers it with the shared
 * client, and remove ends that. Callbacks are looked up at each push, so they can be assigned
 * after construction, and unassigned ones are skipped.
 */
import { is } from '@/core/wire/checks'
import { readChatChannel, readChatMessage, type ChatChannel, type ChatMessage } from '@/core/wire/wireChat'
import { SendBirdAction } from './SendBirdAction'

/** Forwards the chat service's pushes to whichever callbacks are assigned. A key holds one handler. */
export class SendBirdChatEvent {
  onMessageReceived?: (channel: ChatChannel, message: ChatMessage) => void
  onMessageUpdated?: (channel: ChatChannel, message: ChatMessage) => void
  onMessageDeleted?: (channel: ChatChannel, messageId: number) => void
  onReadReceiptUpdated?: (channel: ChatChannel) => void
  onTypingStatusUpdated?: (channel: ChatChannel) => void

  /**
   * A second instance with the same key replaces the first one's handler, and a late remove of the
   * first would then delete the second's. Remove the old one before constructing the next.
   */
  constructor(private readonly key: string) {
    SendBirdAction.getInstance().client.handlers.set(key, (push) => this.forward(push))
  }

  remove(): void {
    SendBirdAction.getInstance().client.handlers.delete(this.key)
  }

  private forward({ event, messageId, ...push }: Record<string, unknown>): void {
    const channel = readChatChannel(push.channel)
    // May be missing: deletions, receipts and typing need no message, whereas a push without a
    // readable channel is dropped.
    const message = readChatMessage(push.message)
    if (!channel) return
    if (event === 'message' && message) this.onMessageReceived?.(channel, message)
    if (event === 'messageUpdated' && message) this.onMessageUpdated?.(channel, message)
    if (event === 'messageDeleted' && is.id(messageId)) this.onMessageDeleted?.(channel, messageId)
    if (event === 'readReceipt') this.onReadReceiptUpdated?.(channel)
    if (event === 'typing') this.onTypingStatusUpdated?.(channel)
  }
}
