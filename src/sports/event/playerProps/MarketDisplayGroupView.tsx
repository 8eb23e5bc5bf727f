/*
 * Renders one display group as panels within a panel. The first market decides the branch:
 * play-by-play groups get an inner panel per market, others an inner panel per market type, whose
 * markets are then split into sides by sidesOf. The state of all these panels lives in one store
 * per page, so each inner key starts with the key of the panel around it.
 */
import { observer } from 'mobx-react-lite'
import { useMemo } from 'react'
import type { EventNode, MarketNode } from '@/core'
import { groupsBy } from '@/core/groupsBy'
import { sortPlayByPlayMarket } from '@/sports/event/marketExceptions'
import { DefaultMarketView } from '@/sports/event/markets/DefaultMarketView'
import type { MarketGroup } from '@/sports/event/markets/groupMarkets'
import { MarketViewWrapper } from '@/sports/event/markets/MarketViewWrapper'
import { marketGroupTitle } from './marketGroupTitles'
import { sidesOf } from './sidesOf'
import { TeamMarketRows } from './TeamMarketRows'

interface MarketDisplayGroupViewProps {
  group: MarketGroup
  event: EventNode
}

/** Markets grouped by subject: an outer panel for the subject, with an inner one per market. The first is open. */
export const MarketDisplayGroupView = observer(function MarketDisplayGroupView({
  group,
  event,
}: MarketDisplayGroupViewProps) {
  const { groupKey, markets } = group
  // An eligible market is preferred over the first one, so the outer badge shows even if only a
  // later market can join a parlay.
  return (
    <MarketViewWrapper
      panel={groupKey}
      marketName={marketGroupTitle(groupKey)}
      market={markets.find((market) => market.buildABetEligible) ?? markets[0]}
      isOpenByDefault={false}
    >
      {markets[0]?.isPlayByPlay ? <Plays group={group} /> : <MarketTypes group={group} event={event} />}
    </MarketViewWrapper>
  )
})

/** The next play replaces the last one in a panel that stays open. */
const Plays = observer(function Plays({ group: { groupKey, markets } }: { group: MarketGroup }) {
  // Sorts a copy, as the group's list is shared. keepGroups hands back the same array while the
  // markets are unchanged, so the sort is then skipped.
  const sorted = useMemo(() => markets.toSorted(sortPlayByPlayMarket), [markets])
  return sorted.map((market, place) => {
    const isSame = ({ type, name }: MarketNode) => type === market.type && name === market.name
    // The key leaves out the market's id, because the next play brings a new market that must find
    // the panel as the customer left it. Markets alike in type and name are told apart by a count
    // of those before them: the first ends in 0, the second in 1.
    const panel = `${groupKey} ${market.type} ${market.name} ${sorted.slice(0, place).filter(isSame).length}`
    return (
      <MarketViewWrapper
        key={market.id}
        panel={panel}
        marketName={market.name}
        market={market}
        isOpenByDefault={place === 0}
        useTwoLineMarketHeader
        isInner
      >
        <DefaultMarketView panel={panel} markets={[market]} />
      </MarketViewWrapper>
    )
  })
})

const MarketTypes = observer(function MarketTypes({ group, event }: MarketDisplayGroupViewProps) {
  // Grouping by type gives one inner panel per type; its title falls back to the raw type if the
  // first market has no playerPropName.
  const types = useMemo(() => groupsBy(group.markets, ({ type }) => type), [group.markets])
  return types.map(([type, markets], place) => (
    <MarketTypeBlock
      key={type}
      panel={`${group.groupKey} ${type}`}
      marketName={markets[0]?.playerPropName ?? type}
      markets={markets}
      event={event}
      isFirst={place === 0}
    />
  ))
})

interface MarketTypeBlockProps {
  panel: string
  marketName: string
  markets: readonly MarketNode[]
  event: EventNode
  /**
   * Sets only the default, so a panel that was pressed keeps its state even if another type
   * becomes first.
   */
  isFirst: boolean
}

const MarketTypeBlock = observer(function MarketTypeBlock(props: MarketTypeBlockProps) {
  const { panel, marketName, markets, event, isFirst } = props
  // Keys grow by level: group G, type T and side S give "G", "G T" and "G T S", so the rows of a
  // side never share an entry with the panel around them.
  return (
    <MarketViewWrapper panel={panel} marketName={marketName} market={markets[0]} isOpenByDefault={isFirst} isInner>
      {sidesOf(markets, event).map((side) => (
        <TeamMarketRows key={side.team} panel={`${panel} ${side.team}`} {...side} />
      ))}
    </MarketViewWrapper>
  )
})
