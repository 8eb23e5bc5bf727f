/*
 * Turns rows of competition data into competitions with their sides, then makes events for them:
 * games between two sides, horse races and outrights. Each event begins as a bare open record,
 * receives its sides or runners, and gets its markets through the shared builder. A competition
 * remembers which sides still wait for a game, so making a game changes it. Made-up values come
 * from one random source, so an extra draw or another order shifts what is drawn afterwards.
 */
import type { Random } from '@sandbox/world/Random'
import type { Id } from '@/core/wire/wire'
import { competitionRows, type CompetitionRow } from './competitions'
import { addMarkets, addWinner, type Builder } from './markets'
import type { Competition, SportEvent } from './model'
import { horses } from './names'
import { person, players, shortestNames, team } from './people'
import { sportRules } from './sportRules'

const silks = 12

/** Makes up competitions and their events, with all markets. */
export class EventFactory {
  readonly #random: Random
  readonly #builder: Builder
  readonly #site: () => string

  /** `site` is the base URL of images. A function, as the port is known only once the server listens. */
  constructor(random: Random, builder: Builder, site: () => string) {
    this.#random = random
    this.#builder = builder
    this.#site = site
  }

  competitions(): Competition[] {
    const categories = new Map<string, Id>()
    return competitionRows.map((row) => {
      const rules = sportRules[row.sport]
      if (!rules) throw new Error(`Unknown sport ${row.sport}`)
      // Rows share a category id only if both sport and category match, so a category name that
      // occurs in two sports gets two ids.
      const key = `${row.sport}:${row.category}`
      const categoryId = categories.get(key) ?? this.#builder.ids.category()
      categories.set(key, categoryId)
      const shortest = shortestNames(row.sides ?? [])
      const deviation = rules.spread.marginDeviation * 0.35
      return {
        record: { id: this.#builder.ids.competition(), name: row.name, weighting: row.weighting, count: [0, 0, 0] },
        row,
        rules,
        categoryId,
        categoryName: row.category,
        sides: (row.sides ?? []).map((name, i) => team(name, shortest[i] ?? '', row.sport, deviation, this.#random)),
        waiting: [],
      }
    })
  }

  game(competition: Competition, eventTime: number, depth: 'full' | 'lines'): SportEvent {
    const { rules } = competition
    const pair = this.#pair(competition)
    const [home, away] = pair
    const names = [home?.participant.name ?? '', away?.participant.name ?? '']
    const event = this.#event(competition, {
      id: this.#builder.ids.event(),
      name: rules.awayFirst ? `${names[1]} @ ${names[0]}` : `${names[0]} v ${names[1]}`,
      eventTime,
      participants: pair.map((side) => side.participant),
    })
    event.sides = pair
    // The home side's expected lead: ratings of 3 and 1 with a home edge of 2 make 4. A negative
    // margin favours the away side.
    event.margin = (home?.rating ?? 0) - (away?.rating ?? 0) + rules.spread.homeEdge
    // Two consecutive codes of three digits, the first one even: id 7 gives 114 and 115. They
    // repeat for ids that are 450 apart.
    if (rules.awayFirst) event.record.rotationCodes = [0, 1].map((i) => String(((event.record.id * 2) % 900) + 100 + i))
    if (rules.noClock) event.record.noClock = true
    if (rules.game) event.record.betradarId = 40_000_000 + (event.record.id % 1_000_000)
    if (rules.code === 'BASEBALL')
      // "HOME" is the side shown first.
      event.record.pitchers = [
        { competitor: 'HOME', name: away?.players[0]?.name ?? '' },
        { competitor: 'AWAY', name: home?.players[0]?.name ?? '' },
      ]
    addMarkets(event, this.#builder, depth)
    return event
  }

  race(competition: Competition, eventTime: number, number: number): SportEvent {
    const random = this.#random
    const event = this.#event(competition, {
      id: this.#builder.ids.event(),
      name: `Race ${number}`,
      eventTime,
      participants: [],
      noClock: true,
      distance: `${random.whole(0, 1) ? '1m ' : ''}${random.whole(2, 7)}f`,
      raceType: random.pick(['Horse_Race_Flat', 'Horse_Race_Hurdle', 'Horse_Race_Chase']),
    })
    const count = random.whole(6, 11)
    const names = random.shuffled(horses.first).slice(0, count)
    // Squaring pulls the strengths towards zero, which makes a few strong horses and many weak
    // ones, and the added 0.06 leaves even the weakest a chance. Draws of 0.9 and 0.3 become 0.87
    // and 0.15.
    const strengths = names.map(() => random.next() ** 2 + 0.06)
    const all = strengths.reduce((sum, strength) => sum + strength, 0)
    // A football squad supplies the names of people. Runner 0 has name 0 as jockey and name 3 as
    // trainer, and the remainder wraps around if the squad is shorter than the field.
    const jockeys = players('AMERICAN_FOOTBALL', random)
    const runners = names.map((first, i) => {
      const chance = (strengths[i] ?? 0) / all
      const form = Array.from({ length: 4 }, () => random.whole(1, 9)).join('-')
      return {
        name: `${first} ${random.pick(horses.second)}`,
        chance,
        details: {
          racingPosition: i + 1,
          racingJockey: jockeys[i % jockeys.length]?.name ?? '',
          racingTrainer: jockeys[(i + 3) % jockeys.length]?.name ?? '',
          racingForm: `${new Date(eventTime).getFullYear()}=${form}`,
          racingPreview:
            chance > 0.2 ? 'Travelled well last time and should go close.' : 'Needs to step up on recent runs.',
        },
      }
    })
    // A sorted copy, since the runners themselves must stay in the order of their racing
    // positions.
    const favourite = runners.toSorted((a, b) => b.chance - a.chance)[0]
    event.record.blurb = `${favourite?.name} has the best form of these and is the one to beat.`
    addWinner(event, this.#builder, 'Race Winner', runners, {
      isEachWayAvail: true,
      isSPAvail: true,
      deduction: '1/4',
      numPlaces: count > 7 ? 3 : 2,
    })
    for (const { record } of event.markets[0]?.selections ?? []) {
      const picture = `/s3/velmora/images/silk-${random.whole(1, silks)}.png`
      // The picture is drawn once, but the base URL is looked up at each read, as a plain string
      // could fix it before the port is known. Being enumerable, the getter is still included when
      // the record is serialised.
      Object.defineProperty(record, 'silkPath', { enumerable: true, get: () => this.#site() + picture })
    }
    return event
  }

  outright(competition: Competition, outright: NonNullable<CompetitionRow['outright']>, eventTime: number): SportEvent {
    const event = this.#event(competition, {
      id: this.#builder.ids.event(),
      name: outright.event,
      eventTime,
      outright: true,
      participants: [],
    })
    // The exponential keeps each weight positive even for a negative rating and favours strong
    // sides steeply: a rating higher by a third of `marginDeviation` weighs about 2.7 times as
    // much.
    const weights = competition.sides.map((side) =>
      Math.exp((side.rating / competition.rules.spread.marginDeviation) * 3),
    )
    const all = weights.reduce((sum, weight) => sum + weight, 0)
    const runners = competition.sides.map((side, i) => ({
      name: side.participant.name,
      chance: (weights[i] ?? 0) / all,
    }))
    addWinner(event, this.#builder, outright.market, runners)
    return event
  }

  /** Every side plays once before any plays again. */
  #pair(competition: Competition) {
    const { sides } = competition
    if (!sides.length) return [person(this.#random), person(this.#random)]
    // A pair needs two, so a shorter list is refilled before the cut below, which removes the pair
    // from it.
    if (competition.waiting.length < 2) competition.waiting = this.#random.shuffled(sides)
    return competition.waiting.splice(0, 2)
  }

  /**
   * Sets `compId` and `state` over those of the given record, and draws a total within a tenth of
   * the sport's usual one: 200 becomes 180 to 220.
   */
  #event(competition: Competition, record: SportEvent['record']): SportEvent {
    return {
      record: { ...record, compId: competition.record.id, state: 'OPEN' },
      competition,
      markets: [],
      sides: [],
      margin: 0,
      total: competition.rules.spread.total * this.#random.between(0.9, 1.1),
      snapshots: new Map(),
    }
  }
}
