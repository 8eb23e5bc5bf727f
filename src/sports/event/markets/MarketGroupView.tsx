import { observer } from 'mobx-react-lite'
import type { EventNode } from '@/core'
import { MarketDisplayGroup } from '@/core/wire/marketDisplayGroups'
import { MarketDisplayGroupView } from '@/sports/event/playerProps/MarketDisplayGroupView'
import { ScorerPropsGroup } from '@/sports/event/playerProps/ScorerPropsGroup'
import { DefaultMarketView } from './DefaultMarketView'
import { isPlayByPlay, type MarketGroup } from './groupMarkets'
import { MarketViewWrapper } from './MarketViewWrapper'

const { TDScorerPlayerProps, GoalScorerPlayerProps } = MarketDisplayGroup

/** One panel of the event page, in the layout that fits its markets. */
export const MarketGroupView = observer(function MarketGroupView({
  group,
  event,
}: {
  group: MarketGroup
  event: EventNode
}) {
  const { groupKey, markets } = group
  const [first] = markets
  if (!first) return null
  if (groupKey === TDScorerPlayerProps || groupKey === GoalScorerPlayerProps)
    return <ScorerPropsGroup group={group} event={event} isHockey={groupKey === GoalScorerPlayerProps} />
  if (first.isPlayerProp || isPlayByPlay(first)) return <MarketDisplayGroupView group={group} event={event} />
  return (
    <MarketViewWrapper panel={groupKey} marketName={first.name} market={first} isOpenByDefault isAcca={first.isAcca}>
      <DefaultMarketView panel={groupKey} markets={markets} />
    </MarketViewWrapper>
  )
})
