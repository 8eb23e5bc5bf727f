import type { EventNode, MarketNode, SelectionNode } from '@/core'
import { displayTime } from '@/ui/format/displayTime'

// Texts of a race card.

export function raceTitle({ isVirtual, catName, eventTime }: EventNode): string {
  const time = displayTime(eventTime)
  return isVirtual ? `${catName} - ${time.format('DD/MM h:mm a')}` : `${time.format('HH:mm')} ${catName}`
}

/** A meeting's races run over several days. */
export const raceDay = ({ eventTime }: EventNode): string => displayTime(eventTime).format('ddd MM/DD')

/** "Horse_Race_Flat" is "Flat". */
export const courseDescription = ({ distance = '', raceType = '' }: EventNode): string =>
  `${distance} ${raceType.replace('Horse_Race_', '')}`.trim()

export const eachWayTerms = (market: MarketNode | undefined): string =>
  market?.isEachWayAvail ? `E/W (${market.deduction}, ${market.numPlaces} Places)` : ''

/** "2024=1-2-3" holds the year before the form. */
export function formOf({ racingForm = '' }: SelectionNode): string {
  return racingForm.includes('=') ? (racingForm.split('=')[1] ?? '') : racingForm
}

/** Shortest price first; by runner number while there are no prices. Runners with neither come last. */
export function runnersOf(market: MarketNode | undefined): SelectionNode[] {
  const runners = market?.selections ?? []
  const isPriced = runners.some(({ decimalOdds }) => decimalOdds)
  const keyOf = ({ decimalOdds, racingPosition }: SelectionNode) =>
    (isPriced ? decimalOdds : racingPosition) ?? Number.MAX_VALUE
  return runners.toSorted((a, b) => keyOf(a) - keyOf(b))
}
