import type { Bet, BetLists, SelectionNode } from '@/core'
import { betslipPackageColors } from './betslipPackageColors'

export type SectionType = 'singles' | 'parlay' | 'sgp_plus' | 'sgp' | 'teasers' | 'systems'

export interface Leg {
  selection: SelectionNode
  /** Its event's colour, when a bet has several events. */
  color?: string
  /** Legs combined into one bet have dots, joined by a line in these colours. */
  hasDot: boolean
  lineAbove: string | undefined
  lineBelow: string | undefined
}

/** The slip as a flat list of rows, so that a bet with many legs can be virtualised. */
export type SlipRow = { key: string } & (
  | { kind: 'section'; type: SectionType; first: Bet; bets: readonly Bet[] }
  | { kind: 'single' | 'teaser' | 'bet'; bet: Bet }
  | { kind: 'leg'; leg: Leg }
  | { kind: 'teaserLeg'; bet: Bet; selection: SelectionNode }
  | { kind: 'stakeAll' }
)

const { b1, b2, b3, b4, b5 } = betslipPackageColors.brands
const eventColors = [b1, b2, b3, b4, b5]

const eventIdOf = ({ event }: SelectionNode) => Number(event?.id)

/** Legs are grouped by event, each event in its colour. */
function legsOf(bet: Bet): Leg[] {
  const isPlus = bet.betType === 'SGP_PLUS'
  const selections = isPlus
    ? bet.selections.toSorted((one, other) => eventIdOf(one) - eventIdOf(other))
    : bet.selections
  const events = [...new Set(selections.map(eventIdOf))]
  const colors = selections.map((leg) =>
    isPlus ? eventColors[events.indexOf(eventIdOf(leg)) % eventColors.length] : b1,
  )
  return selections.map((selection, place) => ({
    selection,
    ...(isPlus && { color: colors[place] }),
    hasDot: isPlus || bet.betType === 'SGP',
    lineAbove: colors[place - 1],
    lineBelow: selections[place + 1] && colors[place],
  }))
}

const keyOf = ({ betType, type, selections }: Bet) => `${betType} ${type} ${selections[0]?.id}`

function betRows(bet: Bet, place: number): SlipRow[] {
  const key = keyOf(bet)
  if (bet.betType === 'SINGLE') return [{ kind: 'single', key, bet }]
  const row: SlipRow = { kind: 'bet', key, bet }
  if (bet.betType === 'TEASER')
    return [
      { kind: 'teaser', key: `${key} points`, bet },
      ...bet.selections.map((selection): SlipRow => ({
        kind: 'teaserLeg',
        key: `${key} ${selection.id}`,
        bet,
        selection,
      })),
      row,
    ]
  // System bets share their legs, so only the first shows them.
  if (bet.betType === 'SYSTEM' && place > 0) return [row]
  return [...legsOf(bet).map((leg): SlipRow => ({ kind: 'leg', key: `${key} ${leg.selection.id}`, leg })), row]
}

/** The slip from top to bottom. A collapsed section is just its header. */
export function slipRows(lists: BetLists): SlipRow[] {
  const sections: [SectionType, readonly Bet[]][] = [
    ['singles', lists.singles],
    ['parlay', lists.parlay ? [lists.parlay] : []],
    ['sgp_plus', lists.sameGameParlayPlus ? [lists.sameGameParlayPlus] : []],
    ['sgp', lists.sameGameParlays],
    ['teasers', lists.teasers],
    ['systems', lists.systemBets],
  ]
  return sections.flatMap(([type, bets]): SlipRow[] => {
    const [first] = bets
    if (!first) return []
    const header: SlipRow = { kind: 'section', key: type, type, first, bets }
    if (!first.open) return [header]
    const stakeAll: SlipRow[] = type === 'singles' && bets.length > 1 ? [{ kind: 'stakeAll', key: 'stakeAll' }] : []
    return [header, ...bets.flatMap(betRows), ...stakeAll]
  })
}
