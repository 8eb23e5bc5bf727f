/*
 * Draws a panel with a pressable heading, and mounts its children only while it is open. The open
 * state is not kept here: usePanel reads it from the page's PanelStates under the `panel` key, so
 * two panels with the same key would open and close together, and a remounted panel finds its
 * earlier state. The SGP badge is a sibling of the heading button, laid over it, so that pressing
 * the badge shows its tooltip and does not toggle the panel.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import type { MarketNode } from '@/core'
import { Badge } from '@/ui/feedback/Badge'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { TooltipButton } from './TooltipButton'
import { usePanel } from './usePanel'

interface MarketViewWrapperProps {
  /** The panel's key, unique on its page. */
  panel: string
  marketName: string
  /** Used to show whether the panel's markets are eligible for a same-game parlay. */
  market?: MarketNode | undefined
  /**
   * Counts only while PanelStates has no entry for the key. After a press, or once the page has
   * opened the panel itself, the stored value wins.
   */
  isOpenByDefault?: boolean
  /** A nested panel. */
  isInner?: boolean
  /**
   * Makes the heading 40 high, enough for two name lines of 18. The style comes after the inner
   * heading's, so 40 also replaces the 38 of a nested panel.
   */
  useTwoLineMarketHeader?: boolean
  /**
   * Lifts the limit on name lines, as 0 means unlimited in React Native. The theme's acca styles
   * come last in both style lists and so override the ones before them.
   */
  isAcca?: boolean
  children: ReactNode
}

/** The collapsible panel around every market. */
export const MarketViewWrapper = observer(function MarketViewWrapper({
  panel,
  marketName,
  market,
  isOpenByDefault = !Globals.Features('eventPage.marketsClosedByDefault'),
  isInner = false,
  useTwoLineMarketHeader = false,
  isAcca = false,
  children,
}: MarketViewWrapperProps) {
  // The toggle writes the opposite of the value read in this render, so this read must stay inside
  // the observer for the heading to follow the change.
  const [isOpen, toggle] = usePanel(panel, isOpenByDefault)
  // Decides both the badge and the wider margin beside the name; with only one of them, the name
  // could run under the badge.
  const hasBadge = mayJoinParlay(market)
  return (
    <ThemedView style={isInner ? styles.inner : styles.card}>
      <ThemedButton
        accessibilityState={{ expanded: isOpen }}
        aria-expanded={isOpen}
        hitSlop={reach}
        style={[
          styles.heading,
          isInner && styles.innerHeading,
          useTwoLineMarketHeader && styles.twoLines,
          isAcca && Variables.MarketViewWrapper.accaMarketContainer,
        ]}
        onPress={toggle}
      >
        <ThemedText
          numberOfLines={isAcca ? 0 : useTwoLineMarketHeader ? 2 : 1}
          style={[
            styles.name,
            useTwoLineMarketHeader && styles.twoLineName,
            hasBadge && styles.besideBadge,
            isAcca && Variables.MarketViewWrapper.accaMarketName,
          ]}
        >
          {marketName}
        </ThemedText>
        <ThemedEntypoIcon name={isOpen ? 'chevron-down' : 'chevron-right'} size={16} style={styles.chevron} />
      </ThemedButton>
      {hasBadge && (
        <ThemedView style={[styles.badge, isInner && styles.lowBadge]}>
          <TooltipButton text={Globals.translate('betslip.sgp.badge.tooltip')} accessibilityLabel="SGP" hitSlop={reach}>
            <Badge value="SGP" />
          </TooltipButton>
        </ThemedView>
      )}
      {isOpen && children}
    </ThemedView>
  )
})

/** The server accepts same-game parlays only before the start. */
const mayJoinParlay = (market: MarketNode | undefined) =>
  Boolean(market?.buildABetEligible && !market.parent.isInplay && Globals.Features('betslip.new'))

/**
 * Extends the 32 high heading to a touch height of 44.
 */
const reach = { top: 6, bottom: 6 }

/**
 * The badge is placed by hand. Its right offset of 38 clears the chevron, which ends 28 from the
 * edge (12 padding and 16 icon). An inner heading is 6 higher than an outer one, so lowBadge sits
 * 3 lower to stay centred; change these heights and offsets together.
 */
const styles = createStyle({
  card: {
    marginHorizontal: 8,
    marginBottom: 8,
    overflow: 'hidden',
    borderRadius: 6,
    backgroundColor: '@detailedEventViewMarketContainerBackground',
  },
  inner: { borderTopWidth: 1, borderTopColor: '@dark4' },
  heading: {
    height: 32,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    borderTopWidth: '@detailedEventViewHeaderBorderTopWidth',
    borderBottomWidth: '@detailedEventViewHeaderBorderBottomWidth',
    borderColor: '@detailedEventViewHeaderBorderColor',
    backgroundColor: '@detailedEventViewMarketNameContainerBackground',
  },
  innerHeading: { height: 38, backgroundColor: '@detailedEventViewMarketContainerBackground' },
  twoLines: { height: 40 },
  besideBadge: { marginRight: 48 },
  name: {
    flex: 1,
    fontSize: '@detailedEventViewMarketContainerTextSize',
    lineHeight: 18,
    fontWeight: '700',
    color: '@detailedEventViewMarketContainerText',
  },
  twoLineName: { marginRight: 30 },
  chevron: { color: '@detailedEventViewMarketArrow' },
  badge: { position: 'absolute', top: 7.5, right: 38 },
  lowBadge: { top: 10.5 },
})
