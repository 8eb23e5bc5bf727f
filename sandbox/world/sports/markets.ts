/*
 * Builds an event's betting markets and keeps their prices in step with its game. The builders
 * hand their offers to one function, which stores them with a price of 0. A pricing pass then
 * turns a probability model of the period, or a market's own fixed chances, into ladder steps and
 * prices. As the score and clock change, repricing repeats that pass and also moves lines that
 * have drifted too far. Offers, selections and chances are matched by position, so their order
 * must agree from creation to pricing.
 */
import { rungNear, priceAt } from '@sandbox/world/priceLadder'
import type { Random } from '@sandbox/world/Random'
import type { MarketRecord, SelectionRecord } from '@/core/wire/wire'
import type { GameState } from './Game'
import { keyKinds, marketRows, periodNames, playRows, propRows } from './marketRows'
import type { Ids, Market, Period, SportEvent } from './model'
import { normalProbabilities, setMatchProbabilities, poissonProbabilities, type Probabilities } from './probabilities'

/**
 * Only full-time types can be key types; a sport without an entry in `keyKinds` has none.
 */
const isKeyType = (sport: string, type: string) =>
  keyKinds[sport]?.some((kind) => type === `${sport}:FT:${kind}`) ?? false

/**
 * A selection before it has an id and a price. Without `col`, its position in the list decides the
 * column.
 */
interface Offer {
  type: string
  name: string
  chance?: number
  col?: number
  displayOrder?: number
}

/**
 * The 16 scorelines from 0-0 to 3-3. The type is the scoreline itself, which `chancesOf` later
 * parses back into two numbers.
 */
const correctScores = (): Offer[] => {
  const offers: Offer[] = []
  for (let home = 0; home <= 3; home++)
    for (let away = 0; away <= 3; away++) {
      const column = home > away ? 1 : home === away ? 2 : 3
      const name = `${home}-${away}`
      // Home wins sort first, then draws, then away wins: 2-1 gets 100 + 1 + 2 + 4 = 107 and 1-1
      // gets 200 + 1 + 1 + 4 = 206. The factor 4 keeps the numbers distinct while scores stop at
      // 3.
      offers.push({ type: name, name, col: column, displayOrder: column * 100 + 1 + home + away * 4 })
    }
  return offers.sort((a, b) => (a.displayOrder ?? 0) - (b.displayOrder ?? 0))
}

/** The selections of each kind. Types ending in H belong to spreads, whose line applies to the home side. */
function offersOf(kind: string, [home, away]: [string, string], [homeShort, awayShort]: [string, string]): Offer[] {
  // The order within each case must match the order of the chances that `chancesOf` returns for
  // the same kind.
  switch (kind) {
    case 'AXB':
      return [
        { type: 'A', name: home },
        { type: 'X', name: 'Draw' },
        { type: 'B', name: away },
      ]
    case 'AHCP':
      return [
        { type: 'AH', name: homeShort },
        { type: 'BH', name: awayShort },
      ]
    case '3HCP':
      return [
        { type: 'AH', name: homeShort },
        { type: 'X', name: 'Draw' },
        { type: 'BH', name: awayShort },
      ]
    case 'OU':
      return [
        { type: 'Over', name: 'Over' },
        { type: 'Under', name: 'Under' },
      ]
    case 'BTS':
      return [
        { type: 'Yes', name: 'Yes' },
        { type: 'No', name: 'No' },
      ]
    case 'DC':
      return [
        { type: 'AX', name: `${homeShort} or Draw` },
        { type: 'XB', name: `Draw or ${awayShort}` },
        { type: 'AB', name: `${homeShort} or ${awayShort}` },
      ]
    case 'CS':
      return correctScores()
    default:
      return [
        { type: 'A', name: home },
        { type: 'B', name: away },
      ]
  }
}

/** The probability of each of a market's selections, in order. */
function chancesOf(market: Market, probabilities: Probabilities): readonly number[] {
  if (market.chances) return market.chances
  const line = market.record.line ?? 0
  // The line is added to the home side's margin, so home covers -1.5 when the margin is above 1.5.
  // For AXB and DC the threshold of 0.1 keeps a draw, a margin of 0, from counting as a home win.
  const home = probabilities.marginAbove(market.kind === 'AXB' || market.kind === 'DC' ? 0.1 : -line)
  switch (market.kind) {
    case 'AXB':
    case 'DC': {
      // A margin above -0.1 takes in the draw, so the draw's chance is the difference between this
      // and the home win.
      const notLost = probabilities.marginAbove(-0.1)
      const [a, x, b] = [home, notLost - home, 1 - notLost]
      // Double chance covers two of three outcomes per selection, so its chances add up to 2, not
      // 1.
      return market.kind === 'AXB' ? [a, x, b] : [a + x, x + b, a + b]
    }
    case '3HCP': {
      // The draw is a margin of exactly minus the line. With line -3, home needs more than 3.5,
      // and the band from 2.5 to 3.5 is the draw, which a win by 3 hits.
      const [won, notLost] = [probabilities.marginAbove(0.5 - line), probabilities.marginAbove(-0.5 - line)]
      return [won, notLost - won, 1 - notLost]
    }
    case 'OU': {
      const over = probabilities.totalAbove(line)
      return [over, 1 - over]
    }
    case 'BTS': {
      const yes = probabilities.bothScore()
      return [yes, 1 - yes]
    }
    case 'CS':
      return market.selections.map((selection) => {
        const [h, a] = (selection.record.type ?? '').split('-').map(Number)
        return probabilities.exactly(h ?? 0, a ?? 0)
      })
    default:
      return [home, 1 - home]
  }
}

/** The overround: higher for markets with many selections. */
const bookMargin = (selections: number) => (selections === 2 ? 1.045 : selections === 3 ? 1.06 : 1.14)

/** The favourite's price has a minimum, so the outsider's needs a maximum, or backing both would be a sure win. */
const leastChance = (selections: number) => (selections === 2 ? 0.03 : 0.0005)

/**
 * An even chance in a two-way market becomes 0.5 × 1.045 = 0.5225, a price of about 1.91. The
 * clamp keeps the price between about 1.01 and 33.3 there, and also prevents a division by zero
 * when the chance is 0.
 */
const stepFor = (chance: number, selections: number) =>
  rungNear(1 / Math.max(leastChance(selections), Math.min(0.99, chance * bookMargin(selections))))

/**
 * Half-open ranges of period indexes, `to` excluded. With four periods H1 is [0, 2]; with two it
 * is [0, 1]. FT and P both span the whole game.
 */
const periodParts: Record<Period, (count: number) => readonly [from: number, to: number]> = {
  FT: (count) => [0, count],
  P: (count) => [0, count],
  H1: (count) => [0, count / 2],
  H2: (count) => [count / 2, count],
  Q1: () => [0, 1],
  Q2: () => [1, 2],
  Q3: () => [2, 3],
  Q4: () => [3, 4],
}

/**
 * Without a game state the result is 0-0, so pricing before the start needs no special case.
 */
function scoreWithin(gameState: GameState | undefined, from: number, to: number): [home: number, away: number] {
  const score: [number, number] = [0, 0]
  for (const [home, away] of gameState?.periods.slice(from, to) ?? []) {
    score[0] += home
    score[1] += away
  }
  return score
}

/** The score of a period so far; none where no game is simulated. */
export function scoreOf(event: SportEvent, period: Period, now: number): [home: number, away: number] | undefined {
  const { game } = event.competition.rules
  // `eventTime` is in milliseconds, while the game counts seconds from its start.
  const gameState = event.game?.at((now - event.record.eventTime) / 1000)
  if (!game || !gameState) return undefined
  // A game without phases returns its overall score whatever the period.
  return 'phases' in game ? scoreWithin(gameState, ...periodParts[period](game.periodNames.length)) : gameState.score
}

/** Uses each period's remaining share of the game and its score so far. */
function probabilitiesOf(
  event: SportEvent,
  period: Period,
  gameState: GameState | undefined,
  seconds: number,
): Probabilities {
  const { game, spread } = event.competition.rules
  // Without phases there is no remaining time to measure, so the period and `seconds` play no part
  // and the winner's chance comes from the margin and the score in sets.
  if (!game || !('phases' in game)) return setMatchProbabilities(gameState, event.margin)
  const [from, to] = periodParts[period](game.periodNames.length)
  let left = 0
  let all = 0
  for (const phase of game.phases) {
    // Phases without a period, such as breaks, count neither as played nor as remaining time.
    if (phase.period === undefined) continue
    all += phase.to - phase.from
    // A phase not yet begun counts in full, a finished one as 0. With two 45-minute halves, 30
    // minutes in, the full game has 60 of 90 minutes left (0.67) and the first half 15 of 90
    // (0.17).
    if (phase.period >= from && phase.period < to) left += Math.max(0, phase.to - Math.max(seconds, phase.from))
  }
  const score = scoreWithin(gameState, from, to)
  const probabilities = event.competition.rules.code === 'SOCCER' ? poissonProbabilities : normalProbabilities
  // `left` is a share of the whole game even for a half or quarter, because the models scale the
  // full-game margin and total by it. The event's own total replaces the sport's.
  return probabilities({ score, left: left / all, margin: event.margin, spread: { ...spread, total: event.total } })
}

/** Its half, quarter or the like has ended, so its result is known. */
export function isDecided({ event, period }: Market, seconds: number): boolean {
  const { game } = event.competition.rules
  // Full-time and play markets are not settled by this check, and a game without phases has no
  // periods that could end.
  if (period === 'FT' || period === 'P' || !game || !('phases' in game)) return false
  const [, to] = periodParts[period](game.periodNames.length)
  // Phases from `to` onwards don't matter: a first half is decided as soon as its own phases are
  // over.
  return game.phases.every((phase) => phase.period === undefined || phase.period >= to || phase.to <= seconds)
}

/** The line at which both sides have about the same chance. */
function mainLine(event: SportEvent, kind: string, probabilities: Probabilities) {
  // The models return closures that don't use `this`, so the function can be taken off its object.
  const above = kind === 'OU' ? probabilities.totalAbove : probabilities.marginAbove
  // Bisection: `above` falls as the line rises, so `low` keeps to the side where the chance is
  // still over a half. Twelve halvings narrow the 120-wide margin range to about 0.03 and the
  // 460-wide total range to about 0.11.
  let [low, high] = [-60, kind === 'OU' ? 400 : 60]
  for (let i = 0; i < 12; i++) {
    const middle = (low + high) / 2
    if (above(middle) > 0.5) low = middle
    else high = middle
  }
  const few = event.competition.rules.spread.total < 20
  // Low-scoring sports get a half line, which a whole total can't hit: 2.3 becomes 2.5. Others
  // round to the nearest half, so 221.3 becomes 221.5.
  if (kind === 'OU') return few ? Math.max(0.5, Math.floor(low) + 0.5) : Math.round(low * 2) / 2
  // A handicap of 0 would just repeat the plain three-way result, so it becomes -1.
  if (kind === '3HCP') return -Math.round(low) || -1
  // In low-scoring sports the favourite gives at least 1.5.
  const size = few ? Math.max(1, Math.round(Math.abs(low))) + 0.5 : Math.max(0.5, Math.round(Math.abs(low) * 2) / 2)
  // A positive `low` means that home is the favourite and gives points, hence the minus sign: in a
  // high-scoring sport 3.2 becomes -3, and -3.2 becomes 3.
  return low > 0 ? -size : size
}

/**
 * Tells apart the markets of one type that differ in their line, as in `M#2.5`. It has to be
 * rebuilt when the line moves.
 */
const subtypeOf = (line: number | undefined) => (line === undefined ? 'M' : `M#${line}`)

export interface Builder {
  ids: Ids
  random: Random
}

/**
 * Appends a market whose prices are still 0; the caller must price it afterwards. `record` is
 * spread over the default display order and `details` over the market's defaults, so what the
 * caller passes wins.
 */
function addMarket(
  event: SportEvent,
  { ids }: Builder,
  record: Omit<MarketRecord, 'id' | 'selections'> & { type: string; name: string },
  offers: readonly Offer[],
  details: Partial<Pick<Market, 'kind' | 'period' | 'offset' | 'chances'>> = {},
) {
  const market: Market = {
    record: { id: ids.market(), displayOrder: event.markets.length + 1, ...record, selections: [] },
    event,
    selections: [],
    kind: 'fixed',
    isKey: record.isMostBalanced === true && isKeyType(event.competition.rules.code, record.type),
    period: 'FT',
    offset: 0,
    drift: 0,
    ...details,
  }
  for (const [position, { type, name, col, displayOrder }] of offers.entries()) {
    const selection: SelectionRecord & { price: number } = {
      id: ids.selection(),
      name,
      type,
      col: col ?? position + 1,
      price: 0,
    }
    if (displayOrder !== undefined) selection.displayOrder = displayOrder
    // Both lists hold the same selection object, so a price set through `market.selections` also
    // shows in the wire record.
    market.selections.push({ record: selection, market, anchor: 0 })
    market.record.selections.push(selection)
  }
  event.markets.push(market)
  return market
}

const sideTypes = new Set(['A', 'AH', 'B', 'BH'])

/** Orders the two sides' prices as the sides are displayed. */
function inScreenOrder(offers: Offer[], { competition }: SportEvent): Offer[] {
  // Only the display numbers are reversed: A and B get 2 and 1. The array keeps its order, because
  // chances are matched by position. Offers without sides, such as Over and Under, stay as they
  // are.
  if (!competition.rules.awayFirst || !offers.some(({ type }) => sideTypes.has(type))) return offers
  return offers.map((offer, place) => ({ ...offer, displayOrder: offers.length - place }))
}

/** The game's own lines. */
function addLines(event: SportEvent, builder: Builder, onlyMain: boolean) {
  const sport = event.competition.rules.code
  const [home, away] = event.sides
  // Events without two sides, such as those with a single list of runners, get no lines.
  if (!home || !away) return
  const names: [string, string] = [home.participant.name, away.participant.name]
  const shorts: [string, string] = [
    home.participant.names.shortName ?? names[0],
    away.participant.names.shortName ?? names[1],
  ]
  for (const row of marketRows[sport] ?? []) {
    // A row that includes full time is kept with all its periods.
    if (onlyMain && !row.periods.includes('FT')) continue
    for (const period of row.periods) {
      // The opening line comes from the state before the start: no score and the whole game left.
      // Rows without offsets have no line.
      const main = row.offsets ? mainLine(event, row.kind, probabilitiesOf(event, period, undefined, 0)) : undefined
      const all = row.offsets ?? [0]
      // Totals at or below zero are dropped, since they can't be bet on.
      const offsets = (onlyMain ? all.slice(0, 3) : all).filter(
        (offset) => row.kind !== 'OU' || (main ?? 0) + offset > 0,
      )
      // Read before the inner loop, because each added market lengthens the list. Offsets 0, -1
      // and 1 are shown at `place` + 1, `place` and `place` + 2.
      const place = event.markets.length + 1
      for (const offset of offsets) {
        const line = main === undefined ? undefined : main + offset
        const offers = inScreenOrder(offersOf(row.kind, names, shorts), event)
        const record: Parameters<typeof addMarket>[2] = {
          type: `${sport}:${period}:${row.kind}`,
          name: `${periodNames[period]}${row.name}`,
          subtype: subtypeOf(line),
          // The main line is made first, but shown between the lower and the higher ones.
          displayOrder: place + offsets.filter((other) => other < offset).length,
          columnCount: offers.length === 2 ? 2 : 3,
          buildABetEligible: true,
        }
        if (line !== undefined) record.line = line
        // `addMarket` reads this flag to decide whether the market is key, so other offsets don't
        // become key markets.
        if (offset === 0) record.isMostBalanced = true
        addMarket(event, builder, record, offers, { kind: row.kind, period, offset })
      }
    }
  }
}

function addProps(event: SportEvent, builder: Builder) {
  const { code: sport, awayFirst } = event.competition.rules
  for (const row of propRows[sport] ?? [])
    for (const [entry, side] of event.sides.entries())
      for (const player of side.players) {
        if (!row.roles.includes(player.role)) continue
        // A market's sides follow the display order.
        const teamSide = (entry === 0) === !awayFirst ? 'A' : 'B'
        // With `awayFirst` the home side, entry 0, becomes B and the away side A.
        const record: Parameters<typeof addMarket>[2] = {
          type: `${sport}:FT:${row.code}`,
          name: `${player.name} ${row.name}`,
          subtype: `${player.name}#M`,
          playerName: player.name,
          playerPropName: row.name,
          teamSide,
          columnCount: 2,
          buildABetEligible: true,
        }
        if (row.line) {
          const [from, to] = row.line
          // A range of 10 to 30 and a share of 0.8 give floor(26) + 0.5 = 26.5. The half rules out
          // a tie with a whole count.
          record.line = Math.floor(from + (to - from) * player.share) + 0.5
          const over = builder.random.between(0.42, 0.58)
          addMarket(
            event,
            builder,
            record,
            [
              { type: 'Over', name: 'Over' },
              { type: 'Under', name: 'Under' },
            ],
            { chances: [over, 1 - over] },
          )
        } else {
          // The player's share scales the row's chance, with a floor of 0.12 and up to 15% random
          // variation: 0.3 × 0.8 × 1 = 0.24. There is no "No" selection.
          const chance = (row.chance ?? 0.3) * Math.max(0.12, player.share) * builder.random.between(0.85, 1.15)
          addMarket(event, builder, record, [{ type: 'Yes', name: 'Yes' }], { chances: [chance] })
        }
      }
}

/**
 * The number is the chance of a player whose share is 1; smaller shares scale it down.
 */
const scorerMarkets = [
  ['FGSC', 'First Goal Scorer', 0.2],
  ['LGSC', 'Last Goal Scorer', 0.2],
  ['AGSC', 'Anytime Goal Scorer', 0.45],
] as const

/**
 * Puts the players of both sides in one market per kind. Each selection has the type Yes, so only
 * the name tells them apart.
 */
function addScorers(event: SportEvent, builder: Builder) {
  const players = event.sides.flatMap((side) => side.players)
  for (const [kind, name, most] of scorerMarkets)
    addMarket(
      event,
      builder,
      { type: `SOCCER:FT:${kind}`, name, subtype: 'M', columnCount: 2 },
      players.map((player) => ({ type: 'Yes', name: player.name })),
      { chances: players.map((player) => most * Math.max(0.1, player.share)) },
    )
}

/** Pre-built same-game parlays; each name lists its legs. */
function addParlays(event: SportEvent, builder: Builder) {
  const sport = event.competition.rules.code
  // Needs the total line, so `addLines` must have run before.
  const total = event.markets.find((market) => market.kind === 'OU' && market.offset === 0)
  // The first player with a share above 0.8, or else the first in the list.
  const stars = event.sides.map((side) => side.players.find((player) => player.share > 0.8) ?? side.players[0])
  const feat = sport === 'AMERICAN_FOOTBALL' ? 'to score a touchdown' : 'to score 20+ points'
  const offers = event.sides.flatMap((side, i) => {
    const star = stars[i]
    if (!star || !total) return []
    const winner = side.participant.names.shortName ?? side.participant.name
    return [{ type: 'Yes', name: `${winner} to win, Over ${total.record.line}, ${star.name} ${feat}` }]
  })
  // Added only if both sides yield a parlay; a missing total or star leaves the market out.
  if (offers.length === 2)
    addMarket(event, builder, { type: `${sport}:FT:ACCA:POPULAR`, name: 'Popular Parlays', subtype: 'M' }, offers, {
      chances: [builder.random.between(0.12, 0.2), builder.random.between(0.12, 0.2)],
    })
}

/** `lines`: only what event rows need and a few more. `full`: the whole event page. */
export function addMarkets(event: SportEvent, builder: Builder, depth: 'lines' | 'full') {
  // Lines come first: default display orders follow the order of creation, and parlays look up the
  // total made here.
  addLines(event, builder, depth === 'lines')
  if (depth === 'full') {
    const sport = event.competition.rules.code
    if (sport === 'SOCCER') addScorers(event, builder)
    addProps(event, builder)
    if (sport === 'AMERICAN_FOOTBALL' || sport === 'BASKETBALL') addParlays(event, builder)
  }
  // Without a game state this pass sets first prices but moves no line.
  reprice(event, undefined, 0)
}

/** One market from runners and their probabilities: races and outrights. */
export function addWinner(
  event: SportEvent,
  builder: Builder,
  name: string,
  runners: readonly { name: string; chance: number; details?: Partial<SelectionRecord> }[],
  record: Partial<MarketRecord> = {},
) {
  const market = addMarket(
    event,
    builder,
    { type: `${event.competition.rules.code}:FT:WIN`, name, subtype: 'M', isMostBalanced: true, ...record },
    runners.map((runner, i) => ({ type: String(i + 1), name: runner.name, col: 1 })),
    { kind: 'WIN', chances: runners.map((runner) => runner.chance) },
  )
  // Details are copied after creation, so they can add to or replace what `addMarket` set on the
  // selection. A runner without details changes nothing.
  for (const [i, runner] of runners.entries()) Object.assign(market.selections[i]?.record ?? {}, runner.details)
  reprice(event, undefined, 0)
}

/** Replaces the markets on the last play with those on the next. */
export function replacePlays(event: SportEvent, builder: Builder, gameState: GameState, number: number) {
  const sport = event.competition.rules.code
  const gone = event.markets.filter((market) => market.period === 'P')
  const added: Market[] = []
  event.markets = event.markets.filter((market) => market.period !== 'P')
  // During a phase without a period, such as a break, the old play markets go and no new ones
  // come.
  for (const row of gameState.phase.period === undefined ? [] : (playRows[sport] ?? [])) {
    // In a status such as "Top 3" the subtype becomes `I3:A:M` plus the play number, with A for
    // the top half and B for the bottom. Other statuses give just `M` and the number.
    const inning = gameState.phase.status.match(/^(Top|Bot) (\d+)$/)
    const record: Parameters<typeof addMarket>[2] = {
      type: `${sport}:${row.type}`,
      name: row.name,
      subtype: inning ? `I${inning[2]}:${inning[1] === 'Top' ? 'A' : 'B'}:M${number}` : `M${number}`,
      group: 'Play-by-Play',
      columnCount: 2,
    }
    if (row.groupKey) record.groupKey = row.groupKey
    const chance = row.chance * builder.random.between(0.85, 1.15)
    const offers = [
      { type: 'Yes', name: row.yes },
      { type: 'No', name: row.no },
    ]
    added.push(addMarket(event, builder, record, offers, { period: 'P', chances: [chance, 1 - chance] }))
  }
  // These markets carry their own chances, which `chancesOf` returns before it looks at the model.
  for (const market of added) setPrices(market, chancesOf(market, probabilitiesOf(event, 'FT', gameState, 0)))
  return { gone, added }
}

function setPrices(market: Market, chances: readonly number[]) {
  for (const [i, selection] of market.selections.entries()) {
    selection.anchor = stepFor(chances[i] ?? 0, market.selections.length)
    // Neighbouring selections drift in opposite directions: with anchor 50 and drift 2, the two
    // sides of a market stand at steps 52 and 48. The anchor itself stays free of drift.
    selection.record.price = priceAt(selection.anchor + (i % 2 ? -market.drift : market.drift))
  }
}

/** Updates every price and line to the game's state. Returns the markets whose line moved. */
export function reprice(event: SportEvent, gameState: GameState | undefined, seconds: number): Market[] {
  const moved: Market[] = []
  // Markets of the same period share one model, so it is built once per pass.
  const probabilitiesByPeriod = new Map<Period, Probabilities>()
  // A stored `undefined` means that the type was checked and stays put, which is why the test
  // below uses `has`.
  const shifts = new Map<string, number | undefined>()
  for (const market of event.markets) {
    // Fixed chances are priced once; a price of 0 marks a market still waiting for that. A decided
    // period keeps its last line and price.
    if ((market.chances && market.selections[0]?.record.price) || isDecided(market, seconds)) continue
    let probabilities = probabilitiesByPeriod.get(market.period)
    if (!probabilities)
      probabilitiesByPeriod.set(
        market.period,
        (probabilities = probabilitiesOf(event, market.period, gameState, seconds)),
      )
    if (gameState && market.record.line !== undefined && !market.chances) {
      const { type, line } = market.record
      // All lines of a type move together; the main one comes first. Small shifts only change the price.
      if (!shifts.has(type)) {
        const main = mainLine(event, market.kind, probabilities)
        const tolerated = event.competition.rules.spread.total < 20 ? 0.9 : 2.4
        // Line minus offset is the old main line. A soccer total of 3.5 with offset 1 stands for
        // 2.5, so a new main line of 3.5 differs by 1, which exceeds 0.9 and moves the whole type.
        shifts.set(type, Math.abs(main - (line ?? 0) + market.offset) > tolerated ? main : undefined)
      }
      const main = shifts.get(type)
      if (main !== undefined) {
        market.record.line = main + market.offset
        // A total of zero or less can't be bet on.
        market.record.displayed = market.kind !== 'OU' || market.record.line > 0
        market.record.subtype = subtypeOf(market.record.line)
        moved.push(market)
      }
    }
    // Must follow the move, because the chances are computed from the line in the record.
    setPrices(market, chancesOf(market, probabilities))
  }
  return moved
}

/** The event page's tabs, derived from its markets. */
export function marketGroupsOf(event: SportEvent): { name: string; types: string[] }[] {
  // Maps and sets keep insertion order, so tabs appear in the order of their first market, and
  // several lines of one type are listed once.
  const groups = new Map<string, Set<string>>()
  const add = (tab: string, type: string) => {
    const types = groups.get(tab) ?? new Set()
    groups.set(tab, types.add(type))
  }
  const tabs = new Map<string, string>()
  const sport = event.competition.rules.code
  for (const row of marketRows[sport] ?? [])
    for (const period of row.periods) tabs.set(`${sport}:${period}:${row.kind}`, row.tab)
  for (const { record } of event.markets) {
    const tab = tabs.get(record.type)
    // The table decides first; the other checks are fallbacks, and a type that matches none of
    // them gets no tab.
    if (tab) add(tab, record.type)
    else if (record.playerName) add('Player Props', record.type)
    else if (record.type.includes(':ACCA:')) add('Parlays', record.type)
    else if (/:[FLA]GSC$/.test(record.type)) add('Goal Scorers', record.type)
  }
  return [...groups].map(([name, types]) => ({ name, types: [...types] }))
}
