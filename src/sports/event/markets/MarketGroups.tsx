/*
 * Lays out the event page as one virtualized list: the header, a sticky row of tabs, the market
 * panels and the page footer. The presentation model decides which groups exist and whether they
 * are awaited or being refreshed, and the rows only draw that state. A tab press goes to the model
 * first and then corrects the scroll position. Panels share their open and closed states through
 * PanelContext, which outlives a row that the list unmounts.
 */
import type { LegendListRef } from '@legendapp/list/react-native'
import { observer } from 'mobx-react-lite'
import { useRef, type ReactElement } from 'react'
import { Animated, StyleSheet, View } from 'react-native'
import { Globals } from '@/base/Globals'
import type { EventNode } from '@/core'
import { MarketsSkeleton, TabsSkeleton } from '@/sports/event/EventSkeleton'
import { PageFooter } from '@/sports/event/PageFooter'
import { presenter } from '@/ui/binding/presenter'
import { TabBar } from '@/ui/controls/Tabs'
import { PartNotLoaded } from '@/ui/feedback/NotLoaded'
import { Refreshing } from '@/ui/feedback/Refreshing'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { PageList } from '@/ui/layout/PageList'
import type { MarketGroup } from './groupMarkets'
import { MarketGroupsPM } from './MarketGroupsPM'
import { MarketGroupView } from './MarketGroupView'
import { PanelContext } from './usePanel'

interface MarketGroupsProps {
  event: EventNode
  /** Scrolls away above the sticky tabs. */
  header: ReactElement
}

/**
 * The string rows serve as their own list keys and tell renderItem what to draw, so no group key
 * may equal one of them.
 */
const tabs = 'tabs'
const nothing = 'nothing'
/** A row and not the list's footer, which would be mounted at once, however far below it is. */
const footer = 'footer'
type Row = MarketGroup | typeof tabs | typeof nothing | typeof footer

/** All markets of an event. */
export const MarketGroups = presenter<MarketGroupsProps, MarketGroupsPM>(
  MarketGroupsPM,
  function MarketGroups({ pm, header }) {
    const list = useRef<LegendListRef>(null)
    // While the markets are awaited, the row for nothing draws a skeleton and the footer is left
    // out. Once they are there, an empty tab gets the same row as a message, followed by the
    // footer.
    const rows: Row[] = pm.isWaiting
      ? [tabs, nothing]
      : [tabs, ...(pm.groups.length ? pm.groups : ([nothing] as const)), footer]
    // A new tab starts at its top, but the tabs stay pinned if they were.
    const showTop = () => {
      // Index 0 is the tabs row. If it is pinned, scrolling to it leaves the header out of sight
      // and brings the first panel right below the tabs; if it is not, the list stays where it is.
      if (list.current?.getState().activeStickyIndex === 0)
        void list.current.scrollToIndex({ index: 0, animated: false })
    }

    return (
      <PanelContext value={pm.panels}>
        <PageList
          recycleItems={false}
          ref={list}
          data={rows}
          keyExtractor={(row) => (typeof row === 'string' ? row : row.groupKey)}
          renderItem={({ item }) => {
            if (item === tabs) return <MarketTabs pm={pm} onChange={showTop} />
            if (item === nothing) return <Nothing pm={pm} />
            if (item === footer) return <PageFooter />
            // The checks above have removed the three strings from the type, so only a market
            // group is left.
            return <Panel pm={pm} group={item} />
          }}
          stickyHeaderIndices={[0]}
          ListHeaderComponent={header}
          renderScrollComponent={(props) => <Animated.ScrollView {...props} />}
          estimatedItemSize={92}
          drawDistance={150}
          style={styles.fill}
        />
      </PanelContext>
    )
  },
)

/**
 * The list calls renderItem outside the render of MarketGroups, where MobX tracks nothing. This
 * row, Panel and Nothing are therefore observers themselves.
 */
const MarketTabs = observer(function MarketTabs({ pm, onChange }: { pm: MarketGroupsPM; onChange: () => void }) {
  // Only the tabs wait here. The panels below depend on isWaiting and may already show.
  if (pm.areTabsWaiting) return <TabsSkeleton />
  return (
    <View style={styles.tabs}>
      <TabBar
        tabs={pm.tabs.map((heading) => ({ heading, tabStyle: styles.tab }))}
        page={pm.tabs.indexOf(pm.selected)}
        onChangeTab={({ i }) => {
          // The index refers to the same pm.tabs that the bar was drawn from. The selection
          // changes before the scroll, so the list moves with the new tab already chosen.
          pm.onChangeTab(pm.tabs[i]!)
          onChange()
        }}
      />
      {pm.hasRefreshFailed && (
        <PartNotLoaded title={Globals.translate('page.not_refreshed')} onRetry={pm.retryRefresh} />
      )}
    </View>
  )
})

/**
 * Old markets stay on screen while they are refreshed; the wrapper is told of the refresh and of
 * its failure.
 */
const Panel = observer(function Panel({ pm, group }: { pm: MarketGroupsPM; group: MarketGroup }) {
  return (
    <Refreshing active={pm.isRefreshing} hasFailed={pm.hasRefreshFailed}>
      <MarketGroupView group={group} event={pm.event} />
    </Refreshing>
  )
})

const Nothing = observer(function Nothing({ pm }: { pm: MarketGroupsPM }) {
  if (pm.isWaiting) return <MarketsSkeleton />
  return (
    <StatusBlock
      icon="clock"
      title={Globals.translate('markets.noMarketsAvailable')}
      text={Globals.translate('event.no_markets_hint')}
    />
  )
})

const styles = StyleSheet.create({
  fill: { flex: 1 },
  tabs: { paddingBottom: 8, pointerEvents: 'box-none' },
  // As wide as its label, however few tabs there are.
  tab: { flexBasis: 'auto', minWidth: 60, paddingHorizontal: 14 },
})
