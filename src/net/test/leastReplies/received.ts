import { onMessage } from '@/net/accountStreaming'
import { WebSocketEventEmitter, type EventPayloads } from '@/net/WebSocketEventEmitter'

/** For a push: what the listeners of this event get of it. */
export const received = (event: keyof EventPayloads) => async (push: unknown) => {
  let payload: unknown
  const stop = WebSocketEventEmitter.getInstance().on(event, (given) => (payload = given))
  onMessage(push as Parameters<typeof onMessage>[0])
  stop()
  return payload
}
