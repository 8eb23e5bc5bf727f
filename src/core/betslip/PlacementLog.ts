import { when } from 'mobx'
import type { PlaceRequest } from '@/core/bets/placeRequest'
import { global } from '@/core/global'
import { toServerTime } from '@/core/serverTime'
import { session } from '@/core/session'
import { storage } from '@/core/storage'
import { devWarn } from '@/platform/devWarn'
import { includesBets, shareSelection } from './compareBets'

/** A request that was sent, and whose result the customer has not been shown. */
export interface Placement {
  body: PlaceRequest
  /** Its selections, as the customer knows them. */
  names: readonly string[]
  /** By the server's clock as far as it was known. */
  sentAt: number
  /** Tickets that existed before, so that an identical earlier bet is not mistaken for this one. */
  earlierTickets: readonly number[]
}

interface Stored {
  placements: readonly Placement[]
  tickets: readonly number[]
}

const maxTickets = 200
/** How long after its sending a request can still arrive and be accepted. */
const longestWay = 60_000

const idOf = ({ body }: Placement) => body.reqId

/** Earlier releases have stored no names. */
const withNames = (placement: object): object => ({ names: [], ...placement })

function isPlacement(value: unknown): value is Placement {
  try {
    const { body, names, sentAt, earlierTickets } = value as Placement
    return (
      includesBets(body, body) &&
      [body.reqId, sentAt].every(Number.isFinite) &&
      [names, earlierTickets].every(Array.isArray)
    )
  } catch {
    return false
  }
}

/**
 * One account's unconfirmed placements. Other tabs share the storage, so it is read again for every question and every
 * change. This tab also keeps its own copies: its slip still holds those bets after another tab has shown the result.
 */
export class PlacementLog {
  readonly key: string
  private readonly followed = new Map<number, Placement>()
  /** Until when the server may still accept each, by a clock that nobody can set. */
  private readonly deadlines = new Map<number, number>()
  private readonly closed = new Set<number>()
  private readonly tickets: number[] = []
  private queue: Promise<unknown> = Promise.resolve()

  constructor(readonly accountId: number) {
    this.key = `betslip.placements.${accountId}`
  }

  async list(): Promise<Placement[]> {
    await this.queue
    return this.merge(await this.read())
  }

  /** Keeps the placement until this tab has shown its result. False when it did so already. */
  follow = (placement: Placement): boolean => {
    if (this.followed.has(idOf(placement))) return false
    this.followed.set(idOf(placement), placement)
    this.expectWithin(longestWay, placement)
    return true
  }

  /** The server accepts it within this time or not at all. */
  expectWithin(time: number, placement: Placement): void {
    this.deadlines.set(idOf(placement), performance.now() + time)
  }

  /** For how long after this moment the server may still accept it; 0 if no more. */
  timeLeft(placement: Placement, moment: number): number {
    return Math.max(0, (this.deadlines.get(idOf(placement)) ?? Infinity) - moment)
  }

  /** Records a request before it is sent, unless another tab has sent one on its selections meanwhile. */
  async open(body: PlaceRequest, names: readonly string[]): Promise<Placement | undefined> {
    let opened: Placement | undefined
    await this.update((stored) => {
      if (this.merge(stored).some((other) => shareSelection(other.body, body))) return stored
      const earlierTickets = [...new Set([...stored.tickets, ...this.tickets])]
      opened = { body, names, sentAt: toServerTime(Date.now()), earlierTickets }
      this.follow(opened)
      return { ...stored, placements: [...stored.placements, opened] }
    })
    return opened
  }

  /** Its result is on screen. Until a ticket was seen there in this session, other tabs, starts and logins find it. */
  async close(placement: Placement, ticket?: number): Promise<void> {
    const isCurrent = session.mark()
    const tickets = ticket ? [ticket] : []
    this.followed.delete(idOf(placement))
    this.deadlines.delete(idOf(placement))
    this.closed.add(idOf(placement))
    this.tickets.push(...tickets)
    if (global.backgrounded) await when(() => !global.backgrounded).then(session.renew)
    if (ticket && !isCurrent()) return void this.closed.delete(idOf(placement))
    await this.update((stored) => ({
      placements: stored.placements.filter((old) => idOf(old) !== idOf(placement)),
      tickets: [...stored.tickets, ...tickets].slice(-maxTickets),
    }))
  }

  private merge({ placements }: Stored): Placement[] {
    const others = placements.filter(
      (placement) => !this.closed.has(idOf(placement)) && !this.followed.has(idOf(placement)),
    )
    return [...this.followed.values(), ...others]
  }

  private async read(): Promise<Stored> {
    try {
      const { placements = [], tickets = [] } = JSON.parse((await storage.storage.getItem(this.key)) ?? '{}') as Stored
      return { placements: placements.map(withNames).filter(isPlacement), tickets: tickets.filter(Number.isFinite) }
    } catch (error) {
      devWarn('Unconfirmed bets could not be read', error)
      return { placements: [], tickets: [] }
    }
  }

  private update(change: (stored: Stored) => Stored): Promise<unknown> {
    this.queue = this.queue
      .then(async () => storage.storage.setItem(this.key, JSON.stringify(change(await this.read()))))
      .catch((error: unknown) => devWarn('Unconfirmed bets could not be stored', error))
    return this.queue
  }
}
