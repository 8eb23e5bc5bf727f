/*
 * Fills the demo accounts with believable open and settled bets, made from what the sports book
 * offers at start-up. `giveDemoBets` sets the numbers for each account, and `DemoBets` turns the
 * templates in `rows` into legs, then into a ticket and a placed bet with its money movements.
 * Open bets use current selections, while settled ones use copies moved to an earlier day. Both
 * end in `#enter`, which adds to the account's reserve what an open bet holds and takes it off
 * again at settlement. The sports book must therefore have its events before this runs.
 */
import type { Account } from '@sandbox/world/accounts/Account'
import type { Accounts } from '@sandbox/world/accounts/Accounts'
import { entitlementsOf } from '@sandbox/world/accounts/bonuses'
import { note } from '@sandbox/world/accounts/money'
import type { Clock } from '@sandbox/world/Clock'
import type { Market, Selection, SportEvent } from '@sandbox/world/sports/model'
import type { LegResult } from '@sandbox/world/sports/results'
import type { SportsBook } from '@sandbox/world/sports/SportsBook'
import { teaserTable } from '@sandbox/world/sports/teasers'
import { systemBetOf } from '@/core/bets/betTypes'
import { teaser } from '@/core/bets/teaser'
import { unpackPrice } from '@/core/wire/wire'
import { costOf, outcomeOf, ownStakeOf, payoutOf } from './amounts'
import { movementOf, type Bets } from './Bets'
import { canBeCashedOut } from './Cashouts'
import type { Leg, Outcome, PlacedBet, Ticket } from './model'

const hour = 60 * 60_000

/**
 * 'live' takes events in play and the others take events not yet started. Only 'tomorrow' limits
 * the start time; 'next' and 'any' both go through the open events from the earliest on.
 */
type When = 'live' | 'next' | 'tomorrow' | 'any'

/** `side`: index of the selection. `result`: for a settled leg of an open bet. */
type Pick = readonly [sport: string, when: When, kind: string, side: number, result?: LegResult]

/**
 * A template, not a bet: the same row is used for many bets, with other selections and outcomes.
 */
interface DemoBet {
  type: string
  /** Dollars per line. */
  stake: number
  picks: readonly Pick[]
  eachWay?: boolean
  isSameGame?: boolean
  teaserPoints?: number
  bonus?: string
  /** A price so long that it never wins. */
  isLongShot?: boolean
  /** The share remaining after a partial cash-out. */
  left?: number
  autoCashout?: { stopLoss?: number; stopWin?: number }
}

const [football, basketball, hockey, soccer] = ['AMERICAN_FOOTBALL', 'BASKETBALL', 'ICE_HOCKEY', 'SOCCER'] as const
const threeLegs: readonly Pick[] = [
  [football, 'tomorrow', 'AHCP', 0],
  [basketball, 'tomorrow', 'OU', 0],
  [soccer, 'next', 'AXB', 0],
]

/** One of each kind that a customer can have. */
const rows: readonly DemoBet[] = [
  { type: 'SINGLE', stake: 25, picks: [[football, 'tomorrow', 'ML', 0]] },
  { type: 'SINGLE', stake: 20, picks: [[basketball, 'live', 'ML', 0]] },
  {
    type: 'MULTIPLE',
    stake: 10,
    isLongShot: true,
    picks: [
      [hockey, 'any', 'ML', 0, 'WIN'],
      [soccer, 'next', 'AXB', 2],
      [football, 'tomorrow', 'OU', 1],
    ],
  },
  { type: 'SYSTEM_2', stake: 5, picks: threeLegs },
  { type: 'TRIXIE', stake: 2, picks: threeLegs },
  {
    type: 'MULTIPLE',
    stake: 12,
    teaserPoints: 6,
    picks: [
      [football, 'tomorrow', 'AHCP', 0],
      [football, 'next', 'AHCP', 1],
    ],
  },
  {
    type: 'MULTIPLE',
    stake: 10,
    isSameGame: true,
    picks: [
      [basketball, 'tomorrow', 'ML', 0],
      [basketball, 'tomorrow', 'OU', 0],
    ],
  },
  { type: 'SINGLE', stake: 5, eachWay: true, picks: [['HORSE_RACING', 'next', 'WIN', 2]] },
  { type: 'SINGLE', stake: 10, isLongShot: true, picks: [[football, 'any', 'WIN', 3]] },
  { type: 'SINGLE', stake: 0, bonus: 'USED5', picks: [[hockey, 'next', 'ML', 1]] },
  { type: 'MULTIPLE', stake: 15, bonus: 'BOOST20', picks: threeLegs.slice(0, 2) },
  { type: 'MULTIPLE', stake: 10, bonus: 'INSURE1', picks: threeLegs },
  { type: 'SINGLE', stake: 40, left: 0.5, picks: [[soccer, 'live', 'AXB', 0]] },
  {
    type: 'SINGLE',
    stake: 30,
    autoCashout: { stopLoss: 10, stopWin: 45 },
    picks: [[football, 'live', 'ML', 1]],
  },
]

/**
 * Cycled separately from the 14 rows, so a kind meets different outcomes: row 0 loses at index 0
 * and is cashed out at index 14.
 */
const outcomes: readonly Outcome[] = [
  'LOSE',
  'WIN',
  'LOSE',
  'VOID',
  'CASHED',
  'LOSE',
  'WIN',
  'LOSE',
  'CANCELLED',
  'LOSE',
]

/** Seeds the demo accounts with open and settled bets. */
class DemoBets {
  readonly #sports: SportsBook
  readonly #bets: Bets
  readonly #now: number
  /**
   * Selections by pick, so that the events are searched once for each different pick.
   */
  readonly #found = new Map<string, readonly Selection[]>()
  #lastPast = 0

  constructor(sports: SportsBook, bets: Bets, clock: Clock) {
    this.#sports = sports
    this.#bets = bets
    // Read once, so that all the times below count from the same moment even if the clock runs on.
    this.#now = clock.now()
  }

  /** Adds this many open and settled bets, cycling through the kinds. */
  give(account: Account, open: number, settled: number) {
    for (let i = 0; i < settled; i++) {
      const row = rows[i % rows.length] as DemoBet
      const outcome = outcomes[i % outcomes.length] as Outcome
      // A long shot cannot win, and some kinds cannot be cashed out. Those become losses instead.
      const isPossible = outcome === 'CASHED' ? canBeCashedOut(row) : outcome !== 'WIN' || !row.isLongShot
      // Spaces the bets evenly, at most 17.5 hours apart, and closer when needed to stay within 29
      // days: 2,000 bets are 696 / 2000 = 0.348 hours apart.
      const at = this.#now - (i + 1) * Math.min(17.5, (29 * 24) / settled) * hour
      this.#settled(account, row, isPossible ? outcome : 'LOSE', at, i)
    }
    // The turn goes up after each full cycle of the rows, so a second bet of the same kind looks
    // for another event.
    for (let i = 0; i < open; i++)
      this.#open(account, rows[i % rows.length] as DemoBet, this.#now - (i + 1) * hour, Math.floor(i / rows.length))
  }

  /** A parlay of one customer that another one has copied; both have won. */
  giveCopied(from: Account, to: Account) {
    // The row is a system bet in the list; its three legs are used here as a plain parlay.
    const row = rows[3] as DemoBet
    const original = this.#settled(from, { ...row, type: 'MULTIPLE' }, 'WIN', this.#now - 50 * hour, 1)
    this.#settled(to, { ...row, type: 'MULTIPLE' }, 'WIN', this.#now - 50 * hour, 1, original)
  }

  #open(account: Account, row: DemoBet, placedAt: number, turn: number) {
    const legs = row.picks.map((pick, i): Leg => {
      const [, when, , , result] = pick
      const selection = this.#pick(pick, turn)
      const settledAt = this.#now - hour
      // A leg that already has a result cannot point to an event still to come, so its selection
      // is moved to a completed event an hour ago.
      return {
        ...legOf(result ? (this.#past([selection], settledAt)[0] ?? selection) : selection, i + 1, when === 'live'),
        ...(result && { result, settledAt }),
      }
    })
    this.#enter(account, row, legs, placedAt)
  }

  #settled(account: Account, row: DemoBet, outcome: Outcome, at: number, turn: number, copied?: PlacedBet) {
    // A copy takes over the original's selections, so both bets point to the same past events.
    // Otherwise the events start two hours before settlement, and the bet is placed five hours
    // before it.
    const selections =
      copied?.legs.map(({ selection }) => selection) ??
      this.#past(
        row.picks.map((pick) => this.#pick(pick, turn)),
        at - 2 * hour,
      )
    const legs = selections.map((selection, i): Leg => {
      // A lost bet loses its first leg only. CASHED and CANCELLED have no entry, so those legs
      // stay without a result.
      const results: Partial<Record<Outcome, LegResult>> = { WIN: 'WIN', VOID: 'VOID', LOSE: i ? 'WIN' : 'LOSE' }
      const result = results[outcome]
      return { ...legOf(selection, i + 1, row.picks[i]?.[1] === 'live'), settledAt: at, ...(result && { result }) }
    })
    return this.#enter(account, row, legs, at - 5 * hour, { at, outcome }, copied)
  }

  #enter(
    account: Account,
    row: DemoBet,
    legs: readonly Leg[],
    placedAt: number,
    end?: { at: number; outcome: Outcome },
    copied?: PlacedBet,
  ) {
    const { type, eachWay = false, isSameGame = false, teaserPoints: point, stake, bonus } = row
    const lines = systemBetOf(type, legs.length)
    // A row whose type does not fit its number of legs stops the seeding at once.
    if (!lines) throw new Error(`No ${type} of ${legs.length}`)
    // A used entitlement that the account holds goes before one made up for this bet.
    const own = account.entitlements.find(
      (each) => each.bonus.bonusCode === bonus && each.entitlementType === 'HISTORIC',
    )
    // An entitlement that the account has already used.
    const [used] = bonus
      ? entitlementsOf(account.id, [{ code: bonus, state: 'COMPLETED', type: 'HISTORIC', amount: 5 }], placedAt)
      : []
    const ticket: Ticket = {
      type,
      lines,
      legs,
      eachWay,
      isSameGame,
      teaser: point === undefined ? undefined : { point, price: teaser(teaserTable, football, legs.length, point) },
      unit: stake * 100,
      entitlement: own ?? used,
    }
    const paid = ownStakeOf(ticket)
    const bet: PlacedBet = {
      ...ticket,
      ...this.#bets.newIds(),
      account,
      placedAt,
      funds: [{ fundType: 'CASH', cents: paid }],
      paid,
      withdrawable: paid,
      captured: costOf(ticket),
      ...(copied && { referredBetId: copied.id }),
      ...(row.autoCashout && !end && { autoCashout: row.autoCashout }),
    }
    // Writes the movement and changes the reserve by the same amount, so that the two agree. The
    // stake adds `paid` to the reserve and the settlement takes it off.
    const say = (at: number, type: string, cents: number, reserve: number, outcome?: Outcome) => {
      note(account, {
        ...movementOf(bet),
        at,
        type,
        cents,
        reserve,
        withdrawable: cents,
        ...(outcome && { resultType: outcome }),
        ...(outcome === 'CASHED' && { description: 'Cashout' }),
      })
      account.reserve += reserve
    }
    // A bet paid entirely by a free bet has no stake movement.
    if (paid) say(placedAt, 'STAKE', -paid, paid)

    if (end) {
      const payout = this.#payout(bet, end.outcome)
      // When the legs have results, they decide the outcome, not the one asked for. A trixie whose
      // first leg lost still wins the double on the other two, so it is recorded as a win. A
      // cashed-out or cancelled bet keeps the outcome it was given.
      bet.settled = { ...end, outcome: hasResults(bet) ? outcomeOf(bet) : end.outcome, ...payout }
      say(end.at, payout.payout === paid ? 'REFUND' : 'SETTLEMENT', payout.payout, -paid, bet.settled.outcome)
    } else if (row.left) {
      // With a stake of $40 and half left, 2,000 of 4,000 cents stay captured. The 2,000 sold pay
      // out 2,200, and the reserve goes down by 2,000, not by the amount paid out.
      bet.captured = Math.round(bet.captured * row.left)
      const sold = paid - bet.captured
      const cashedOut = Math.round(sold * 1.1)
      bet.cashouts = [cashedOut]
      say(placedAt + hour / 2, 'SETTLEMENT', cashedOut, -sold)
    }
    this.#bets.add(bet)
    return bet
  }

  /**
   * A cancelled bet gives back what was paid and a cash-out gives 80% of it, so 2,500 cents become
   * 2,000. For the rest the total includes the boost, which is also returned separately.
   */
  #payout(bet: PlacedBet, outcome: Outcome) {
    if (outcome === 'CANCELLED') return { payout: bet.paid, boost: 0 }
    if (outcome === 'CASHED') return { payout: Math.round(bet.paid * 0.8), boost: 0 }
    const { payout, boost } = payoutOf(bet)
    return { payout: payout + boost, boost }
  }

  /** A selection currently on offer, a different one for each turn. */
  #pick([sport, when, kind, side]: Pick, turn: number): Selection {
    const key = [sport, when, kind, side].join()
    const found = this.#found.get(key) ?? this.#find(sport, when, kind, side)
    this.#found.set(key, found)
    // The turn wraps around: with 3 selections, turn 4 takes index 1. An empty list makes the
    // index NaN, so the lookup gives undefined and the next line throws.
    const selection = found[turn % found.length]
    if (!selection) throw new Error(`Nothing on offer for ${key}`)
    return selection
  }

  #find(sport: string, when: When, kind: string, side: number): Selection[] {
    const { tomorrow } = this.#sports
    const isThen = ({ record, competition }: SportEvent) =>
      competition.rules.code === sport &&
      (when === 'live' ? record.state === 'INPLAY' : record.state === 'OPEN') &&
      (when !== 'tomorrow' || (record.eventTime >= tomorrow && record.eventTime < tomorrow + 24 * hour))
    return [...this.#sports.events.values()]
      .filter(isThen)
      .sort((one, other) => one.record.eventTime - other.record.eventTime)
      .flatMap(({ markets }) => {
        // Of several lines of one kind, this takes the main one. Markets without the flag also
        // pass. An event without the market or the side adds nothing to the list.
        const market = markets.find((each) => each.kind === kind && each.record.isMostBalanced !== false)
        return market?.selections[side] ?? []
      })
  }

  /** The same sides on an earlier day. Legs of one event stay together. */
  #past(selections: readonly Selection[], eventTime: number): Selection[] {
    // Maps each current event to its past copy, within this call only. A later call makes new
    // copies, so unrelated bets do not share one.
    const events = new Map<SportEvent, SportEvent>()
    return selections.map((selection) => {
      // One number gives the ids of all the copies, with markets and selections offset into ranges
      // of their own. Two legs of one event get 1 and 2: the event is 1 and the markets are
      // 1000001 and 1000002.
      const id = ++this.#lastPast
      const { market } = selection
      // The copy starts with its own empty markets and snapshots, because a spread alone would
      // share them and the push below would add past markets to the current event.
      const event: SportEvent = events.get(market.event) ?? {
        ...market.event,
        record: { ...market.event.record, id, eventTime, state: 'COMPLETED' },
        markets: [],
        snapshots: new Map(),
      }
      events.set(market.event, event)
      const past: Market = { ...market, event, record: { ...market.record, id: 1_000_000 + id } }
      event.markets.push(past)
      return { ...selection, market: past, record: { ...selection.record, id: 2_000_000 + id } }
    })
  }
}

/**
 * False for cashed-out and cancelled bets, whose legs are left without results.
 */
const hasResults = ({ legs }: Ticket) => legs.every(({ result }) => result)

const legOf = (selection: Selection, partNo: number, isLive: boolean): Leg => ({
  partNo,
  selection,
  price: unpackPrice(selection.record.price),
  atStartingPrice: false,
  line: selection.market.record.line ?? undefined,
  oddsType: 'MONEYLINE',
  isLive,
})

/** Seeds the accounts that start with bets. */
export function giveDemoBets(accounts: Accounts, sports: SportsBook, bets: Bets, clock: Clock) {
  const demo = new DemoBets(sports, bets, clock)
  // The keys are usernames, and one without an account is skipped. The copied parlay comes on top
  // of these numbers, so alex ends with 40 settled bets and sam with 7.
  const counts: Record<string, readonly [open: number, settled: number]> = {
    alex: [rows.length, 39],
    layouts: [rows.length, 39],
    heavy: [150, 2_000],
    sam: [4, 6],
    jo: [4, 6],
  }
  for (const [username, [open, settled]] of Object.entries(counts)) {
    const account = accounts.find(username)
    if (account) demo.give(account, open, settled)
  }
  const [sam, alex] = ['sam', 'alex'].map((name) => accounts.find(name))
  if (sam && alex) demo.giveCopied(sam, alex)
}
