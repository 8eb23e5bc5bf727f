import { Globals } from '@/base/Globals'
import { multipleNames } from '@/core/bets/betTypes'

interface NamedBet {
  isTeaser?: boolean
  isSameGame?: boolean
  /** A teaser's points. */
  points?: number
  /** Used to tell whether a same-game parlay spans several events. */
  legs?: readonly { eventName: string }[]
}

const longestSystem = 14

function systemName(fold: number): string {
  const name = fold <= longestSystem ? multipleNames[fold] : undefined
  return name
    ? Globals.translate(`betslip.bet_name.${name.toLowerCase()}`, name).replace('Parlay', 'Parlays')
    : `ACCUMULATOR ${fold}`
}

/** Display names of placed bets. The core decides which bets a slip offers and what they pay. */
export const BetTypeCalculator = {
  /** By placement type and number of legs. */
  getDisplayName(type: string, count: number, { isTeaser, isSameGame, points = 0, legs = [] }: NamedBet = {}): string {
    if (type.startsWith('SYSTEM_')) return systemName(Number(type.slice('SYSTEM_'.length)))
    if (isSameGame) return `${count} SGP${new Set(legs.map(({ eventName }) => eventName)).size > 1 ? '+' : ''}`
    if (isTeaser) return `${count} Team Teaser - ${points} ${Globals.translate('scoreboard.general.points', 'Points')}`
    if (type !== 'MULTIPLE') return type.replace('_', ' ').toUpperCase()
    const fold = multipleNames[count] ?? type
    return Globals.translate(`betslip.bet_name.${fold.toLowerCase()}`, fold)
  },

  /** Teasers are placed as parlays with their own price. */
  isTeaserBet: ({ type, teaserPrice }: { type: string; teaserPrice?: number | null | undefined }): boolean =>
    type === 'MULTIPLE' && teaserPrice !== undefined && teaserPrice !== null,
}
