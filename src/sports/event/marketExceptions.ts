import { Globals } from '@/base/Globals'
import type { MarketNode } from '@/core'

/** Sports whose away side is shown first. */
export const swapSelections = (sport: string): boolean => {
  const swapped = Globals.Features('events.swapSports')
  return Array.isArray(swapped) && swapped.includes(sport)
}

const fixedTitles = new Map([['BASKETBALL:FT:3HCP', 'Handicap 3 way']])

/** Lists show a fixed title for this market instead of its name and line. */
export const exceptionMarket = (type: string): boolean => fixedTitles.has(type)

export const marketExceptionTitle = (type: string): string => fixedTitles.get(type) ?? ''

/** "I2:B:M3" is the third market of the second inning's first half. Missing parts read as 0. */
function playOf({ subtype }: MarketNode): [inning: number, half: number, number: number] {
  const segments = subtype.split(':')
  const numberAfter = (letter: string) =>
    Number(segments.find((segment) => segment.includes(letter))?.match(`${letter}(\\d+)`)?.[1] ?? 0)
  const half = segments.find((segment) => segment === 'A' || segment === 'B')
  return [numberAfter('I'), half ? (half === 'B' ? 1 : 2) : 0, numberAfter('M')]
}

/** Sorts play-by-play markets chronologically. A part that either market lacks is ignored. */
export function sortPlayByPlayMarket(a: MarketNode, b: MarketNode): number {
  const other = playOf(b)
  const differences = playOf(a).map((value, key) => (value && other[key] ? value - other[key] : 0))
  return differences.find(Boolean) ?? 0
}
