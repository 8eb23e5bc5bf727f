import { ticker } from '@/core/ticker'
import { millionthsOf, unpackPrice, type SelectionRecord } from '@/core/wire/wire'
import type { EventNode } from './EventNode'
import { LiveNode, applyFixed, type From } from './LiveNode'
import type { MarketNode } from './MarketNode'
import { oddsConverter } from './oddsConverter'
import { noteMove } from './recentMoves'

const fixed = [
  'name',
  'type',
  'col',
  'displayOrder',
  'racingPosition',
  'racingJockey',
  'racingTrainer',
  'racingForm',
  'racingPreview',
  'priceHistory',
  'silkPath',
] as const

const written = {
  /** On the betslip. */
  selected: false,
  /** Marked as a leg of a teaser. */
  teaser: false,
  /** Taken onto the slip at the starting price. A price that comes later doesn't change that bet. */
  useSP: false,
}

export class SelectionNode extends LiveNode.with(written) {
  name = ''
  type = ''
  col = 0
  displayOrder = 0
  racingPosition?: number
  racingJockey?: string
  racingTrainer?: string
  racingForm?: string
  racingPreview?: string
  priceHistory?: string
  silkPath?: string

  /** The ticker's time of the last move, for the queue that expires it. */
  movedAt = 0

  private livePrice = 0
  private isShown = true
  private before = 0
  private move: 'up' | 'down' | undefined = undefined

  constructor(
    id: string,
    readonly market: MarketNode | undefined,
  ) {
    super(id)
  }

  /** Applies a record. Only changes streamed while subscribed show as a move. */
  take(record: SelectionRecord, from: From): void {
    const { isShown, livePrice } = this
    const fixedChanged = applyFixed(this, fixed, record)
    if (from.live) {
      if (record.displayed !== undefined || from.whole) this.isShown = record.displayed ?? true
      if (record.price !== undefined || from.whole) this.setPrice(record.price ?? 0, from.stream)
    }
    if (fixedChanged || isShown !== this.isShown || livePrice !== this.livePrice) this.changed()
  }

  /** The hot path: thousands of prices a second pass through here, so it must not allocate. */
  takePrice(price: number): void {
    if (price === this.livePrice) return
    this.setPrice(price, true)
    this.changed()
  }

  /** No longer offered. The node stays, for slips and lists that still refer to it. */
  withdraw(): void {
    if (!this.isShown) return
    this.isShown = false
    this.changed()
  }

  endMove(): void {
    this.move = undefined
    this.changed()
  }

  private setPrice(price: number, showMove: boolean): void {
    const old = millionthsOf(this.livePrice)
    const now = millionthsOf(price)
    this.livePrice = price
    if (old === now) return
    this.move = undefined
    if (!showMove || !old || !now) return
    this.before = old
    this.move = now > old ? 'up' : 'down'
    this.movedAt = ticker._elapsedTime
    noteMove(this)
  }

  get parent(): MarketNode | undefined {
    return this.market
  }

  get event(): EventNode | undefined {
    return this.market?.event
  }

  /** Decimal price in millionths, negative while suspended, -1 suspended without one. */
  get price(): number {
    this.look()
    return this.livePrice
  }

  /** The price in millionths: higher is a better price. */
  get rootIdx(): number {
    return millionthsOf(this.price)
  }

  get decimalOdds(): number | undefined {
    return unpackPrice(this.price) || undefined
  }

  get liveOdds(): number | undefined {
    return this.decimalOdds
  }

  get odds(): string {
    return oddsConverter.convertDecimalTo(this.decimalOdds)
  }

  get fractionalOdds(): string {
    return oddsConverter.convertDecimalTo(this.decimalOdds, 'FRACTIONAL')
  }

  /** The price before the last move. */
  get prevRootIdx(): number | undefined {
    this.look()
    return this.before || undefined
  }

  get prevOdds(): number | undefined {
    return this.prevRootIdx && unpackPrice(this.prevRootIdx)
  }

  /** True for some seconds after a move. */
  get priceChanged(): boolean {
    this.look()
    return this.move !== undefined
  }

  get priceChangedUp(): boolean {
    this.look()
    return this.move === 'up'
  }

  get displayed(): boolean {
    this.look()
    return this.isShown
  }

  get isDisplayed(): boolean {
    return this.displayed
  }

  get isSuspended(): boolean {
    return this.price < 0 || Boolean(this.market?.suspended) || Boolean(this.event?.suspended)
  }

  get state(): 'OPEN' | 'SUSPENDED' {
    return this.isSuspended ? 'SUSPENDED' : 'OPEN'
  }

  /** A runner without a price yet, whose market takes bets at the starting price. */
  get hasOnlySP(): boolean {
    const isOpen = this.displayed && this.market?.isDisplayed === true && !this.isSuspended
    return isOpen && !this.decimalOdds && this.market?.isSPAvail === true
  }

  /** "O 45.5", "U 45.5", "+3.5", "-3.5", or empty for a selection without a line. */
  get lineValue(): string {
    const line = this.market?.line
    if (line === undefined) return ''
    if (this.type === 'Over') return `O ${line}`
    if (this.type === 'Under') return `U ${line}`
    if (this.type !== 'AH' && this.type !== 'BH') return ''
    // The market's line is the handicap of the first participant.
    const own = this.type === 'AH' ? line : -line
    return own > 0 ? `+${own}` : `${own}`
  }
}

/** Null object for a missing selection: no price, no market, no event. */
export const dummySelection = new SelectionNode('0', undefined)
