import { Globals } from '@/base/Globals'
import type { EventNode, MarketNode } from '@/core'
import { groupsBy } from '@/core/groupsBy'

/** The players of one team, or markets that belong to none. */
export interface Side {
  team: string
  teamName: string
  markets: readonly MarketNode[]
}

/** Teams in display order, then markets without a team. */
const place = (team: string | undefined) => (team === 'A' ? 0 : team === 'B' ? 1 : 2)

export function sidesOf(markets: readonly MarketNode[], { participantA, participantB }: EventNode): Side[] {
  const names = [participantA, participantB, Globals.translate('event.markets.others')]
  return groupsBy(markets, ({ teamSide }) => place(teamSide))
    .toSorted(([a], [b]) => a - b)
    .map(([side, members]) => ({ team: 'AB'.charAt(side), teamName: names[side] ?? '', markets: members }))
}
