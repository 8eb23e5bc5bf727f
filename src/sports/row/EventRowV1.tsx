/*
 * Shows an event as a pressable row: an optional header, the sides beside their prices, and a
 * footer that leads to the remaining markets. EventRowPM picks the markets and the date text, and
 * the parts below read it and the live event as observers. An event with isVerticalDisplayed gets
 * a line per side with a price from each column, while another has both sides on one line with the
 * first market only. Names and prices receive the same feed position, so they stay together when
 * swapNames reverses the lines.
 */
import { observer } from 'mobx-react-lite'
import { useMemo, type ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import type { EventNode, KeyMarket } from '@/core'
import { SelectionView } from '@/sports/price/SelectionView'
import { displayTime } from '@/ui/format/displayTime'
import { LiveLozenge } from '@/ui/header/headerKit'
import { LiveClock } from '@/ui/match/LiveClock'
import { matchStatus } from '@/ui/match/matchStatus'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { EventParticipants } from './EventParticipants'
import { EventRowPM } from './EventRowPM'
import { isWithdrawn } from './isWithdrawn'
import { KeyMarketPriceRow } from './KeyMarketPriceRow'
import { pressOnce } from './pressOnce'
import { selectionBeside } from './priceLines'
import { useLiveEvent } from './useLiveEvent'

export interface EventRowProps {
  event: EventNode
  /** The columns of the list. */
  keyMarkets?: readonly KeyMarket[] | undefined
  detailedDate?: boolean | undefined
  /** Rendered between the row's header and its prices. */
  subtitleMarket?: ReactNode
  /** Competition and titles of the price columns above the row. */
  showHeader?: boolean
  /** Of a row that is narrower than the page. */
  width?: number | undefined
}

/** The row for brands without the price grid. */
export const EventRowV1 = observer(function EventRowV1({
  event,
  keyMarkets,
  detailedDate,
  subtitleMarket,
}: EventRowProps) {
  // The model lives as long as these three props stay the same. Changes inside the event need no
  // new model, since its getters read the live node. A keyMarkets array built anew on each render
  // would replace the model and, with it, the press wrapper below.
  const pm = useMemo(() => new EventRowPM({ event, keyMarkets, detailedDate }), [event, keyMarkets, detailedDate])
  useLiveEvent(event)
  const onPress = useMemo(() => pressOnce(pm.onMarketsClick), [pm])

  // Must stay below the hooks, because an event can be withdrawn while its row is mounted and
  // React needs the same hooks on every render.
  if (isWithdrawn(event)) return null
  // The outer button isn't accessible itself: otherwise it would merge its content into one
  // element, and a screen reader couldn't reach the links, prices and footer button inside.
  return (
    <ThemedButton accessible={false} style={styles.row} onPress={onPress}>
      {Boolean(Globals.Features('american')) && <Header pm={pm} event={event} />}
      {subtitleMarket}
      {event.isVerticalDisplayed ? (
        (event.swapNames ? [1, 0] : [0, 1]).map((position) => (
          <ThemedView key={position} style={styles.line}>
            <ThemedView style={styles.participants}>
              <EventParticipants event={event} displaySinglePos={String(position)} />
            </ThemedView>
            <PriceCells markets={pm.markets} position={position} />
          </ThemedView>
        ))
      ) : (
        <ThemedView style={styles.line}>
          <ThemedView style={styles.participants}>
            <EventParticipants event={event} horizontal />
          </ThemedView>
          <ThemedView style={styles.prices}>
            <KeyMarketPriceRow market={pm.market} event={event} version="v2" />
          </ThemedView>
        </ThemedView>
      )}
      <Footer pm={pm} event={event} />
    </ThemedButton>
  )
})

interface PartProps {
  pm: EventRowPM
  event: EventNode
}

/**
 * Rendered only for brands with the "american" feature. Under the event name, a game in play shows
 * its state and competition, and any other event shows the model's date.
 */
const Header = observer(function Header({ pm, event }: PartProps) {
  // Time shows the clock for every event in play, so a game without a clock must be excluded here.
  // The model's noClock also covers American football when the in-play time feature is off.
  const hasTime =
    event.isVerticalDisplayed &&
    Globals.Features('events.eventRowDateDisplay.headerRight.displayed') &&
    !(event.isInplay && pm.noClock)
  return (
    <ThemedView style={styles.header}>
      {Globals.Features('events.eventRowDateDisplay.header.displayed') && (
        <ThemedText style={styles.detail}>
          {displayTime(event.eventTime).format(
            Globals.Features('events.eventRowDateDisplay.header.format') ?? 'h:mm A',
          )}
        </ThemedText>
      )}
      <ThemedView style={styles.name}>
        <ThemedText numberOfLines={2} style={styles.title}>
          {event.name}
        </ThemedText>
        {Globals.Features('events.eventRowDateDisplay.headerCompName.displayed') && (
          <ThemedView style={styles.ends}>
            {event.isInplay && (
              <ThemedView style={styles.state}>
                <LiveLozenge />
                {!pm.noClock && <LiveClock event={event} showIcon={false} textStyles={styles.detail} />}
                <QuarterInfo pm={pm} event={event} />
              </ThemedView>
            )}
            <ThemedText style={styles.detail}>{event.isInplay ? event.compName : pm.date}</ThemedText>
          </ThemedView>
        )}
      </ThemedView>
      {hasTime && <Time pm={pm} event={event} />}
    </ThemedView>
  )
})

/**
 * Callers decide whether there is a time to show; this only chooses between the running clock and
 * the start date.
 */
const Time = observer(function Time({ pm, event }: PartProps) {
  return pm.showClock ? (
    <LiveClock event={event} showIcon={false} textStyles={styles.detail} />
  ) : (
    <ThemedText style={styles.detail}>{pm.date}</ThemedText>
  )
})

/** The period of a game in play: "- 3rd Quarter". */
const QuarterInfo = observer(function QuarterInfo({ pm, event }: PartProps) {
  const status = matchStatus(event)
  // The status is shown only with a match state present, so a game that has just gone in play may
  // have no period yet.
  if (!event.isInplay || !event.simpleMatchState || !status) return null
  // The dash separates the period from the clock before it. With noClock the period stands alone,
  // as "3rd Quarter".
  return <ThemedText style={styles.detail}>{pm.noClock ? status : ` - ${status}`}</ThemedText>
})

/**
 * Position is a feed position and selects the same side in every market. A missing market or
 * selection still gets a cell, with selection id 0, so that later prices don't move under another
 * column's title.
 */
const PriceCells = observer(function PriceCells(props: { markets: EventRowPM['markets']; position: number }) {
  // Without fixed cells the group's flex equals the number of markets, against 1 for the names:
  // two markets take about two thirds of the line. Fixed cells are 70 wide, so two need 146 with
  // the gap, and the names get the rest.
  const isFixed = Boolean(Globals.Features('events.markets.layoutV2'))
  return (
    <ThemedView style={[styles.cells, !isFixed && { flex: props.markets.length }]}>
      {props.markets.map((market, column) => (
        <ThemedView key={column} style={isFixed ? styles.fixedCell : styles.cell}>
          <SelectionView
            selectionId={(market && selectionBeside(props.position, market)?.id) ?? 0}
            isVertical
            version="v2"
          />
        </ThemedView>
      ))}
    </ThemedView>
  )
})

/**
 * The time and period appear here only if the header doesn't show them beside the competition
 * name. The left view is rendered even when empty, because the row spreads its children to both
 * ends and the button would otherwise move to the left.
 */
const Footer = observer(function Footer({ pm, event }: PartProps) {
  // A vertical row needs the second feature as well, while a horizontal one needs only the first.
  const hasTime =
    Globals.Features('events.eventRowDateDisplay.footer.displayed') &&
    (!event.isVerticalDisplayed || Globals.Features('events.eventRowDateDisplay.footer.isVertical')) &&
    !(event.isInplay && pm.noClock)
  // This is the last part of a translation key, not text to display. Without the feature the key
  // is event.market_number.more_bets.
  const text = Globals.Features('events.markets.text') ?? 'more_bets'
  // Without the count the label ends in the no-break space, which otherwise keeps "+12" on the
  // same line as its label.
  const hidesCount = Boolean(Globals.Features('events.markets.hideMarketNum'))
  return (
    <ThemedView
      style={[styles.ends, Globals.Features('events.markets.extraSpaceBelow') ? styles.highFooter : styles.footer]}
    >
      <ThemedView style={styles.state}>
        {!Globals.Features('events.eventRowDateDisplay.headerCompName.displayed') && (
          <>
            {event.isInplay && <LiveLozenge />}
            {hasTime && <Time pm={pm} event={event} />}
            <QuarterInfo pm={pm} event={event} />
          </>
        )}
      </ThemedView>
      <ThemedButton hitSlop={12} style={styles.state} onPress={pm.onMarketsClick}>
        <ThemedText style={styles.detail}>
          {`${Globals.translate(`event.market_number.${text}`)}\u00a0${hidesCount ? '' : `+${event.numMarkets}`}`}
        </ThemedText>
        <ThemedEntypoIcon name="chevron-right" size={hidesCount ? 14 : 12} style={styles.chevron} />
      </ThemedButton>
    </ThemedView>
  )
})

/**
 * In the horizontal layout the prices have flex 3 against 1 for the names, about three quarters of
 * the line.
 */
const styles = createStyle({
  row: {
    paddingHorizontal: 8,
    borderBottomWidth: 1,
    borderBottomColor: '@eventRowEventWrapperBorder',
    backgroundColor: '@dark1',
  },
  header: { minHeight: 32, paddingVertical: 4, flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flex: 1 },
  title: { fontSize: 14, lineHeight: 18, fontWeight: '700', color: '@white' },
  ends: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center' },
  state: { flexDirection: 'row', alignItems: 'center' },
  detail: { fontSize: 12, lineHeight: 16, fontWeight: '400', color: '@light2' },
  line: { marginBottom: 6, flexDirection: 'row', alignItems: 'center', gap: 6 },
  participants: { flex: 1 },
  prices: { flex: 3 },
  cells: { flexDirection: 'row', gap: 6 },
  cell: { flex: 1 },
  fixedCell: { width: 70 },
  footer: { height: 20 },
  highFooter: { height: 35 },
  chevron: { color: '@light2' },
})
