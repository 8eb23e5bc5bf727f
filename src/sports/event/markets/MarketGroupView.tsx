/*
 * Chooses the layout of one panel from its group key, its first market and the brand's features.
 * The checks run from special to general and the first match wins; what none of them claims gets
 * the default stack of lines in a collapsible wrapper. As an observer it chooses again when an
 * observable value it has read changes.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { EventNode } from '@/core'
import { MarketDisplayGroup } from '@/core/wire/marketDisplayGroups'
import {
  CorrectScoreMarket,
  GoalScorersMarket,
  OverUnderMarket,
  PreBuiltAccaMarket,
} from '@/sports/event/customMarkets/customLayouts'
import { MarketDisplayGroupView } from '@/sports/event/playerProps/MarketDisplayGroupView'
import { ScorerPropsGroup } from '@/sports/event/playerProps/ScorerPropsGroup'
import { DefaultMarketView } from './DefaultMarketView'
import { goalScorersKey, type MarketGroup } from './groupMarkets'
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
  // The first market speaks for the whole group, since a group holds markets of one layout. An
  // empty group draws nothing.
  const [first] = markets
  if (!first) return null
  const custom = { panel: groupKey, first, markets, event }
  if (first.isOu && Globals.Features('events.markets.customOverUnderMarket')) return <OverUnderMarket {...custom} />
  if (groupKey === goalScorersKey) return <GoalScorersMarket {...custom} />
  if (first.isCorrectScore && Globals.Features('events.markets.customCorrectScoreMarket'))
    return <CorrectScoreMarket {...custom} />
  // This stands before the general check for player props, which would otherwise take any scorer
  // group whose first market is one.
  if (groupKey === TDScorerPlayerProps || groupKey === GoalScorerPlayerProps)
    return <ScorerPropsGroup group={group} event={event} isHockey={groupKey === GoalScorerPlayerProps} />
  if (first.isPlayerProp || first.isPlayByPlay) return <MarketDisplayGroupView group={group} event={event} />
  // With the feature off, such a group falls through to the default view.
  if (groupKey.includes(':ACCA:') && Globals.Features('markets.preBuiltAccaCustomDisplay'))
    return <PreBuiltAccaMarket {...custom} />
  return (
    <MarketViewWrapper panel={groupKey} marketName={first.name} market={first} isOpenByDefault isAcca={first.isAcca}>
      <DefaultMarketView panel={groupKey} markets={markets} />
    </MarketViewWrapper>
  )
})
