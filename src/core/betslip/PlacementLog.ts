import { when } from 'mobx'
import type { PlaceRequest } from '@/core/bets/placeRequest'
import { global } from '@/core/global'
import { toServerTime } from '@/core/serverTime'
import { session } from '@/core/session'
import { storage } from '@/core/storage'
import { devWarn } from '@/platform/devWarn'
import { includesBets, shareSelection } from './compareBets'

/** A request that was sent and whose result the customer has not been shown. */
export interface UnconfirmedPlacement {
  body: PlaceRequest
  /** When it was first sent, by the server's clock as far as it was known. */
  sentAt: number
  /** How often it was sent. */
  tries: number
  /** Tickets that existed before, so that an identical earlier bet is not mistaken for this one. */
  earlierTickets: readonly number[]
  /** The customer was told that it is not in the account. */
  isGivenUp?: boolean
}

interface Stored {
  placements: readonly UnconfirmedPlacement[]
  tickets: readonly number[]
}

const maxTickets = 200

const idOf = ({ body }: UnconfirmedPlacement) => body.reqId

const isSameSending = (one: UnconfirmedPlacement, other: UnconfirmedPlacement) =>
  idOf(one) === idOf(other) && one.tries === other.tries

/** Earlier releases have stored no count. */
const withTries = (placement: object) => ({ tries: 1, ...placement })

function isPlacement(value: unknown): value is UnconfirmedPlacement {
  try {
    const { body, sentAt, tries, earlierTickets } = value as UnconfirmedPlacement
    return (
      includesBets(body, body) && [body.reqId, sentAt, tries].every(Number.isFinite) && Array.isArray(earlierTickets)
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
  private readonly followed = new Map<number, UnconfirmedPlacement>()
  /** When this tab learnt of the latest sending of each, by a clock that nobody can set. */
  private readonly since = new Map<number, number>()
  private readonly closed = new Set<number>()
  private readonly tickets: number[] = []
  private queue: Promise<unknown> = Promise.resolve()

  constructor(readonly accountId: number) {
    this.key = `betslip.placements.${accountId}`
  }

  async list(): Promise<UnconfirmedPlacement[]> {
    await this.queue
    return this.merge(await this.read())
  }

  /** Keeps the placement until this tab has shown its result. False when it did so already. */
  follow(placement: UnconfirmedPlacement): boolean {
    const id = idOf(placement)
    const known = this.followed.get(id)
    if (!known || !isSameSending(known, placement)) this.since.set(id, performance.now())
    this.followed.set(id, placement)
    return !known
  }

  /** Its result will be known sooner than after a lost reply, so it counts as sent this long ago. */
  hasten(placement: UnconfirmedPlacement, time: number): void {
    this.since.set(idOf(placement), performance.now() - time)
  }

  /** How long before `time` it was sent, at least. */
  ageOf(placement: UnconfirmedPlacement, time: number): number {
    const known = this.followed.get(idOf(placement))
    return known && isSameSending(known, placement) ? time - this.since.get(idOf(placement))! : 0
  }

  /**
   * Records a body before it is sent, replacing the placements on its selections that the caller has checked. Records
   * nothing when another tab has sent one meanwhile.
   */
  async open(body: PlaceRequest, checked: readonly UnconfirmedPlacement[]): Promise<UnconfirmedPlacement | undefined> {
    let opened: UnconfirmedPlacement | undefined
    await this.update((stored) => {
      const replaced = this.merge(stored).filter((placement) => shareSelection(placement.body, body))
      if (!replaced.every((placement) => checked.some((known) => isSameSending(known, placement)))) return stored
      const firstTry = replaced.find((placement) => idOf(placement) === body.reqId)
      const earlierTickets = firstTry?.earlierTickets ?? [...new Set([...stored.tickets, ...this.tickets])]
      const { sentAt = toServerTime(Date.now()), tries = 0 } = firstTry ?? {}
      opened = { body, sentAt, tries: tries + 1, earlierTickets }
      const replacedIds = replaced.map(idOf)
      for (const id of replacedIds) this.followed.delete(id)
      this.follow(opened)
      return { ...stored, placements: [...stored.placements.filter((old) => !replacedIds.includes(idOf(old))), opened] }
    })
    return opened
  }

  giveUp(placement: UnconfirmedPlacement): void {
    const givenUp = { ...placement, isGivenUp: true }
    this.follow(givenUp)
    void this.update((stored) => ({
      ...stored,
      placements: stored.placements.map((old) => (isSameSending(old, placement) ? givenUp : old)),
    }))
  }

  /** Its result is on screen. Until a ticket was seen there in this session, other tabs, starts and logins find it. */
  async close(placement: UnconfirmedPlacement, ticket?: number): Promise<void> {
    const isCurrent = session.mark()
    const tickets = ticket ? [ticket] : []
    this.followed.delete(idOf(placement))
    this.closed.add(idOf(placement))
    this.tickets.push(...tickets)
    if (global.backgrounded) await when(() => !global.backgrounded).then(session.renew)
    if (ticket && !isCurrent()) return void this.closed.delete(idOf(placement))
    await this.update((stored) => ({
      placements: stored.placements.filter((old) => old.tries > placement.tries || idOf(old) !== idOf(placement)),
      tickets: [...stored.tickets, ...tickets].slice(-maxTickets),
    }))
  }

  private merge({ placements }: Stored): UnconfirmedPlacement[] {
    const all = new Map(this.followed)
    for (const placement of placements) {
      const id = idOf(placement)
      if (!this.closed.has(id) && placement.tries > (all.get(id)?.tries ?? 0)) all.set(id, placement)
    }
    return [...all.values()]
  }

  private async read(): Promise<Stored> {
    try {
      const { placements = [], tickets = [] } = JSON.parse((await storage.storage.getItem(this.key)) ?? '{}') as Stored
      return { placements: placements.map(withTries).filter(isPlacement), tickets: tickets.filter(Number.isFinite) }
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
