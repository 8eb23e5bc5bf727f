import { AsyncLocalStorage } from 'node:async_hooks'
import { EventEmitter } from 'node:events'
import { AccountStream } from '@sandbox/streams/AccountStream'
import type { Random } from '@sandbox/world/Random'
import type { World } from '@sandbox/world/World'
import type { WebSocket as ServerSocket } from 'ws'

// Browsers with several tabs, phones, and a network between them and a real sandbox, all on one simulated clock. Each
// tab runs its own copy of the app's modules. Whatever they schedule, send or store is known to be that tab's, and ends
// with it.

interface Timer {
  at: number
  interval: number | undefined
  run: () => void
}

const nextTurn = () => new Promise<void>((resolve) => setImmediate(resolve))

/** Stands still while the server works, so that a seed gives the same order of events on any machine. */
class SimulatedClock {
  now = 0
  private timers = new Map<number, Timer>()
  private lastId = 0
  private busy = 0
  private turn: Promise<unknown> = Promise.resolve()

  /** Only the date is Jest's own. */
  start(now: number): void {
    jest.useFakeTimers({ now, doNotFake: [...notFaked] })
    this.now = now
    const start =
      (isRepeated: boolean) =>
      (work: (...args: unknown[]) => void, delay?: number, ...args: unknown[]) => {
        const time = Math.max(Number(delay) || 0, isRepeated ? 1 : 0)
        return handleOf(this.add(() => work(...args), time, isRepeated ? time : undefined))
      }
    const stop = (handle: unknown) => void this.timers.delete(Number(handle))
    const timers = { setTimeout: start(false), setInterval: start(true), clearTimeout: stop, clearInterval: stop }
    Object.assign(globalThis, timers)
  }

  clear(): void {
    this.timers.clear()
  }

  sleep = (time: number): Promise<void> => new Promise((resolve) => void this.add(resolve, time))

  /** One at a time, in the order asked. */
  whileStopped<Result>(work: () => Promise<Result>): Promise<Result> {
    this.busy += 1
    const result = this.turn.then(work).finally(() => (this.busy -= 1))
    this.turn = result.catch(() => {})
    return result
  }

  async run(time: number): Promise<void> {
    const end = this.now + time
    for (;;) {
      do await nextTurn()
      while (this.busy)
      let next: [number, Timer] | undefined
      for (const entry of this.timers) if (!next || entry[1].at < next[1].at) next = entry
      if (!next || next[1].at > end) break
      const [id, timer] = next
      this.setTime(Math.max(this.now, timer.at))
      if (timer.interval === undefined) this.timers.delete(id)
      else timer.at = this.now + timer.interval
      timer.run()
    }
    this.setTime(end)
  }

  /** A timer belongs to the tab whose code starts it. */
  private add(work: () => void, delay: number, interval?: number): number {
    const tab = currentTab()
    const run = AsyncLocalStorage.bind(() => tab?.isClosed || work())
    this.timers.set(++this.lastId, { at: this.now + delay, interval, run })
    return this.lastId
  }

  private setTime(now: number): void {
    this.now = now
    jest.setSystemTime(now)
  }
}

const notFaked = [
  'hrtime',
  'nextTick',
  'performance',
  'queueMicrotask',
  'requestAnimationFrame',
  'cancelAnimationFrame',
  'requestIdleCallback',
  'cancelIdleCallback',
  'setImmediate',
  'clearImmediate',
  'setInterval',
  'clearInterval',
  'setTimeout',
  'clearTimeout',
] as const

const handleOf = (id: number) => {
  const handle = { ref: () => handle, unref: () => handle, hasRef: () => true, [Symbol.toPrimitive]: () => id }
  return handle
}

export const clock = new SimulatedClock()

const tabs = new AsyncLocalStorage<Tab>()
const currentTab = () => tabs.getStore()

function ownTab(): Tab {
  const tab = currentTab()
  if (!tab) throw new Error("A tab's code runs outside of it")
  return tab
}

interface Lock {
  name: string
  tab: Tab
}

interface Prompt {
  answer(isRecognised: boolean): void
}

/** A browser, or a phone with one app. Its tabs share the storage and the locks. */
export class Device {
  readonly tabs: Tab[] = []
  isOnline = true
  readonly stored = new Map<string, string>()
  readonly secrets = new Map<string, string>()
  readonly locks = new Set<Lock>()
  /** The entry that biometry protects. */
  credentials: string | null = null
  prompt: Prompt | undefined
  readonly lockQueue: (() => void)[] = []

  constructor(
    readonly name: string,
    readonly isPhone = false,
  ) {}

  freeLock(lock: Lock): void {
    this.locks.delete(lock)
    for (const retry of this.lockQueue.splice(0)) retry()
  }
}

export class Tab {
  isClosed = false
  lateModules: Record<string, object> = {}
  readonly events = new EventTarget()
  readonly sockets = new Set<SimulatedSocket>()
  readonly channels = new Set<SimulatedChannel>()

  constructor(
    readonly device: Device,
    readonly name: string,
  ) {
    device.tabs.push(this)
  }

  run<Result>(work: () => Result): Result {
    return tabs.run(this, work)
  }

  dispatch(type: string, members: object = {}): void {
    if (!this.isClosed) this.run(() => this.events.dispatchEvent(Object.assign(new Event(type), members)))
  }

  close(): void {
    this.isClosed = true
    const { device } = this
    device.tabs.splice(device.tabs.indexOf(this), 1)
    for (const socket of this.sockets) socket.close()
    for (const lock of device.locks) if (lock.tab === this) device.freeLock(lock)
  }
}

/** A module that the app loads late: the copy of the tab that asks. */
export const lateModule = (name: string) =>
  new Proxy({ __esModule: true }, { get: (_, member) => Reflect.get(ownTab().lateModules[name]!, member) as unknown })

// What the app's platform layer finds in a browser or on a phone

/** `localStorage`, with the events that the other tabs get. */
const localStorage = {
  getItem: (key: string) => ownTab().device.stored.get(key) ?? null,
  setItem: (key: string, value: string) => store(key, String(value)),
  removeItem: (key: string) => store(key, null),
}

function store(key: string, newValue: string | null): void {
  const tab = ownTab()
  const { stored } = tab.device
  const oldValue = stored.get(key) ?? null
  if (tab.isClosed || oldValue === newValue) return
  if (newValue === null) stored.delete(key)
  else stored.set(key, newValue)
  for (const other of tab.device.tabs)
    if (other !== tab) void clock.sleep(1).then(() => other.dispatch('storage', { key, oldValue, newValue }))
}

/** In place of the package. */
export const asyncStorage = {
  getItem: async (key: string) => localStorage.getItem(key),
  setItem: async (key: string, value: string) => localStorage.setItem(key, value),
  removeItem: async (key: string) => localStorage.removeItem(key),
}

/** In place of `platform/secureStorage`. It takes a moment, in which other tabs go on. */
export const secureStorage = {
  async getItem(key: string): Promise<string | null> {
    const { secrets } = ownTab().device
    await clock.sleep(1)
    return secrets.get(key) ?? null
  },
  /** Encrypts first, which takes a busy tab longer. */
  async setItem(key: string, value: string): Promise<void> {
    const { device } = ownTab()
    await clock.sleep(network.random.pick([1, 1, 20, 300]))
    device.secrets.set(key, value)
  },
  async removeItem(key: string): Promise<void> {
    const { device } = ownTab()
    await clock.sleep(1)
    device.secrets.delete(key)
  },
  async replaceItem(key: string, known: string | null, next: string | null): Promise<boolean> {
    const { device } = ownTab()
    await clock.sleep(next === null ? 1 : network.random.pick([1, 1, 20, 300]))
    if ((device.secrets.get(key) ?? null) !== known) return false
    if (next === null) device.secrets.delete(key)
    else device.secrets.set(key, next)
    return true
  },
}

export const enrolledBiometry = async () => (ownTab().device.isPhone ? 'FaceID' : undefined)

/** Its prompt waits for the customer. */
export const keychain = {
  read(): Promise<string | null> {
    const { device } = ownTab()
    return new Promise((resolve, reject) => {
      device.prompt = {
        answer(isRecognised) {
          device.prompt = undefined
          if (isRecognised) resolve(device.credentials)
          else reject(new Error('Canceled'))
        },
      }
    })
  },
  write: async (_service: string, _prompt: string, text: string) => void (ownTab().device.credentials = text),
  clear: async () => void (ownTab().device.credentials = null),
}

interface LockOptions {
  ifAvailable?: boolean
  signal?: AbortSignal
}
type LockWork = (lock: Lock | null) => unknown

const locks = {
  async request(name: string, ...rest: [LockWork] | [LockOptions, LockWork]): Promise<unknown> {
    const work = rest.at(-1) as LockWork
    const options = rest.length > 1 ? (rest[0] as LockOptions) : {}
    const tab = ownTab()
    const { device } = tab
    const isTaken = () => [...device.locks].some((lock) => lock.name === name)
    if (options.ifAvailable && isTaken()) return work(null)
    while (isTaken())
      await new Promise<void>((resolve, reject) => {
        device.lockQueue.push(resolve)
        options.signal?.addEventListener('abort', reject)
      })
    // A closed tab waits no longer: it would hold the lock for ever.
    if (tab.isClosed) return new Promise(() => {})
    const lock = { name, tab }
    device.locks.add(lock)
    try {
      return await work(lock)
    } finally {
      device.freeLock(lock)
    }
  },
}

class SimulatedChannel extends EventTarget {
  onmessage: ((event: MessageEvent) => void) | null = null
  private tab = ownTab()

  constructor(readonly name: string) {
    super()
    this.tab.channels.add(this)
  }

  postMessage(data: unknown): void {
    if (this.tab.isClosed) return
    const others = this.tab.device.tabs.filter((tab) => tab !== this.tab).flatMap((tab) => [...tab.channels])
    for (const other of others) if (other.name === this.name) void clock.sleep(1).then(() => other.take(data))
  }

  close(): void {
    this.tab.channels.delete(this)
  }

  take(data: unknown): void {
    const event = Object.assign(new Event('message'), { data }) as MessageEvent
    if (this.tab.isClosed || !this.tab.channels.has(this)) return
    this.tab.run(() => {
      this.onmessage?.(event)
      this.dispatchEvent(event)
    })
  }
}

// The network

export interface SentRequest {
  tab: Tab
  path: string
  /** The session's token, as the server reads it. */
  token: string
}

type Fault = 'lost' | 'replyLost' | 'repeated' | 'late' | 'veryLate'

class SimulatedNetwork {
  /** Of the requests of one tab, in order. Without one, a request takes some milliseconds. */
  readonly faults = new Map<Device, Fault[]>()
  onRequest = (_request: SentRequest): void => {}
  random!: Random
  private stream!: AccountStream

  start(world: World): void {
    this.stream = new AccountStream(world)
  }

  open(socket: EventEmitter): void {
    this.stream.open(socket as ServerSocket)
  }

  latency(): number {
    return this.random.pick([5, 20, 20, 50, 300])
  }

  fetch = async (ask: typeof globalThis.fetch, url: string, init: RequestInit = {}) => {
    const tab = ownTab()
    const { device } = tab
    const fail = () => {
      throw new TypeError('Failed to fetch')
    }
    this.onRequest({ tab, path: new URL(url).pathname, token: tokenOf(url, init) })
    const fault = this.faults.get(device)?.shift()
    await clock.sleep(this.latency())
    if (!device.isOnline || fault === 'lost') return fail()
    // Its keep-alives would otherwise be answered from a cache of connections that ends in real time.
    const { signal: _, ...request } = init
    const send = () =>
      clock.whileStopped(async () => {
        const response = await tabs.exit(() => ask(url, request))
        return { status: response.status, headers: response.headers, body: await response.text() }
      })
    let reply = await send()
    if (fault === 'repeated') {
      await clock.sleep(this.latency())
      reply = await send()
    }
    await clock.sleep(fault === 'late' ? 4_000 : fault === 'veryLate' ? 25_000 : this.latency())
    if (!device.isOnline || fault === 'replyLost') return fail()
    const { status, headers, body } = reply
    return { status, headers, ok: status < 300, text: async () => body, json: async () => JSON.parse(body) as unknown }
  }
}

export const network = new SimulatedNetwork()

function tokenOf(url: string, { headers, body }: RequestInit): string {
  const named = new Headers(headers).get('sessionToken')
  const fields = new URLSearchParams(typeof body === 'string' && !body.startsWith('{') ? body : '')
  return named || new URL(url).searchParams.get('sessionToken') || fields.get('sessionToken') || ''
}

/** Only the account's stream is served. A frame needs the time of a request. */
class SimulatedSocket {
  readyState = 0
  onopen: ((event: unknown) => void) | undefined
  onmessage: ((event: { data: string }) => void) | undefined
  onclose: ((event: unknown) => void) | undefined
  private tab = ownTab()
  private server = Object.assign(new EventEmitter(), {
    OPEN: 1,
    readyState: 1,
    send: (text: string) => this.later(() => this.readyState === 1 && this.onmessage?.({ data: text })),
    close: () => this.end(),
    terminate: () => this.end(),
  })

  constructor(url: string) {
    if (!url.endsWith('/websocket')) return
    this.tab.sockets.add(this)
    this.later(() => {
      if (!this.tab.device.isOnline) return this.end()
      this.readyState = 1
      tabs.exit(() => network.open(this.server))
      this.onopen?.({})
    })
  }

  send(text: string): void {
    this.later(() => this.readyState === 1 && tabs.exit(() => this.server.emit('message', Buffer.from(text), false)))
  }

  close(): void {
    this.end()
  }

  private end(): void {
    if (this.readyState === 3) return
    this.readyState = 3
    this.server.readyState = 3
    this.tab.sockets.delete(this)
    tabs.exit(() => this.server.emit('close'))
    this.later(() => this.onclose?.({}))
  }

  /** Frames keep their order. */
  private later(work: () => unknown): void {
    void this.tab.run(() => clock.sleep(20).then(work))
  }
}

/** From here on the test's globals are those of the tab whose code reads them. */
export function startSimulation(world: World): void {
  const ask = globalThis.fetch
  network.start(world)
  const listen = (name: 'addEventListener' | 'removeEventListener') => (type: string, listener: EventListener) =>
    ownTab().events[name](type, listener)
  const values = {
    window: Object.assign(globalThis.window, {
      addEventListener: listen('addEventListener'),
      removeEventListener: listen('removeEventListener'),
    }),
    localStorage,
    BroadcastChannel: SimulatedChannel,
    WebSocket: SimulatedSocket,
    fetch: (url: string, init?: RequestInit) => network.fetch(ask, url, init),
    navigator: {
      locks,
      get onLine() {
        return currentTab()?.device.isOnline ?? true
      },
    },
  }
  for (const [name, value] of Object.entries(values))
    Object.defineProperty(globalThis, name, { value, configurable: true, writable: true })
}
