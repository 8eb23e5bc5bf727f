import { dollars, type Account } from '@sandbox/world/accounts/Account'
import { freeBetOf } from '@sandbox/world/accounts/entitlements'
import type { Session } from '@sandbox/world/accounts/Session'
import { unpackPrice } from '@/core/wire/wire'
import type { CashoutOutcome as Outcome } from '@/net/replies/myBets'
import type { CashoutOffer } from '@/net/replies/pushes'
import { leftOf, payoutOf } from './amounts'
import type { Bets, BettingWorld } from './Bets'
import { isOpen } from './checks'
import type { PlacedBet } from './model'

/** The share of a bet's fair value that the customer gets. */
const margin = 0.95
/** How far the customer's offer may be from the current one. */
const tolerance = 0.02
const mostPartials = 5

type Thresholds = NonNullable<PlacedBet['autoCashout']>
type CashoutOutcome = Outcome & { betId: number; balance?: number }

interface CashoutRequest {
  /** Cents to pay, and the whole offer that the customer saw. */
  amount: number
  seenOffer: number
  /** Equal only for a request that is sent twice. */
  requestId: string
  blackbox: string
}

export const canBeCashedOut = ({ type }: Pick<PlacedBet, 'type'>): boolean => type === 'SINGLE' || type === 'MULTIPLE'

/** What a full cash-out pays now, in cents; 0 when there is no offer. */
function offerOf(bet: PlacedBet): number {
  if (bet.settled || !canBeCashedOut(bet)) return 0
  let [placedPrice, currentPrice] = [1, 1]
  for (const leg of bet.legs) {
    if (leg.result === 'VOID') continue
    if (leg.result ? leg.result !== 'WIN' : leg.atStartingPrice || !isOpen(leg)) return 0
    placedPrice *= leg.price
    if (!leg.result) currentPrice *= unpackPrice(leg.selection.record.price)
  }
  // A free bet never returns its stake, and no offer is above what the bet can win (a teaser pays less than its legs).
  const freeStake = bet.entitlement ? leftOf(bet, freeBetOf(bet.entitlement)) : 0
  const fair = Math.min((bet.captured * placedPrice - freeStake) / currentPrice, leftOf(bet, payoutOf(bet).payout))
  return Math.floor(fair * margin + 1e-6)
}

const offerRecord = (bet: PlacedBet, cents: number): CashoutOffer => ({
  betId: bet.id,
  status: cents ? 'OK' : 'SUSPENDED',
  cashoutValue: dollars(cents),
})

/** For the part of a bet that a cash-out has left. Rounding must not reach its offer, or the rest would be sold too. */
function scaledThresholds({ stopLoss, stopWin }: Thresholds, kept: number, offer: number): Thresholds {
  const scaled = (amount: number) => Math.round(amount * 100 * kept)
  return {
    ...(stopLoss && { stopLoss: dollars(Math.max(0, Math.min(scaled(stopLoss), offer - 1))) }),
    ...(stopWin && { stopWin: dollars(Math.max(scaled(stopWin), offer + 1)) }),
  }
}

/** The bet would be sold at once. */
export function isReached(bet: PlacedBet, { stopLoss = 0, stopWin = Infinity }: Thresholds = {}): boolean {
  const offer = dollars(offerOf(bet))
  return offer > 0 && (offer <= stopLoss || offer >= stopWin)
}

/** Offers, cash-outs in full and in part, and the automatic ones. */
export class Cashouts {
  readonly #world: BettingWorld
  readonly #bets: Bets
  /** The bets whose offers some client has asked for, with the offer last pushed; undefined forces a push. */
  readonly #watched = new Map<PlacedBet, number | undefined>()
  readonly #replies = new WeakMap<PlacedBet, Map<string, CashoutOutcome>>()

  constructor(world: BettingWorld, bets: Bets) {
    this.#world = world
    this.#bets = bets
  }

  /** From now on the offer's changes are pushed. */
  quote(bet: PlacedBet): CashoutOffer {
    const offer = offerOf(bet)
    // Another session may still hold the offer last pushed.
    this.#watched.set(bet, !this.#watched.has(bet) || this.#watched.get(bet) === offer ? offer : undefined)
    return offerRecord(bet, offer)
  }

  /** The code that keeps this session from cashing out at all, if any. */
  findBlocker(session: Session, blackbox: string): string | undefined {
    const { account } = session
    if ((account.timeoutUntil ?? 0) > this.#world.clock.now()) return 'SELF_LIMIT_TIMEOUT'
    if (account.status !== 'ACTIVE') return 'READ_ONLY_ACCOUNT'
    const refusal = this.#world.location.check(session, blackbox)
    if (!refusal) return undefined
    return refusal === 'LOCATION_DATA_NOT_AVAILABLE' ? refusal : 'GEOLOCATION_DATA_NOT_AVAILABLE'
  }

  /** Idempotent unless the server is plain: a request that has been paid gets the same reply again. */
  cashOut(
    session: Session,
    bet: PlacedBet,
    { amount, seenOffer, requestId, blackbox }: CashoutRequest,
  ): CashoutOutcome {
    const replies = this.#replies.get(bet) ?? new Map<string, CashoutOutcome>()
    const { isPlain } = this.#world
    const known = requestId && !isPlain && replies.get(requestId)
    if (known) return known

    const offer = offerOf(bet)
    const isFull = amount === seenOffer
    const rejectionCode =
      (bet.settled && 'BET_CLOSED') ||
      this.findBlocker(session, blackbox) ||
      (!offer && 'SELECTION_SUSPENDED') ||
      (Math.abs(offer - seenOffer) > offer * tolerance && 'CASHOUT_WINNINGS_CHANGED') ||
      (!isFull && (bet.cashouts?.length ?? 0) >= mostPartials && 'TOO_MANY_PARTIAL_CASHOUTS')
    if (rejectionCode)
      return { status: 'REJECTED', betId: bet.id, rejectionCode, calculatedOfferAmount: dollars(offer) }

    // A partial cash-out gives up at least a cent of the stake, and leaves at least one.
    const stake = isFull ? bet.captured : Math.min(Math.ceil((bet.captured * amount) / seenOffer), bet.captured - 1)
    if (stake < 1) return { status: 'REJECTED', betId: bet.id, rejectionCode: 'TOO_MANY_PARTIAL_CASHOUTS' }
    const kept = 1 - stake / bet.captured
    this.#bets.cashOut(bet, amount, stake)
    if (bet.autoCashout && !isPlain) bet.autoCashout = scaledThresholds(bet.autoCashout, kept, offerOf(bet))
    const balance = dollars(bet.account.wallets.CASH ?? 0)
    const reply = { status: 'SUCCESS', betId: bet.id, balance, cashedOutAmount: dollars(amount) }
    this.#replies.set(bet, replies.set(requestId, reply))
    return reply
  }

  /** Once a second: runs the automatic cash-outs that are due, and pushes the offers that have changed. */
  tick() {
    for (const bet of this.#bets.withAutoCashout()) this.#runAutoCashout(bet)

    const changes = new Map<Account, CashoutOffer[]>()
    for (const [bet, pushed] of this.#watched) {
      const offer = offerOf(bet)
      if (bet.settled) this.#watched.delete(bet)
      else this.#watched.set(bet, offer)
      if (offer !== pushed) changes.set(bet.account, [...(changes.get(bet.account) ?? []), offerRecord(bet, offer)])
    }
    for (const [account, cashoutResult] of changes) account.pushes.send({ CalculateCashoutResponse: { cashoutResult } })
  }

  #runAutoCashout(bet: PlacedBet) {
    if (!isReached(bet, bet.autoCashout)) return
    this.#bets.cashOut(bet, offerOf(bet), bet.captured)
    this.#watched.set(bet, undefined)
  }
}
