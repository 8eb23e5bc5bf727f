import { observable, reaction, runInAction } from 'mobx'
import { Backoff } from '@/core/Backoff'
import { global } from '@/core/global'
import { nodeCache } from '@/core/sports/nodeCache'
import { endStream, removeEvents, takeEvent } from '@/core/sports/records'
import { tree } from '@/core/sports/tree'
import { ticker } from '@/core/ticker'
import {
  readFrameToCore,
  streamLimits,
  type EventRecord,
  type FrameToCore,
  type WireSubscription,
} from '@/core/wire/wire'
import { devWarn } from '@/platform/devWarn'
import { goodStream, LiveSocket } from './sockets'
import { subscriptionRegistry } from './subscriptionRegistry'

/** For so long the stream stays open in the background. After a longer absence the app reads everything again. */
export const backgroundGrace = 10_000

const hasFrames = typeof requestAnimationFrame === 'function'

/** When nothing is painted (in the background, in tests), a timer replaces the animation frame. */
function beforeNextPaint(work: () => void): void {
  let frame = 0
  const once = () => {
    clearTimeout(timer)
    if (frame) cancelAnimationFrame(frame)
    work()
  }
  const timer = setTimeout(once, hasFrames ? 250 : 16)
  if (hasFrames) frame = requestAnimationFrame(once)
}

/** Live sports data. Messages are batched and applied as one change before the next paint. */
class SportsStream {
  /** Called on every connect, including reconnects. */
  onConnected: ((connected: true) => void) | undefined = undefined

  readonly socket = new LiveSocket({
    path: '/sportsbook-streaming-ws',
    ping: '["h"]',
    onOpen: () => this.handleOpen(),
    onText: (text) => this.read(text),
    onClosed: () => {
      this.apply()
      this.endResync()
      subscriptionRegistry.disconnect()
    },
  })

  private lastNumber = 0
  /** Frames were lost, and new snapshots are not requested yet. */
  private readonly isBehind = observable.box(false)
  private resync: ReturnType<typeof setTimeout> | undefined
  private readonly resyncBackoff = new Backoff(goodStream)
  private isPlanned = false
  private frames: FrameToCore[] = []
  /** Only each selection's last price is applied. */
  private prices = new Map<number, number>()

  isConnected = (): boolean => this.socket.isOpen

  /** False also while prices may be out of date because frames were lost. */
  arePricesLive = (): boolean => this.socket.isOpen && !this.isBehind.get()

  /** Open while the app is in the foreground, plus a grace period for quick app switches. */
  followScreen(): void {
    let leftAt = 0
    let leaving: ReturnType<typeof setTimeout> | undefined
    reaction(
      () => global.backgrounded,
      (isAway) => {
        clearTimeout(leaving)
        ticker.run(!isAway)
        if (isAway) {
          leftAt = Date.now()
          leaving = setTimeout(() => this.socket.stop(), backgroundGrace)
          return
        }
        // The OS may have suspended the timer along with the app.
        if (Date.now() - leftAt >= backgroundGrace) this.socket.stop()
        this.socket.start()
        this.socket.wake()
      },
      { fireImmediately: true },
    )
  }

  private handleOpen(): void {
    this.lastNumber = 0
    subscriptionRegistry.connect({ send: (list) => this.send(list), ended: endStream })
    this.onConnected?.(true)
  }

  private send(list: WireSubscription[]): void {
    for (let from = 0; from < list.length; from += streamLimits.subscriptionsPerFrame)
      this.socket.send(JSON.stringify(['s', ...list.slice(from, from + streamLimits.subscriptionsPerFrame)]))
  }

  private read(text: string): void {
    const frame = readFrameToCore(text)
    const expected = this.lastNumber + 1
    this.lastNumber = frame?.[0] ?? expected
    if (frame) this.queue(frame)
    else devWarn('The sports stream sent an invalid frame', text.slice(0, 200))
    if (frame?.[0] !== expected) this.resynchronise()
  }

  /** New snapshots and a new tree restore whatever was lost. They can get lost too, so the requests for them pause. */
  private resynchronise(): void {
    if (this.isBehind.get()) return
    runInAction(() => this.isBehind.set(true))
    this.resync = setTimeout(() => {
      this.endResync()
      subscriptionRegistry.resubscribe()
      void tree.update()
    }, this.resyncBackoff.next())
  }

  private endResync(): void {
    clearTimeout(this.resync)
    runInAction(() => this.isBehind.set(false))
  }

  private queue(frame: FrameToCore): void {
    const code = frame[1]
    if (code === 'h') return
    if (code === 'p')
      for (let at = 2; at + 1 < frame.length; at += 2) this.prices.set(frame[at] as number, frame[at + 1] as number)
    else this.frames.push(frame)
    if (code === 'e' || code === 'c')
      for (const event of frame.slice(2) as EventRecord[]) this.dropPrices(event, code === 'e')
    if (this.isPlanned) return
    this.isPlanned = true
    beforeNextPaint(() => this.apply())
  }

  /** A record carries the newer price of every selection that it names. */
  private dropPrices(event: EventRecord, isSnapshot: boolean): void {
    if (!this.prices.size) return
    for (const market of event.markets ?? [])
      for (const selection of market.selections ?? [])
        if (isSnapshot || selection.price !== undefined) this.prices.delete(selection.id)
  }

  private apply(): void {
    const { frames } = this
    this.isPlanned = false
    this.frames = []
    runInAction(() => {
      for (const frame of frames) this.take(frame)
      for (const [id, price] of this.prices) nodeCache.selections.get(id)?.takePrice(price)
    })
    this.prices.clear()
  }

  private take(frame: FrameToCore): void {
    switch (frame[1]) {
      case 'e':
        takeEvent(frame[2], 'snapshot')
        break
      case 'c':
        for (const event of frame.slice(2) as EventRecord[]) takeEvent(event, 'change')
        break
      case 'r':
        removeEvents(frame.slice(2) as number[])
        break
      case 't':
        tree.takeCounts(frame.slice(2) as number[])
        break
      case 'T':
        void tree.update()
        break
      default:
        devWarn('The sports stream sent a frame of an unknown kind', frame[1])
    }
  }
}

export const sportWS = new SportsStream()
