/*
 * Turns customers' open multiples and generated tips into one feed for each member, and tracks who
 * copied which combination. Bets on the same selections resolve to one `Combo` object through
 * `#comboOf`, so copies, boosts and the removal of duplicates all meet there. The constructor
 * subscribes to accepted bets, and `#noteBet` records copies and boost claims from then on. Tips
 * are made when `of` needs them and stay until their first game begins.
 */
import type { Bets } from '@sandbox/world/bets/Bets'
import type { PlacedBet } from '@sandbox/world/bets/model'
import type { Clock } from '@sandbox/world/Clock'
import type { Random } from '@sandbox/world/Random'
import type { Selection } from '@sandbox/world/sports/model'
import type { SportsBook } from '@sandbox/world/sports/SportsBook'
import type { Community } from './Community'
import type { Member } from './members'

const minute = 60_000

/** One combination of selections, whoever bets on it. */
export interface Combo {
  id: number
  selections: readonly Selection[]
  /** Those who have copied it. */
  rebets: Set<Member>
  boost?: ComboBoost
}

export interface ComboBoost {
  id: number
  boostPcnt?: number
  fixedPrice?: number
  maxBetCount: number
  /** In cents. */
  leastStake: number
  /**
   * Each member can claim once, and `maxBetCount` limits how far bets can fill this set.
   */
  claims: Set<Member>
}

export interface SharedBet {
  id: number
  owner: Member
  type: string
  placedAt: number
  combo: Combo
}

interface SocialWorld {
  clock: Clock
  sports: SportsBook
  bets: Bets
  community: Community
  random: Random
}

const boostTerms = [{ boostPcnt: 10 }, { fixedPrice: 0.5 }, { boostPcnt: 25 }]

/**
 * The earliest start among its games.
 */
export const startOf = ({ selections }: Combo) =>
  Math.min(...selections.map(({ market }) => market.event.record.eventTime))

/** The bets on show: customers' open multiples, and simulated ones that keep the feeds full. */
export class SharedBets {
  readonly #world: SocialWorld
  readonly #combos = new Map<string, Combo>()
  readonly #tips = new Map<Member, SharedBet[]>()
  #tipCount = 0

  constructor(world: SocialWorld) {
    this.#world = world
    world.bets.onAccepted((bet) => this.#noteBet(bet))
  }

  findCombo = (id: number): Combo | undefined => [...this.#combos.values()].find((combo) => combo.id === id)

  /** Newest first, one for each combination. */
  of(owner: Member): SharedBet[] {
    const placed = (owner.account ? this.#world.bets.openOf(owner.account) : [])
      .filter((bet) => isShareable(bet) && bet.legs.every(({ selection }) => this.#isOnOffer(selection)))
      .map((bet) => ({ id: bet.id, owner, type: bet.type, placedAt: bet.placedAt, combo: this.#comboOf(bet) }))
    const all = [...placed, ...this.#tipsOf(owner)].sort((one, other) => other.placedAt - one.placedAt)
    // Compares the combo objects themselves; after the sort the first hit is the newest bet on
    // each.
    return all.filter(({ combo }, index) => all.findIndex((bet) => bet.combo === combo) === index)
  }

  /** A copy joins its combination, and gets the boost if it meets the terms. */
  #noteBet(bet: PlacedBet) {
    const { community } = this.#world
    // The member is created even if the bet can't be shared, but only a shareable bet lists it.
    const member = community.memberOf(bet.account)
    if (!isShareable(bet)) return
    community.list(member)
    if (bet.referredBetId === undefined) return
    const { rebets, boost } = this.#comboOf(bet)
    // A copy counts even if it misses the boost.
    rebets.add(member)
    if (!boost || boost.id !== bet.comboBoostId || bet.type !== 'MULTIPLE' || bet.unit < boost.leastStake) return
    if (boost.claims.has(member) || boost.claims.size >= boost.maxBetCount) return
    boost.claims.add(member)
    bet.comboBoost = boost
  }

  #isOnOffer = ({ record, market }: Selection) =>
    this.#world.sports.selections.has(record.id) && this.#world.sports.isOpen(market.event)

  #comboOf({ legs }: { legs: readonly { selection: Selection }[] }): Combo {
    const selections = legs.map(({ selection }) => selection)
    // The order of the legs doesn't matter: 12 and 7 give the key "7,12", as do 7 and 12.
    const key = selections
      .map(({ record }) => record.id)
      .sort((one, other) => one - other)
      .join()
    // Two fans talk in every chat room.
    const regulars = this.#world.community.fans.slice(0, 2)
    // Combos are never removed from the map, so its size plus one is a free id.
    const combo = this.#combos.get(key) ?? { id: this.#combos.size + 1, selections, rebets: new Set(regulars) }
    this.#combos.set(key, combo)
    return combo
  }

  /** Made when first asked for, and replaced as their games begin. */
  #tipsOf(owner: Member): SharedBet[] {
    const now = this.#world.clock.now()
    const tips = (this.#tips.get(owner) ?? []).filter(({ combo }) => startOf(combo) > now)
    // Games are searched only if a tip is missing. A tip needs two of them, so with fewer the feed
    // stays short.
    const markets = tips.length < owner.tips ? this.#upcomingMarkets(now) : []
    while (tips.length < owner.tips && markets.length >= 2) tips.push(this.#makeTip(owner, markets, now))
    this.#tips.set(owner, tips)
    return tips
  }

  /** The key markets of each upcoming game. */
  #upcomingMarkets(now: number) {
    // Games without a key market are dropped, as a tip has to pick one. The half hour keeps a new
    // tip from expiring almost at once.
    return [...this.#world.sports.events.values()]
      .filter(({ record, competition }) => competition.rules.game && record.state === 'OPEN' && !record.outright)
      .filter(({ record }) => record.eventTime > now + 30 * minute && record.displayed !== false)
      .map(({ markets }) => markets.filter(({ isKey }) => isKey))
      .filter((markets) => markets.length > 0)
  }

  #makeTip(owner: Member, games: readonly (readonly { selections: Selection[] }[])[], now: number): SharedBet {
    const { random, community, bets } = this.#world
    const turn = this.#tipCount++
    // One selection from each of two to four different games, or from all of them if there are
    // fewer than picked.
    const legs = random
      .shuffled(games)
      .slice(0, random.pick([2, 2, 3, 3, 4]))
      .map((markets) => ({ selection: random.pick(random.pick(markets).selections) }))
    const combo = this.#comboOf({ legs })
    const others = random.shuffled(community.fans.filter((fan) => fan !== owner))
    for (const fan of others.slice(0, random.whole(0, others.length))) combo.rebets.add(fan)
    // Turns 2, 7, 12 and so on get a boost. Those who have copied the combo already count as
    // claimants, so they use up part of the ten claims.
    if (turn % 5 === 2) {
      const terms = random.pick(boostTerms)
      combo.boost = { ...terms, id: combo.id, maxBetCount: 10, leastStake: 500, claims: new Set(combo.rebets) }
    }
    // A Trixie needs three legs. Turns 9, 19 and so on never coincide with the boosted ones, so a
    // tip made with a boost is a multiple, the type that `#noteBet` demands.
    const type = legs.length === 3 && turn % 10 === 9 ? 'TRIXIE' : 'MULTIPLE'
    return { id: bets.newIds().id, owner, type, placedAt: now - random.whole(1, 300) * minute, combo }
  }
}

/** Teasers and same-game parlays have prices of their own, which a copy of their legs would not get. */
const isShareable = ({ legs, teaser, isSameGame }: PlacedBet) =>
  legs.length > 1 && !teaser && !isSameGame && legs.every(({ result }) => !result)
