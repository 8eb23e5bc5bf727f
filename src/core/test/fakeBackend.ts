import { core } from '@/core/index'
import type { CoreOptions } from '@/core/options'
import type { EventRecord, TreeReply } from '@/core/wire/wire'

/** A WebSocket whose server side is controlled by the test. */
export class FakeSocket {
  static all: FakeSocket[] = []
  onopen?: () => void
  onmessage?: (message: { data: string }) => void
  onclose?: () => void
  sent: unknown[] = []
  isClosed = false
  private number = 0

  constructor(readonly url: string) {
    FakeSocket.all.push(this)
  }

  /** The latest connection of the stream with this path. */
  static latest(path: string): FakeSocket {
    const socket = FakeSocket.all.findLast(({ url }) => url.endsWith(path))
    if (!socket) throw new Error(`nobody connected to ${path}`)
    return socket
  }

  send(text: string): void {
    this.sent.push(JSON.parse(text))
  }

  close(): void {
    this.isClosed = true
  }

  /** A numbered frame of the sports stream. */
  frame(...parts: unknown[]): void {
    this.number += 1
    this.message([this.number, ...parts])
  }

  loseFrame(): void {
    this.number += 1
  }

  message(value: unknown): void {
    this.onmessage?.({ data: JSON.stringify(value) })
  }

  break(): void {
    this.isClosed = true
    this.onclose?.()
  }
}

export const soccer: TreeReply = {
  sports: [
    {
      id: 1,
      code: 'SOCCER',
      name: 'Soccer',
      weighting: 100,
      keyMarkets: [
        { type: 'SOCCER:FT:AXB', name: 'Match Result', selections: [{ type: 'A', col: 1 }] },
        { type: 'SOCCER:FT:OU', name: 'Total', selections: [{ type: 'Over', col: 1 }] },
      ],
      categories: [
        {
          id: 1001,
          name: 'England',
          countryCode: 'GB',
          competitions: [{ id: 10001, name: 'Évents Cup', count: [1, 4, 1] }],
        },
      ],
    },
    {
      id: 2,
      code: 'BASKETBALL',
      name: 'Basketball',
      keyMarkets: [],
      categories: [{ id: 1002, name: 'USA', competitions: [{ id: 10002, name: 'NBA', count: [2, 3, 0] }] }],
    },
  ],
  highlights: [
    { id: 10001, weighting: 1 },
    { id: 10002, weighting: 5 },
  ],
  highlightedEvents: [],
  events: [],
}

export const matchResult = (price = 1_910_000) => ({
  id: 20,
  name: 'Match Result',
  type: 'SOCCER:FT:AXB',
  subtype: 'M',
  selections: [
    { id: 201, name: 'Lions', type: 'A', price },
    { id: 202, name: 'Draw', type: 'X', price: 3_200_000 },
  ],
})

export const match = (more: Partial<EventRecord> = {}): EventRecord => ({
  id: 7,
  name: 'Lions v Bears',
  compId: 10001,
  eventTime: 1_800_000_000_000,
  markets: [matchResult()],
  ...more,
})

/** Replies by path, for `fetch`. A function can inspect the body and the query, and reply late. */
export type Replies = Record<string, unknown>

export const options: CoreOptions = {
  navigate: jest.fn(),
  domain: 'localhost:4000',
  features: () => ({ currency: 'USD', events: { swapSports: ['BASKETBALL'] }, odds: { americanRoundDown: true } }),
  translate: (key) => key,
  priceFormat: 'decimal',
  locale: () => 'en-us-us-x-vel',
  deviceType: 'mobile_native',
  brandCode: '',
  brand: '',
  channel: '',
  channelId: () => 6,
  segment: '',
  layoutSegment: '',
  amazonS3Url: '',
  endpoints: { voidBridge: '', cdn: '' },
}

export const requests: { path: string; body: unknown }[] = []

/** Starts the core with fake replies, sockets and timers. */
export async function startCore(replies: Replies = {}): Promise<void> {
  jest.useFakeTimers()
  Object.assign(globalThis, {
    WebSocket: FakeSocket,
    fetch: async (address: string, { body }: { body?: string }) => {
      const { pathname, searchParams } = new URL(address)
      const path = pathname.replace('/core/', '')
      const sent = body && JSON.parse(body)
      requests.push({ path, body: sent })
      const given = path in replies ? replies[path] : path === 'tree' ? soccer : undefined
      const reply = typeof given === 'function' ? await given(sent, searchParams) : given
      if (reply === undefined) throw new TypeError('no network')
      return { ok: true, status: 200, headers: new Headers(), text: async () => JSON.stringify(reply) }
    },
  })
  await core.init(options)
  await settle()
}

/** Lets replies arrive and the next frame be applied. */
export const settle = (time = 20): Promise<void> => jest.advanceTimersByTimeAsync(time)

export function openSportsStream(): FakeSocket {
  const socket = FakeSocket.latest('/sportsbook-streaming-ws')
  socket.onopen?.()
  return socket
}
