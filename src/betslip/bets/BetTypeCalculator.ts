import { Globals } from '@/base/Globals'
import { multipleNames } from '@/core/bets/betTypes'

interface NamedBet {
  isTeaser?: boolean
  isSameGame?: boolean
  /** Of a teaser. */
  points?: number
  /** Tell whether a same-game parlay spans several events. */
  legs?: readonly { eventName: string }[]
}

const longestSystem = 14

function systemName(fold: number): string {
  const name = fold <= longestSystem ? multipleNames[fold] : undefined
  return name
    ? Globals.translate(`betslip.bet_name.${name.toLowerCase()}`, name).replace('Parlay', 'Parlays')
    : `ACCUMULATOR ${fold}`
}

/** Names of placed bets. Which bets a slip offers, and what they pay, is worked out in the core. */
export const BetTypeCalculator = {
  /** By the type under which it was placed and its number of legs. */
  getDisplayName(type: string, count: number, { isTeaser, isSameGame, points = 0, legs = [] }: NamedBet = {}): string {
    if (type.startsWith('SYSTEM_')) return systemName(Number(type.slice('SYSTEM_'.length)))
    if (isSameGame) return `${count} SGP${new Set(legs.map(({ eventName }) => eventName)).size > 1 ? '+' : ''}`
    if (isTeaser) return `${count} Team Teaser - ${points} ${Globals.translate('scoreboard.general.points', 'Points')}`
    if (type !== 'MULTIPLE') return type.replace('_', ' ').toUpperCase()
    const fold = multipleNames[count] ?? type
    return Globals.translate(`betslip.bet_name.${fold.toLowerCase()}`, fold)
  },

  /** Teasers are placed as parlays with a price of their own. */
  isTeaserBet: ({ type, teaserPrice }: { type: string; teaserPrice?: number | null | undefined }): boolean =>
    type === 'MULTIPLE' && teaserPrice !== undefined && teaserPrice !== null,
}
