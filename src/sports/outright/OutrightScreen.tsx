import { compareShallow, computed } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useContext, useEffect, useMemo, useState } from 'react'
import { StyleSheet } from 'react-native'
import { Globals } from '@/base/Globals'
import type { EventNode } from '@/core'
import { subscriptionRegistry } from '@/core/stream/subscriptionRegistry'
import { SUBSCRIPTION_TYPES } from '@/net/SUBSCRIPTION_TYPES'
import { EventDetailPM } from '@/sports/event/EventDetailPM'
import { MarketsSkeleton } from '@/sports/event/EventSkeleton'
import { EventGone, EventMissing } from '@/sports/event/EventStates'
import { SnapshotWait } from '@/sports/event/markets/SnapshotWait'
import { PageContext } from '@/ui/binding/PageContext'
import { presenter } from '@/ui/binding/presenter'
import { PartNotLoaded } from '@/ui/feedback/NotLoaded'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { ThemedScrollView } from '@/ui/theme/themed'
import { OutrightMarketPanel } from './OutrightMarketPanel'
import { shownMarkets } from './outrightOrder'

/** The page of an outright, such as the league winner. */
export const OutrightScreen = presenter(EventDetailPM, function OutrightScreen({ pm }) {
  const { event } = pm
  if (!event) return <EventMissing pm={pm} loading={<MarketsSkeleton />} />
  return (
    <ThemedScrollView contentContainerStyle={content} style={page}>
      {event.isDisplayed ? <OutrightMarkets outright={event} /> : <EventGone />}
    </ThemedScrollView>
  )
})

/** An outright's markets as panels; also embedded in other pages. */
export const OutrightMarkets = observer(function OutrightMarkets({ outright }: { outright: EventNode }) {
  const isOnScreen = useContext(PageContext)
  useEffect(() => {
    if (isOnScreen) outright.subscribe(SUBSCRIPTION_TYPES.full)
  }, [outright, isOnScreen])
  // Prices move constantly; the list changes only when a market is added or removed.
  const markets = useMemo(
    () => computed(() => shownMarkets(outright.markets), { equals: compareShallow }),
    [outright],
  ).get()
  if (!markets.length) return <NoMarkets key={outright.id} outright={outright} />
  return markets.map((market) => (
    <OutrightMarketPanel key={market.id} market={market} expanded={markets.length === 1} />
  ))
})

/** Lists hold outrights without markets: those come with the stream's snapshot. */
const NoMarkets = observer(function NoMarkets({ outright }: { outright: EventNode }) {
  const [wait, setWait] = useState(() => new SnapshotWait())
  useEffect(() => wait.start(), [wait])
  if (outright.marketGroups) return <StatusBlock icon="clock" title={Globals.translate('markets.noMarketsAvailable')} />
  const retry = () => {
    subscriptionRegistry.resubscribe()
    setWait(new SnapshotWait())
  }
  return wait.isOver ? <PartNotLoaded onRetry={retry} /> : <MarketsSkeleton />
})

const { page, content } = StyleSheet.create({ page: { flex: 1 }, content: { paddingTop: 8 } })
