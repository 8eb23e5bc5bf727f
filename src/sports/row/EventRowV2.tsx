/*
 * Renders an event as a grid, with the sides and a possible draw as lines and one price column per
 * heading. The headings are worked out once in the row and handed down, because the header, the
 * columns and the draw line must all agree on them. Names and prices sit in separate columns, so
 * they line up only because both use the same line height and margin. Lists can ask for a row's
 * height before it is rendered, which ties the height constants to the styles at the end.
 */
import { observer } from 'mobx-react-lite'
import { memo } from 'react'
import { Pressable, useWindowDimensions, View } from 'react-native'
import { Globals } from '@/base/Globals'
import type { EventNode, KeyMarket, MarketNode } from '@/core'
import { columnOf } from '@/platform/column'
import { ClubImage } from '@/sports/clubImages/ClubImage'
import { listPriceHeight } from '@/sports/price/PriceBlockV2'
import { Box, boxLook } from '@/sports/price/priceParts'
import { SelectionView } from '@/sports/price/SelectionView'
import { stateStyles, viewStyle } from '@/sports/price/stateStyles'
import { getImages } from '@/ui/icons/getImages'
import { useIsNarrow } from '@/ui/layout/useIsNarrow'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { EventRowProps } from './EventRowV1'
import { isWithdrawn } from './isWithdrawn'
import { MarketCountFooter } from './MarketCountFooter'
import { nameSize } from './nameSize'
import { addressOf, followEvent } from './openEvent'
import { columnsOf, columnTitle, hasDraw, hasSides, headingsOf, priceLines } from './priceLines'
import { Score } from './Score'
import { useLiveEvent } from './useLiveEvent'

/**
 * An event with a line per side and a price column per key market. The row gets nodes and reads no prices: each live
 * part re-renders itself, and a recycling list can pass another event.
 */
export const EventRowV2 = memo(
  observer(function EventRowV2({ event, keyMarkets, showHeader = false, width }: Partial<EventRowProps>) {
    // Runs before the null check, as hooks must, and so also gets an undefined event.
    useLiveEvent(event)
    const pageWidth = columnOf(useWindowDimensions().width)
    const isNarrow = useIsNarrow()

    if (!event || isWithdrawn(event)) return null
    // Styles are picked by number: 1 for a narrow window, 0 otherwise. The constants for edges and
    // gaps use the same index.
    const look = rowLook(isNarrow ? 1 : 0)
    // An event without sides has no headings, so its header shows only the competition.
    const headings = hasSides(event) ? headingsOf(event, keyMarkets) : []
    const columns = columnsOf(event, headings)
    // The Pressable extends the touch area to the gaps around the prices. It is kept out of the
    // tab order and the accessibility tree because the link around the names does the same.
    return (
      <ThemedView style={styles.row}>
        {showHeader ? <Header event={event} keyMarkets={headings} /> : <View style={look.gap} />}
        <Pressable accessible={false} tabIndex={-1} style={look.markets} onPress={() => followEvent(event)}>
          <Participants
            event={event}
            headings={headings}
            isNarrow={isNarrow}
            availableWidth={widthForNames(width ?? pageWidth, isNarrow, columns.length)}
          />
          {columns.map((market, place) => (
            <View key={place} style={look.column}>
              {market && <Prices market={market} headings={headings} />}
            </View>
          ))}
        </Pressable>
        <MarketCountFooter event={event} />
      </ThemedView>
    )
  }),
)

/** Total horizontal padding and gaps of a row, in a normal and a narrow window. */
const edges = [37, 24] as const
/**
 * Both margins of a price column together: 3 + 3 normally and 2 + 2 when narrow. Change them with
 * the column styles.
 */
const columnGap = [6, 4] as const

/** The name column is twice as wide as a price column. */
function widthForNames(width: number, isNarrow: boolean, columns: number): number {
  const look = isNarrow ? 1 : 0
  // The names have flex 2 and each column flex 1. A normal row 400 wide with two columns leaves
  // 400 - 37 - 12 = 351, and two of four parts give 175.5.
  return ((width - edges[look] - columns * columnGap[look]) * 2) / (2 + columns)
}

const headerHeight = 30
/** Includes the row's bottom border. */
const footerHeight = 35
/** Between two prices, so that each has a 44-point touch target. */
const lineGap = 9

/** For lists that place their rows before render. Long names and the customer's own text spacing make a row higher. */
export function eventRowHeight({ event, keyMarkets, showHeader }: EventRowProps): number {
  // Matches the component, which renders nothing for a withdrawn event.
  if (isWithdrawn(event)) return 0
  // Has to follow the lines that Participants renders, or a list would place the next row wrongly.
  const lines = hasDraw(event, headingsOf(event, keyMarkets)) ? 3 : hasSides(event) ? 2 : 1
  // Each line carries its own gap below, and lineGap replaces a header that isn't shown. With
  // price height H, two lines without a header give 9 + 2(H + 9) + 35 = 2H + 62.
  return (showHeader ? headerHeight : lineGap) + lines * (listPriceHeight() + lineGap) + footerHeight
}

/**
 * The competition has flex 2 and each title flex 1, the same shares as the names and price columns
 * below, which puts the titles over their prices.
 */
const Header = observer(function Header({ event, keyMarkets }: { event: EventNode; keyMarkets: readonly KeyMarket[] }) {
  return (
    <ThemedView style={styles.header}>
      <ThemedText accessibilityRole="header" style={styles.competition}>
        {event.compName}
      </ThemedText>
      {keyMarkets.map(({ type, name }) => (
        <ThemedText key={type} numberOfLines={2} style={styles.title}>
          {columnTitle(name)}
        </ThemedText>
      ))}
    </ThemedView>
  )
})

interface ParticipantsProps {
  event: EventNode
  headings: readonly KeyMarket[]
  isNarrow: boolean
  /** Width of the column. */
  availableWidth: number
}

/**
 * Line A falls back to the event's name when there are no sides or the first has no name. The draw
 * line depends on the headings, not on one market, and Prices applies the same test to keep its
 * columns equally long.
 */
const Participants = observer(function Participants({ event, headings, ...layout }: ParticipantsProps) {
  const { participantA, participantB, name } = event
  return (
    <ThemedButton
      accessibilityRole="link"
      to={addressOf(event)}
      style={styles.participants}
      onPress={() => followEvent(event)}
    >
      <Participant {...layout} event={event} side="A" label={(hasSides(event) && participantA) || name} />
      {event.participants.length > 1 && hasSides(event) && (
        <Participant {...layout} event={event} side="B" label={participantB} />
      )}
      {hasDraw(event, headings) && (
        <Participant {...layout} event={event} side="X" label={Globals.translate('markets.type.draw')} />
      )}
    </ThemedButton>
  )
})

/** The width of a score digit. */
const digitWidth = 10.5

const Participant = observer(function Participant({
  event,
  side,
  label,
  isNarrow,
  availableWidth,
}: Omit<ParticipantsProps, 'headings'> & { side: 'A' | 'B' | 'X'; label: string }) {
  const isTeam = side !== 'X'
  // The image's 22 and the gap of 8 after it. The draw line has an empty box of that width, so its
  // label starts level with the team names.
  const badge = isNarrow ? 0 : 30
  // Reserves two digits from the start, so that a name keeps its size when its team scores.
  const digits = isTeam && event.isInplay ? Math.max(2, String(event.scores?.mainScore[side][0] ?? '').length) : 0
  // The name gets what remains after badge and score. From 175.5, a badge of 30 and two digits, 8
  // + 2 × 10.5 = 29, leave 116.5 for nameSize. Outside play, and on the draw line, digits is 0 and
  // nothing is taken off for a score.
  return (
    <View style={rowLook(0).line}>
      {!isNarrow && (isTeam ? <EventImage event={event} label={label} /> : <ThemedView style={styles.noImage} />)}
      <ThemedText style={nameStyles[nameSize(label, availableWidth - badge - (digits && 8 + digits * digitWidth))]}>
        {label}
      </ThemedText>
      {isTeam && <Score event={event} team={side} mainOnly />}
    </View>
  )
})

const EventImage = observer(function EventImage({ event, label }: { event: EventNode; label: string }) {
  const { sport, compName } = event
  const competitions = Globals.Features('highlights.showTeamLogos')
  // With the toggle on, only listed competitions get club images, and the sport's icon stands in
  // for the rest, or for all if there is no list. The name is upper-cased before the comparison,
  // so entries must be in capitals.
  if (Globals.Features('highlights.toggleTeamLogos') && !competitions?.includes(compName.toUpperCase()))
    return <ThemedImage source={getImages(sport, false, false, sport)} style={styles.sport} />
  return <ClubImage sport={sport} compName={compName} teamName={label} />
})

/**
 * A line without a selection keeps its box, with selection id 0. A two-line market beside one with
 * a draw gets an empty third box; without it, its two prices would stretch over three lines and
 * leave their teams.
 */
const Prices = observer(function Prices({ market, headings }: { market: MarketNode; headings: readonly KeyMarket[] }) {
  const lines = priceLines(market)
  return (
    <>
      {lines.map((selection, line) => (
        <Box key={line} look={rowLook(0).price}>
          <SelectionView
            selectionId={selection?.id ?? 0}
            index={0}
            showName={market.showSelectionLabel}
            isVertical
            version="v2"
          />
        </Box>
      ))}
      {/* Each line grows with its name, so that a price stays beside its team. */}
      {lines.length < 3 && hasDraw(market.parent, headings) && <Box look={rowLook(0).price} />}
    </>
  )
})

const rowLook = stateStyles((isNarrow) => {
  // Shared by name lines and price boxes. Equal minimum height, margin and growth keep the
  // separate columns level; changing it for one alone would break the grid.
  const line = { flexGrow: 1, minHeight: listPriceHeight(), marginBottom: lineGap }
  return {
    markets: viewStyle(styles.markets, Boolean(isNarrow) && styles.narrowMarkets),
    gap: viewStyle({ height: lineGap }),
    column: viewStyle(styles.column, Boolean(isNarrow) && styles.narrowColumn),
    line: viewStyle(styles.line, line),
    price: boxLook(styles.price, line),
  }
})

const styles = createStyle({
  row: { borderBottomWidth: 1, borderBottomColor: '@eventRowEventWrapperBorder', backgroundColor: '@dark1' },
  header: {
    minHeight: headerHeight,
    paddingVertical: 3,
    paddingLeft: 10,
    paddingRight: 7,
    flexDirection: 'row',
    alignItems: 'center',
  },
  competition: { flex: 2, fontSize: 14, lineHeight: 18, fontWeight: '700', color: '@compName' },
  title: {
    flex: 1,
    fontSize: 10,
    lineHeight: 12,
    fontWeight: '600',
    textAlign: 'center',
    color: '@subTitleHeaderDetailText',
  },
  markets: { paddingLeft: 10, paddingRight: 7, flexDirection: 'row' },
  narrowMarkets: { paddingRight: 2 },
  participants: { flex: 2, paddingRight: 4 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  price: { justifyContent: 'center' },
  noImage: { width: 22 },
  sport: { width: 12, height: 12, tintColor: '#bfbfbf' },
  column: { flex: 1, marginHorizontal: 3 },
  narrowColumn: { marginHorizontal: 2 },
})

/**
 * The zero minimum width lets a long name wrap instead of pushing the score out of the line.
 */
const name = { flex: 1, minWidth: 0, fontWeight: '600', color: '@white' } as const

/**
 * The keys are font sizes, looked up with the result of nameSize, so a size it can return needs an
 * entry here. Line height is the font size plus 3.
 */
const nameStyles = createStyle({
  14: { ...name, fontSize: 14, lineHeight: 17 },
  13: { ...name, fontSize: 13, lineHeight: 16 },
  12: { ...name, fontSize: 12, lineHeight: 15 },
  11: { ...name, fontSize: 11, lineHeight: 14 },
})
