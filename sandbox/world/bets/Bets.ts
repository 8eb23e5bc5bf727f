/*
 * Takes betting slips, turns each accepted bet into a paid one, and pays it out once the results
 * of its legs are known. Placing drafts a bet, checks it, moves the stake and enters the bet in
 * maps by id, by account and by the markets it still waits for. The sports book reports decided
 * markets to a callback, which uses the last of these maps to find the bets, fills in their legs
 * and closes those that are over. Wallet, reserve and open-bet count live on the account and
 * change here together with the bet, so both sides must stay in step.
 */
import { randomInt } from 'node:crypto'
import { setTimeout as wait } from 'node:timers/promises'
import type { Account } from '@sandbox/world/accounts/Account'
import { balancePush, type Accounts } from '@sandbox/world/accounts/Accounts'
import type { Entitlement } from '@sandbox/world/accounts/bonuses'
import { restoreEntitlement, grantFreeBet, spend } from '@sandbox/world/accounts/entitlements'
import { move } from '@sandbox/world/accounts/money'
import type { Session } from '@sandbox/world/accounts/Session'
import type { Clock } from '@sandbox/world/Clock'
import type { Location } from '@sandbox/world/Location'
import type { Market } from '@sandbox/world/sports/model'
import { resultOf, type LegResult } from '@sandbox/world/sports/results'
import type { SportsBook } from '@sandbox/world/sports/SportsBook'
import { costOf, insuredStake, leftOf, outcomeOf, ownStakeOf, payoutOf } from './amounts'
import { findRejection, type Rejection } from './checks'
import { draftBet, type Draft } from './draftBet'
import { highestUnit } from './limits'
import type { Leg, Outcome, PlacedBet, RequestedBet } from './model'
import { placementRecord } from './records'

const minute = 60_000
/**
 * Counted from the first request. After that, the same `reqId` with the same bets is placed as a
 * new slip.
 */
const answersStay = 10 * minute
/**
 * Leaves out I, O, 0 and 1, which are easily mixed up when a code is read aloud or typed.
 */
const codeLetters = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789'
const mostSaved = 1_000

export interface Placement {
  bets: RequestedBet[]
  /** Made up by the client for each try that is meant as a new one. */
  reqId: string
  acceptsChanges: boolean
  blackbox: string
}

export interface ForcedRejection extends Rejection {
  /** Only the bet at this position, from 1; else the whole slip. */
  bet?: number
  /**
   * Whose next placement is refused; without a name it is the next one of any account.
   */
  username?: string
  geolocationFailureDetails?: string
}

/** What customers read about a location that was not accepted. */
const locationDetails: Record<string, string | undefined> = {
  LOCATION_DATA_NOT_AVAILABLE: 'We could not see where you are. Please turn on location services and try again.',
  EXCLUDED_STATE: 'You have to be in New Jersey to place a bet.',
  GEOCOMPLY_REJECTED: 'We could not confirm where you are. Please check your location again.',
}

export interface BettingWorld {
  clock: Clock
  sports: SportsBook
  accounts: Accounts
  location: Location
  products: { sportsbook: boolean; inplayBetting: boolean }
}

/** Takes bets, settles them and pays them out. */
export class Bets {
  /** How long bets on running events are held back, so that nobody bets on what has just happened. */
  inPlayPause = 1_500
  readonly #world: BettingWorld
  readonly #bets = new Map<number, PlacedBet>()
  /**
   * Holds settled bets too, in the order in which they were added.
   */
  readonly #byAccount = new Map<Account, PlacedBet[]>()
  /** Open bets by the markets that they wait for. */
  readonly #waiting = new Map<Market, Set<PlacedBet>>()
  /**
   * Holds promises, not finished replies, so a repeat that arrives during the in-play pause joins
   * the first request instead of paying again.
   */
  readonly #answers = new Map<string, { until: number; reply: Promise<unknown> }>()
  readonly #saved = new Map<string, readonly RequestedBet[]>()
  #forced: ForcedRejection[] = []
  /**
   * Raised before use, so the first bet gets 70,000,001.
   */
  #lastBet = 70_000_000
  #lastSlip = 9_000_000

  constructor(world: BettingWorld) {
    this.#world = world
    world.sports.onDecided((markets) => this.#decide(markets))
  }

  find = (id: number): PlacedBet | undefined => this.#bets.get(id)

  /**
   * Hands out the live array, which grows as bets are added. `openOf` and `settledOf` can sort
   * only because `filter` has made a new one.
   */
  of = (account: Account): readonly PlacedBet[] => this.#byAccount.get(account) ?? []

  /** The newest first. */
  openOf = (account: Account): PlacedBet[] =>
    this.of(account)
      .filter(({ settled }) => !settled)
      .sort((one, other) => other.placedAt - one.placedAt || other.id - one.id)

  /** By settlement, the latest first. */
  settledOf(account: Account, from: number, to: number): PlacedBet[] {
    const timeOf = ({ settled }: PlacedBet) => settled?.at ?? 0
    return this.of(account)
      .filter((bet) => bet.settled && timeOf(bet) >= from && timeOf(bet) <= to)
      .sort((one, other) => timeOf(other) - timeOf(one) || other.id - one.id)
  }

  /** Does a bet on a running event use the bonus, or the money that came with it? */
  isInPlay = (account: Account, entitlement: Entitlement): boolean =>
    this.openOf(account).some(
      (bet) =>
        (bet.entitlement === entitlement || (entitlement.bonus.depositBonus && bet.fundType !== 'CASH')) &&
        bet.legs.some(({ selection }) => selection.market.event.record.state === 'INPLAY'),
    )

  // Placing

  force(rejection: ForcedRejection) {
    // Queued until a placement takes it; each entry is used up by one slip, not by one bet.
    this.#forced.push(rejection)
  }

  /** The same bets sent again are placed once; whoever sends them gets the first answer. */
  place(session: Session, placement: Placement): Promise<unknown> {
    const { reqId, bets } = placement
    // Without an id there is nothing to recognise a repeat by, so each call places its bets anew.
    if (!reqId) return this.#place(session, placement)
    const now = this.#world.clock.now()
    for (const [key, { until }] of this.#answers) if (until < now) this.#answers.delete(key)
    // The bets are part of the key: an id used again with other bets is a new placement, and one
    // account never gets another's answer. Refusals are replayed like successes.
    const key = JSON.stringify([session.account.id, reqId, bets])
    const known = this.#answers.get(key)
    if (known) return known.reply
    const reply = this.#place(session, placement)
    this.#answers.set(key, { until: now + answersStay, reply })
    return reply
  }

  async #place(session: Session, { bets, acceptsChanges, blackbox }: Placement) {
    const { clock, sports, location, products } = this.#world
    const { account } = session
    const isLive = ({ selectionId }: { selectionId: number }) =>
      sports.selections.get(selectionId)?.market.event.record.state === 'INPLAY'
    // One pause covers the whole slip, however many of its events are running. A selection that
    // the book doesn't know counts as not running.
    if (bets.some(({ legs }) => legs.some(isLive))) await wait(this.inPlayPause)

    // From here to the end nothing waits, so that no other request comes between a check and its payment.
    const now = clock.now()
    const forced = this.#takeForced(account)
    const locationRefusal = location.check(session, blackbox)
    const slipId = ++this.#lastSlip
    // The cost of the bets accepted so far on this slip. Each check gets it, so the order of the
    // bets matters: a later one can be refused because of what the earlier ones cost.
    let slipCost = 0
    const results = bets.map((requested, position) => {
      const draft = draftBet(requested, sports, account, now)
      // Positions count from 1. With `bet: 2` only the second bet is refused and the others go
      // through the normal checks; without `bet` the comparison holds at every position.
      const isForced = forced && (forced.bet ?? position + 1) === position + 1
      const attempt = {
        ...draft,
        account,
        bets: this.of(account),
        now,
        slipCost,
        locationRefusal,
        products,
        acceptsChanges,
      }
      const rejection = isForced ? forced : findRejection(attempt)
      if (rejection) return placementRecord(draft, position + 1, { rejection })
      const bet = this.#accept(draft, account, slipId, now)
      slipCost += costOf(bet)
      return placementRecord(draft, position + 1, { bet })
    })

    // A forced text goes before the one for the location. A refusal code without a text adds no
    // details to the reply.
    const details = forced?.geolocationFailureDetails ?? (locationRefusal && locationDetails[locationRefusal])
    // Stays 0 when no bet was accepted; then nothing is pushed and the reply has no new balance.
    // Otherwise one push covers the whole slip.
    if (slipCost) this.#tell(account)
    return {
      PlaceBetsResponse: {
        betSlipId: slipId,
        betPlacementResult: results,
        ...(slipCost && { newBalance: balancePush(account).AccountBalanceUpdate }),
        ...(details && { geolocationFailureDetails: details }),
      },
    }
  }

  #takeForced({ username }: Account) {
    // The oldest entry that fits wins, and only that one leaves the queue; those for other
    // customers stay.
    const found = this.#forced.find((rejection) => !rejection.username || rejection.username === username)
    this.#forced = this.#forced.filter((rejection) => rejection !== found)
    return found
  }

  /** Stake, bonus and bet in one step. */
  #accept({ ticket, requested }: Draft, account: Account, slipId: number, now: number): PlacedBet {
    const { referredBetId, comboBoostId } = requested
    const fundType = account.activeFundsType
    const paid = ownStakeOf(ticket)
    // What the wallet holds after the stake. With 1,000 in it, 600 of that withdrawable, a stake
    // of 500 leaves 500, so only 100 comes out of the withdrawable part. The bet remembers that
    // 100 for a refund.
    const left = (account.wallets[fundType] ?? 0) - paid
    const bet: PlacedBet = {
      ...ticket,
      id: ++this.#lastBet,
      slipId,
      account,
      placedAt: now,
      fundType,
      paid,
      // Money that can't be withdrawn yet is staked first.
      withdrawable: fundType === 'CASH' ? Math.max(0, account.withdrawable - left) : 0,
      captured: costOf(ticket),
      ...(referredBetId !== undefined && { referredBetId }),
      ...(comboBoostId !== undefined && { comboBoostId }),
    }
    // A bet that costs the customer nothing of their own gets no stake movement. Otherwise the
    // stake leaves the wallet and is reserved until the bet closes.
    if (paid)
      move(account, {
        ...movementOf(bet),
        at: now,
        type: 'STAKE',
        cents: -paid,
        reserve: paid,
        withdrawable: -bet.withdrawable,
      })
    if (ticket.entitlement) spend(account, ticket.entitlement, bet.id, now)
    this.add(bet)
    return bet
  }

  /** Enters a bet that is paid for. */
  add(bet: PlacedBet) {
    const { account, id, legs, settled } = bet
    this.#bets.set(id, bet)
    const bets = this.#byAccount.get(account)
    if (bets) bets.push(bet)
    else this.#byAccount.set(account, [bet])
    // A settled bet can be found and listed, but it neither counts as open nor waits for a market.
    // `#close` takes back the count made below, so the two must match.
    if (settled) return
    account.openBets++
    for (const { selection, result } of legs) {
      if (result) continue
      const waiting = this.#waiting.get(selection.market)
      if (waiting) waiting.add(bet)
      else this.#waiting.set(selection.market, new Set([bet]))
    }
  }

  /**
   * Uses the same counters as placing, so bets entered through `add` can't clash with placed ones.
   */
  newIds = () => ({ id: ++this.#lastBet, slipId: ++this.#lastSlip })

  /** The highest stake on one line that would be taken, in cents; 0 when there is none. */
  highestStake(account: Account, requested: RequestedBet): number {
    const now = this.#world.clock.now()
    const { ticket, lines } = draftBet(requested, this.#world.sports, account, now)
    // Without lines, or when a requested leg is missing from the draft, there is no bet to find a
    // stake for.
    if (!lines || ticket.legs.length < requested.legs.length) return 0
    return highestUnit(ticket, { account, bets: this.of(account), slipCost: 0, now })
  }

  /** Keeps a slip under a code for whoever wants to place it at a counter. */
  save(bets: readonly RequestedBet[]): string {
    const code = Array.from({ length: 8 }, () => codeLetters[randomInt(codeLetters.length)]).join('')
    // A Map keeps the order of insertion, so its first key is the oldest code. It makes room once
    // 1,000 slips are kept.
    const [oldest] = this.#saved.keys()
    if (this.#saved.size >= mostSaved && oldest) this.#saved.delete(oldest)
    this.#saved.set(code, bets)
    return code
  }

  get savedCodes(): readonly string[] {
    return [...this.#saved.keys()]
  }

  // Settling

  #decide(markets: readonly Market[]) {
    const now = this.#world.clock.now()
    // Legs first, bets afterwards: a bet with legs on several of these markets is settled once,
    // with all their results known. Closing also changes the sets that the loop reads.
    const touched = new Set<PlacedBet>()
    for (const market of markets) {
      for (const bet of this.#waiting.get(market) ?? []) {
        touched.add(bet)
        // A bet stays listed under a decided market until it closes, so legs that already have a
        // result are skipped when the market is reported again.
        for (const leg of bet.legs)
          if (leg.selection.market === market && !leg.result) {
            const terms = { line: leg.line, points: bet.teaser?.point }
            this.#decideLeg(leg, resultOf(leg.selection, terms, now), now)
          }
      }
    }
    for (const bet of touched) this.#settleIfDecided(bet, now)
  }

  #decideLeg(leg: Leg, result: LegResult, now: number) {
    // Prices of races stand still from the off.
    if (leg.atStartingPrice) leg.price = leg.selection.record.price / 1000
    leg.result = result
    leg.settledAt = now
  }

  /** By hand: results by leg; legs without one keep what they have. */
  settle(bet: PlacedBet, results: readonly (LegResult | undefined)[]) {
    const now = this.#world.clock.now()
    for (const [position, leg] of bet.legs.entries()) {
      // This may replace an earlier result. On a bet that is already settled only the legs change;
      // no money moves again.
      const result = results[position]
      if (result) this.#decideLeg(leg, result, now)
    }
    this.#settleIfDecided(bet, now)
  }

  #settleIfDecided(bet: PlacedBet, now: number) {
    if (bet.settled) return
    const isInsured = bet.entitlement?.bonus.losingMultipleInsurance !== undefined
    // A bet can close while legs are open, as soon as its payout is 0. An insured one waits for
    // every leg.
    const isOver = bet.legs.every(({ result }) => result) || (!isInsured && payoutOf(bet).payout === 0)
    if (isOver) this.#close(bet, outcomeOf(bet), now)
  }

  #close(bet: PlacedBet, outcome: Outcome, now: number) {
    const { account, entitlement, paid, id, fundType } = bet
    const { payout, boost } = payoutOf(bet)
    // Both are cut to the part that cash-outs have left. The boost is the difference of the two
    // results, so that the two movements below add up to the total exactly.
    const [plain, total] = [leftOf(bet, payout), leftOf(bet, payout + boost)]
    bet.settled = { at: now, outcome, payout: total, boost: total - plain }
    // Includes legs without a result, since a bet that is lost early still waits for their
    // markets.
    for (const { selection } of bet.legs) this.#stopWaiting(selection.market, bet)
    account.openBets--

    const isVoid = outcome === 'VOID'
    const ofBonus = fundType !== 'CASH'
    // Runs for lost bets too: they gain 0 cents, but their reserve must be released. A void bet
    // returns to the fund it came from, with its withdrawable share; other returns on bonus money
    // go to the bonus winnings and can't be withdrawn.
    move(account, {
      ...movementOf(bet),
      at: now,
      type: isVoid ? 'REFUND' : ofBonus ? 'WINNINGS_BONUS' : 'SETTLEMENT',
      fundType: ofBonus && !isVoid ? 'BONUS_WINNINGS' : fundType,
      cents: plain,
      reserve: -leftOf(bet, paid),
      withdrawable: ofBonus ? 0 : isVoid ? leftOf(bet, bet.withdrawable) : plain,
      resultType: outcome,
    })
    // Has no reserve, because the movement before has released all of it.
    if (total > plain)
      move(account, {
        ...movementOf(bet),
        at: now,
        type: 'ODDS_BOOST_BONUS_WINNINGS',
        fundType: ofBonus ? 'BONUS_WINNINGS' : fundType,
        cents: total - plain,
        withdrawable: ofBonus ? 0 : total - plain,
      })
    if (entitlement && isVoid) restoreEntitlement(account, entitlement, id, now)
    const insured = outcome === 'LOSE' ? leftOf(bet, insuredStake(bet)) : 0
    if (insured) grantFreeBet(account, 'STAKEBACK', insured, now)

    account.pushes.send({ BetUpdate: { betId: id, status: outcome } })
    this.#tell(account)
  }

  #stopWaiting(market: Market, bet: PlacedBet) {
    // Legs that had a result when the bet was added never waited, so there may be no set. Empty
    // sets are dropped, or the map would keep old markets.
    const waiting = this.#waiting.get(market)
    waiting?.delete(bet)
    if (waiting?.size === 0) this.#waiting.delete(market)
  }

  #tell(account: Account) {
    // Call it after the wallet and `openBets` have changed, as both pushes report the current
    // state.
    this.#world.accounts.balanceChanged(account)
    account.pushes.send({ OpenbetsCount: { total: account.openBets } })
  }
}

/** What the statement says of a bet's money. */
export function movementOf({ id, legs, fundType, entitlement }: PlacedBet) {
  // The bet's id as link ties its stake, settlement and boost together in the statement. Callers
  // that need another fund must set it after spreading this.
  const isFree = entitlement?.bonus.freebet !== undefined
  return {
    link: id,
    betId: id,
    fundType,
    description: isFree ? 'Freebet' : 'Sports bet',
    info: {
      selections: legs.map(({ selection: { market } }) => ({
        event: market.event.record.name,
        sport: market.event.competition.rules.code,
      })),
      ...(entitlement && { bonusCode: entitlement.bonus.bonusCode }),
    },
  }
}
