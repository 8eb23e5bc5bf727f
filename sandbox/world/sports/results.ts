import { Random } from '@sandbox/world/Random'
import { priceScale } from '@/core/wire/wire'
import { scoreOf } from './markets'
import type { Market, Selection } from './model'

/** "PLACE": not the winner, but among the places that an each-way bet pays for. */
export type LegResult = 'WIN' | 'PLACE' | 'LOSE' | 'VOID'

/** The line at placement (the market's keeps moving) and the points that a teaser adds to it. */
export interface Terms {
  line?: number
  points?: number
}

type Score = readonly [home: number, away: number]
type Settler = (type: string, score: Score, line: number, points: number) => LegResult

const won = (isWon: boolean): LegResult => (isWon ? 'WIN' : 'LOSE')

/** A result exactly on the line is a push: the stake is returned. */
const above = (edge: number): LegResult => (edge === 0 ? 'VOID' : won(edge > 0))

const winner = ([home, away]: Score) => (home > away ? 'A' : home < away ? 'B' : 'X')

/** Kinds of market that the score decides. */
const settlers: Record<string, Settler | undefined> = {
  ML: (type, [home, away]) => above(type === 'A' ? home - away : away - home),
  AXB: (type, score) => won(type === winner(score)),
  DC: (type, score) => won(type.includes(winner(score))),
  AHCP: (type, [home, away], line, points) => above((type === 'AH' ? 1 : -1) * (home - away + line) + points),
  '3HCP': (type, [home, away], line) => won(type.replace('H', '') === winner([home + line, away])),
  OU: (type, [home, away], line, points) => above((type === 'Over' ? 1 : -1) * (home + away - line) + points),
  BTS: (type, [home, away]) => won((type === 'Yes') === (home > 0 && away > 0)),
  CS: (type, [home, away]) => won(type === `${home}-${away}`),
}

const kindOf = ({ record }: Market) => record.type.split(':').slice(2).join(':')

/** First and last scorer markets: only one player can win. */
const oneOfAll = /^(FGSC|LGSC|PROP1STTD|PROPLSTTD|PROP1STSCO|PROPFG|PROPLG|PROP1STHR)$/

/** A first or last scorer is also an anytime scorer. */
const anytime: Record<string, readonly string[] | undefined> = {
  AGSC: ['FGSC', 'LGSC'],
  PROPATD: ['PROP1STTD', 'PROPLSTTD'],
  PROPG: ['PROPFG', 'PROPLG'],
  PROPHR: ['PROP1STHR'],
}

function chanceOf({ market, record }: Selection): number {
  const position = market.selections.findIndex((selection) => selection.record === record)
  return market.chances?.[position] ?? (record.price > 0 ? priceScale / record.price : 0)
}

/** Mutually exclusive selections. */
function rivalsOf(selection: Selection): readonly Selection[] {
  const { market } = selection
  const kind = kindOf(market)
  if (!oneOfAll.test(kind)) return kind === 'AGSC' || kind.startsWith('ACCA') ? [selection] : market.selections
  return market.event.markets.filter((other) => kindOf(other) === kind).flatMap(({ selections }) => selections)
}

/** A deterministic draw, weighted by the probabilities behind the prices. */
function winsDraw(selection: Selection): boolean {
  const rivals = rivalsOf(selection)
  const chances = rivals.map(chanceOf)
  const all = chances.reduce((sum, chance) => sum + chance, 0)
  // Probabilities are normalised when one of the selections must win.
  const whole = rivals.length > 1 && !oneOfAll.test(kindOf(selection.market)) ? all : Math.max(1, all)
  let left = new Random(rivals[0]?.record.id ?? 0).next() * whole
  return rivals[rivals.findIndex((_, i) => (left -= chances[i] ?? 0) < 0)] === selection
}

/** Finishing position, 0-based. */
function placeOf(selection: Selection): number {
  const { selections, record } = selection.market
  const random = new Random(record.id)
  const times = new Map(selections.map((each) => [each, -Math.log(1 - random.next()) / chanceOf(each)]))
  const own = times.get(selection) ?? 0
  return [...times.values()].filter((time) => time < own).length
}

const nameOf = ({ record, market }: Selection) => market.record.playerName ?? record.name

function isWon(selection: Selection): boolean {
  const { market } = selection
  const decisive = anytime[kindOf(market)] ?? []
  return (
    winsDraw(selection) ||
    market.event.markets
      .filter((other) => decisive.includes(kindOf(other)))
      .some(({ selections }) => selections.some((other) => nameOf(other) === nameOf(selection) && winsDraw(other)))
  )
}

/** "Hawks to win, Over 44.5, ...": the score must match every leg in the name. */
function isParlayWon(selection: Selection, [home, away]: Score): boolean {
  const margin = selection.market.selections[0] === selection ? home - away : away - home
  const total = Number(/Over ([\d.]+)/.exec(selection.record.name ?? '')?.[1] ?? 0)
  return margin > 0 && home + away > total && new Random(selection.record.id).chance(0.6)
}

/** A selection's result; call only once its market is decided. */
export function resultOf(selection: Selection, { line = 0, points = 0 }: Terms, now: number): LegResult {
  const { market, record } = selection
  const score = scoreOf(market.event, market.period, now)
  const settler = settlers[market.kind]
  if (settler && score) return settler(record.type ?? '', score, line, points)
  if (market.kind === 'WIN') {
    const place = placeOf(selection)
    return place === 0 ? 'WIN' : place < (market.record.numPlaces ?? 1) ? 'PLACE' : 'LOSE'
  }
  const kind = kindOf(market)
  if (kind.startsWith('ACCA')) return won(score !== undefined && isParlayWon(selection, score))
  const isOnScorer = oneOfAll.test(kind) || anytime[kind] !== undefined
  if (isOnScorer && score && score[0] + score[1] === 0) return 'LOSE'
  return won(isWon(selection))
}
