import { wishes as masks, type Wish } from '@/core/wire/wire'

/** All markets, the sport's key markets, or the market types named. */
export type SubscriptionLevel = 'full' | 'keyMarket' | 'market'

interface EventWish {
  mask: number
  types: Set<string>
}

/** What one owner wishes for, by event. */
type Book = Map<number, EventWish>

interface SentWish {
  mask: number
  types: string[]
}

/** The stream that carries wishes while it is open. */
export interface WishCarrier {
  send(wishes: Wish[]): void
  /** The stream ends for these events. */
  ended(eventIds: number[]): void
}

const pagesKept = 10
const maskOf: Record<SubscriptionLevel, number> = { full: masks.all, keyMarket: masks.keyMarkets, market: masks.types }

function enter(book: Book, eventId: number, mask: number, types: Iterable<string> = []): void {
  const wish = book.get(eventId) ?? { mask: 0, types: new Set() }
  wish.mask |= mask
  for (const type of types) wish.types.add(type)
  book.set(eventId, wish)
}

function merge(into: Book, from: Book): void {
  for (const [eventId, wish] of from) enter(into, eventId, wish.mask, wish.types)
}

/**
 * Who wishes to see which event live, and how much of it. Wishes without an owner belong to the page shown; the
 * operator gets the union of all. Changes of one moment travel in one frame.
 */
class Wishes {
  private shownKey = ''
  private shown: Book = new Map()
  /** Pages left but not forgotten, the latest last. */
  private left = new Map<string, Book>()
  private owners = new Map<string, Book>()
  private carrier: WishCarrier | undefined = undefined
  private sent = new Map<number, SentWish>()
  /** Snapshots on their way, also those of wishes that have ended. Only the last one answers the present wish. */
  private awaited = new Map<number, number>()
  private changed = new Set<number>()
  private fresh = new Set<number>()
  private isPlanned = false

  add(eventId: number, level: SubscriptionLevel, types?: string[], owner?: string): void {
    this.addFrom(owner)(eventId, level, types)
  }

  /**
   * For a wish that can only be told later: it stays with the page that is shown now, and comes to nothing when its
   * owner has gone meanwhile.
   */
  addFrom(owner?: string): (eventId: number, level: SubscriptionLevel, types?: string[]) => void {
    const page = this.shownKey
    const owned = owner === undefined ? undefined : this.bookOfOwner(owner)
    return (eventId, level, types) => {
      const book = owner === undefined ? this.bookOfPage(page) : this.owners.get(owner)
      if (!book || !eventId || (owned && book !== owned)) return
      enter(book, eventId, maskOf[level], types)
      this.plan([eventId])
    }
  }

  /** With an owner, forgets its wishes. Without, ends those of the page shown and keeps them for its return. */
  clear(owner?: string): void {
    if (owner === undefined) {
      this.plan(this.shown.keys())
      this.leave()
    } else {
      this.plan(this.owners.get(owner)?.keys() ?? [])
      this.owners.delete(owner)
    }
    this.carry()
  }

  /**
   * Puts these markets in place of everything the owner wished for, without a break for those that stay. Without a type:
   * the key markets of the event.
   */
  replace(owner: string, markets: Iterable<{ eventId: number; type?: string }>): void {
    this.plan(this.owners.get(owner)?.keys() ?? [])
    const book: Book = new Map()
    for (const { eventId, type } of markets)
      if (type === undefined) enter(book, eventId, masks.keyMarkets)
      else enter(book, eventId, masks.types, [type])
    this.owners.set(owner, book)
    this.plan(book.keys())
  }

  /** The page with this key is shown: its wishes count again and are answered with fresh snapshots. */
  show(key: string): void {
    this.plan(this.shown.keys())
    this.leave()
    this.shownKey = key
    this.shown = this.left.get(key) ?? new Map()
    this.left.delete(key)
    const [oldest] = this.left.keys()
    if (this.left.size > pagesKept && oldest !== undefined) this.left.delete(oldest)
    for (const eventId of this.shown.keys()) this.fresh.add(eventId)
    this.plan(this.shown.keys())
  }

  /** The stream is open: everything is wished for anew. */
  connect(carrier: WishCarrier): void {
    this.carrier = carrier
    this.sent.clear()
    this.awaited.clear()
    this.wishAgain()
  }

  disconnect(): void {
    this.carrier?.ended([...this.sent.keys()])
    this.carrier = undefined
    this.sent.clear()
  }

  /** Asks for all snapshots once more, on the same connection. */
  wishAgain(): void {
    for (const book of [this.shown, ...this.owners.values()])
      for (const eventId of book.keys()) {
        this.changed.add(eventId)
        this.fresh.add(eventId)
      }
    this.carry()
  }

  /** What the operator was last asked for about an event. */
  sentFor(eventId: number): Readonly<SentWish> | undefined {
    return this.sent.get(eventId)
  }

  /** A snapshot has come. True when it answers the last wish and no earlier one. */
  answered(eventId: number): boolean {
    const left = (this.awaited.get(eventId) ?? 0) - 1
    if (left > 0) this.awaited.set(eventId, left)
    else this.awaited.delete(eventId)
    return left <= 0 && this.sent.has(eventId)
  }

  private bookOfPage(key: string): Book | undefined {
    return key === this.shownKey ? this.shown : this.left.get(key)
  }

  private bookOfOwner(owner: string): Book {
    const book = this.owners.get(owner) ?? new Map()
    this.owners.set(owner, book)
    return book
  }

  private leave(): void {
    const kept = this.left.get(this.shownKey) ?? new Map()
    merge(kept, this.shown)
    this.left.delete(this.shownKey)
    this.left.set(this.shownKey, kept)
    this.shown = new Map()
  }

  private plan(eventIds: Iterable<number>): void {
    for (const eventId of eventIds) this.changed.add(eventId)
    if (this.isPlanned) return
    this.isPlanned = true
    void Promise.resolve().then(() => this.carry())
  }

  private carry(): void {
    this.isPlanned = false
    const { carrier } = this
    const out: Wish[] = []
    const ended: number[] = []
    if (carrier)
      for (const eventId of this.changed) {
        const wish = this.union(eventId)
        const last = this.sent.get(eventId)
        if (!wish.mask && last) {
          this.sent.delete(eventId)
          ended.push(eventId)
          out.push([eventId, masks.nothing])
        }
        if (!wish.mask) continue
        const isSame = last?.mask === wish.mask && last.types.join() === wish.types.join()
        if (isSame && !this.fresh.has(eventId)) continue
        this.sent.set(eventId, wish)
        this.awaited.set(eventId, (this.awaited.get(eventId) ?? 0) + 1)
        out.push(wish.types.length ? [eventId, wish.mask, wish.types] : [eventId, wish.mask])
      }
    this.changed.clear()
    this.fresh.clear()
    if (ended.length) carrier?.ended(ended)
    if (out.length) carrier?.send(out)
  }

  private union(eventId: number): { mask: number; types: string[] } {
    let mask = 0
    const types = new Set<string>()
    for (const book of [this.shown, ...this.owners.values()]) {
      const wish = book.get(eventId)
      mask |= wish?.mask ?? 0
      for (const type of wish?.types ?? []) types.add(type)
    }
    return mask & masks.all ? { mask: masks.all, types: [] } : { mask, types: [...types].sort() }
  }
}

export const wishes = new Wishes()
