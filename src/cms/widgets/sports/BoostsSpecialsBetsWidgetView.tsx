/*
 * Shows a title, a row of tabs and a row of bet cards that scroll sideways. The widget holds the
 * state: a press on a tab calls its `onTabChange`, and the view redraws from `selectedTab` and
 * `paths`. Each market of each path becomes a card, which reads its texts and visibility through a
 * `BoostsSpecialsBetPM`. The card row is keyed by the selected tab, so a switch mounts a new one
 * that starts at its left edge.
 */
import { observer } from 'mobx-react-lite'
import { useMemo } from 'react'
import { ScrollView } from 'react-native'
import { oneRow } from '@/cms/widgets/widgetRenderer'
import type { BoostedBets, BoostsWidget, MarketNode } from '@/core'
import { PreBuiltAccaSelection } from '@/sports/acca/PreBuiltAccaSelection'
import { SelectionView } from '@/sports/price/SelectionView'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { BoostsSpecialsBetPM } from './BoostsSpecialsBetPM'

/** A horizontal list of cards with boosted prices, specials and pre-built parlays. */
const BoostsSpecialsBetsWidgetView = observer(function BoostsSpecialsBetsWidgetView({
  widget,
}: {
  widget: BoostsWidget
}) {
  // `onTabChange` is called without the widget in front of it, so it must work without its `this`.
  const { title, tabs, selectedTab, onTabChange, paths } = widget
  return (
    <ThemedView style={styles.widget}>
      <ThemedText accessibilityRole="header" style={[styles.title, Variables.BoostsSpecialsBets.title]}>
        {title}
      </ThemedText>
      <ScrollView horizontal showsHorizontalScrollIndicator={false}>
        <ThemedView accessibilityRole="tablist" style={styles.tabs}>
          {tabs.map(({ label }, position) => {
            // Tabs are known by position alone, in the key, in this test and in the call on press.
            // Their order must therefore agree with `selectedTab`.
            const isSelected = position === selectedTab
            return (
              <ThemedButton
                key={position}
                accessibilityRole="tab"
                aria-selected={isSelected}
                hitSlop={reach}
                style={[styles.tab, isSelected && styles.selectedTab]}
                onPress={() => onTabChange(position)}
              >
                <ThemedText style={[styles.tabText, isSelected && styles.selectedTabText]}>{label}</ThemedText>
              </ThemedButton>
            )
          })}
        </ThemedView>
      </ScrollView>
      <ScrollView key={selectedTab} horizontal showsHorizontalScrollIndicator={false}>
        <ThemedView style={styles.cards}>
          {paths.map(({ key, markets, path }) =>
            markets.map((market) => <BoostsSpecialsBetView key={`${key} ${market.id}`} market={market} path={path} />),
          )}
        </ThemedView>
      </ScrollView>
    </ThemedView>
  )
})

/**
 * The view has no such check itself. If all its cards hide, the title and tabs still show.
 */
export const boostsRows = oneRow(BoostsSpecialsBetsWidgetView, ({ widget }) => widget.isVisible)

interface BetProps {
  market: MarketNode
  /**
   * May name the selection to show; without one the card takes the market's first.
   */
  path: BoostedBets['path']
}

/**
 * One card: the event's name as a link, then the bet. An acca market hands its selection to
 * `PreBuiltAccaSelection`; any other shows a text of up to two lines above a price without a name,
 * since the text already says what the bet is.
 */
const BoostsSpecialsBetView = observer(function BoostsSpecialsBetView({ market, path }: BetProps) {
  // Made anew only when the market or path is another object. Its getters read the live market, so
  // a changed name or visibility reaches the card through the observer without a new instance.
  const pm = useMemo(() => new BoostsSpecialsBetPM(market, path), [market, path])
  const { selection } = pm
  // A selection that the path names but the market lacks is not replaced: with "b" named and only
  // "a" and "c" there, the card disappears instead of offering a different bet.
  if (!selection || !pm.isDisplayed) return null
  return (
    <ThemedView style={[styles.card, Variables.BoostsSpecialsBets.Bet.container]}>
      <ThemedButton hitSlop={12} style={styles.event} onPress={pm.onEventClick}>
        <ThemedText numberOfLines={1} style={styles.eventName}>
          {pm.title}
        </ThemedText>
        <ThemedEntypoIcon name="chevron-right" size={16} style={styles.chevron} />
      </ThemedButton>
      {market.isAcca ? (
        <PreBuiltAccaSelection
          selection={selection}
          containerStyle={styles.parlay}
          legStyle={styles.leg}
          lineCircleStyle={styles.circle}
        />
      ) : (
        <>
          <ThemedText numberOfLines={2} style={styles.bet}>
            {pm.subTitle}
          </ThemedText>
          <SelectionView selectionId={selection.id} version="v2" showName={false} index={0} selectionLength={1} />
        </>
      )}
    </ThemedView>
  )
})

/**
 * Extends the press area of a tab, 32 high, to 44.
 */
const reach = { top: 6, bottom: 6 }

/**
 * The row stretches its cards to the tallest one, and none is lower than 168. `bet` and `parlay`
 * grow into the spare height, which keeps the prices of ordinary bets lined up at the bottom.
 */
const styles = createStyle({
  widget: { paddingVertical: 8 },
  title: { marginHorizontal: 12, marginBottom: 8, color: '@white' },
  tabs: { paddingHorizontal: 8, marginBottom: 10, flexDirection: 'row', gap: 8 },
  tab: {
    height: 32,
    paddingHorizontal: 14,
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '@dark4',
    borderRadius: 6,
  },
  selectedTab: {
    borderColor: '@boostsSpecialsBetsSelectedTabBorderColor',
    backgroundColor: '@boostsSpecialsBetsSelectedTabBackgroundColor',
  },
  tabText: { fontSize: 14, lineHeight: 18, fontWeight: '600', color: '@light2' },
  selectedTabText: { color: '@boostsSpecialsBetsSelectedTabTextColor' },
  cards: { paddingLeft: 8, flexDirection: 'row', alignItems: 'stretch' },
  // All tabs have the same height, so that switching causes no layout shift.
  card: { minHeight: 168, borderColor: '@dark4', backgroundColor: '@dark1' },
  event: { marginBottom: 6, flexDirection: 'row', alignItems: 'center' },
  eventName: { flex: 1, fontSize: 14, lineHeight: 18, fontWeight: '700', color: '@bc1' },
  chevron: { color: '@light2' },
  bet: { flexGrow: 1, marginBottom: 10, fontSize: 14, lineHeight: 18, color: '@white' },
  parlay: { flexGrow: 1, justifyContent: 'space-between', gap: 10 },
  leg: { fontSize: 12, lineHeight: 16, color: '@white' },
  circle: { backgroundColor: '@dark1' },
})
