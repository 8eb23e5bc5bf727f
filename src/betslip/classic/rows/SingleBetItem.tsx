/*
 * Renders one selection of the slip in the layout that the feature flags choose. The `presenter`
 * binding hands a `BetslipSelectionPM` to the entry component, which passes it on to one of four
 * layouts. These arrange the same shared pieces from `rowParts`, all of which read from that one
 * `pm`, so removal mode, name and options agree across the row. A teaser's leg shows its adjusted
 * line in place of the odds, except in the pre-built layout's leg list, where the legs come from
 * the selection's name.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { betslipStore } from '@/betslip/betslipStore'
import { classicStyles as text } from '@/betslip/classic/classicStyles'
import { eventDate } from '@/betslip/classic/eventDate'
import { EachWayCheckbox } from '@/betslip/classic/stake/EachWayCheckbox'
import { LegLinesList } from '@/betslip/legs/LegLinesList'
import { preBuiltLegs } from '@/betslip/legs/preBuiltLegs'
import { presenter } from '@/ui/binding/presenter'
import { dateFormatter } from '@/ui/format/displayTime'
import { LiveClock } from '@/ui/match/LiveClock'
import { matchStatus } from '@/ui/match/matchStatus'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { BetslipSelectionPM } from './BetslipSelectionPM'
import { OddsCell } from './OddsCell'
import {
  CloseButton,
  EventInfo,
  RowFrame,
  RowFreeBet,
  RowStake,
  SuspendedBar,
  SuspendedOddsChangeRow,
  type RowProps,
} from './rowParts'

/** One selection: a single with its stake, or a leg of another bet. */
export const SingleBetItem = presenter(BetslipSelectionPM, function SingleBetItem({ pm }) {
  // This check comes first, so a pre-built bet looks the same whichever layout is on. Of the other
  // two flags v2 wins over v3, and v1 is what remains when neither is set.
  if (pm.bet.isPreBuiltAcca && Globals.Features('markets.preBuiltAccaCustomDisplay')) return <PreBuiltSgpItem pm={pm} />
  if (Globals.Features('betslip.v2')) return <SingleBetItemV2 pm={pm} />
  return Globals.Features('betslip.v3') ? <SingleBetItemV3 pm={pm} /> : <SingleBetItemV1 pm={pm} />
})

/**
 * The name runs into the odds, as in "Name @ 2.50". A teaser's leg drops the "@" with the odds and
 * has its adjusted line at the end of the row, after the stake.
 */
const SingleBetItemV1 = observer(function SingleBetItemV1({ pm }: RowProps) {
  const { bet, competition } = pm
  const { teaser } = pm.props
  return (
    <RowFrame pm={pm}>
      <ThemedView style={text.columns}>
        <CloseButton pm={pm} />
        <EventInfo pm={pm}>
          <ThemedView style={text.line}>
            <ThemedText style={text.name}>{teaser ? pm.name : `${pm.name} @`}</ThemedText>
            {!teaser && <OddsCell bet={bet} />}
          </ThemedView>
          <ThemedText style={text.market}>{bet.marketName}</ThemedText>
          {Globals.Features('betslip.showEventTimeOnSingleBetv1') && (
            <ThemedText style={text.detail}>{dateFormatter(bet.eventTime)}</ThemedText>
          )}
          {competition !== '' && <ThemedText style={text.detail}>{competition}</ThemedText>}
          <ThemedText style={text.event}>{bet.eventName}</ThemedText>
        </EventInfo>
        <RowStake pm={pm} />
        {teaser && <ThemedText style={text.odds}>{pm.adjustedLine}</ThemedText>}
      </ThemedView>
      <RowFreeBet pm={pm} />
      {bet.isSuspended && <SuspendedBar />}
    </RowFrame>
  )
})

/**
 * The stake has a line of its own below the texts here, and the row can carry an each-way
 * checkbox. `SuspendedOddsChangeRow` takes the place of the plain suspended bar, so moved odds are
 * announced in the row as well.
 */
const SingleBetItemV2 = observer(function SingleBetItemV2({ pm }: RowProps) {
  const { bet } = pm
  // A leg of a combined bet leaves out its own rejection notice. `hideStake` is optional in the
  // props and gets a default, because it also decides on the checkbox below: with the stake hidden
  // and, say, three singles on the slip, each way is a label only. With one single it can still be
  // ticked.
  const { teaser, hideStake = false, isMultiple } = pm.props
  // Boosted odds of 0 mean no boost. Otherwise the cell is drawn twice, the selection's own odds
  // struck through and the boosted ones after them. A teaser's leg gets neither.
  const isBoosted = bet.boostedOdds > 0
  return (
    <RowFrame pm={pm} hideRejection={isMultiple}>
      <ThemedView style={text.columns}>
        <EventInfo pm={pm}>
          <ThemedView style={styles.priceLine}>
            <ThemedText style={[text.name, text.fill]}>{pm.name}</ThemedText>
            {teaser ? (
              <ThemedText style={text.odds}>{pm.adjustedLine}</ThemedText>
            ) : (
              <OddsCell bet={bet} additionalStyles={isBoosted && text.struck} />
            )}
            {!teaser && isBoosted && <OddsCell bet={bet} odds={bet.formattedBoostedOdds} />}
          </ThemedView>
          <ThemedText style={text.market}>{bet.marketName}</ThemedText>
          <ThemedText style={text.event}>{bet.eventName}</ThemedText>
          <EventProgress pm={pm} />
        </EventInfo>
        <CloseButton pm={pm} />
      </ThemedView>
      <RowStake pm={pm} />
      {pm.isShowEachWayCB && (
        <EachWayCheckbox bets={[bet]} isLabelOnly={hideStake && betslipStore.singleBetCount > 1} />
      )}
      <RowFreeBet pm={pm} />
      <SuspendedOddsChangeRow pm={pm} />
    </RowFrame>
  )
})

/** The state and clock of a game in play, else its start. */
const EventProgress = observer(function EventProgress({ pm: { bet } }: RowProps) {
  const { event } = bet
  // Racing keeps its start time even in play, and so does a bet whose event is missing.
  if (!event?.isInplay || event.isRacing) return <ThemedText style={text.detail}>{eventDate(bet.eventTime)}</ThemedText>
  // A game in play without a status shows nothing, not its start time. With one, the status ends
  // in a comma only if the clock follows it.
  if (!event.scores?.status) return null
  return (
    <ThemedView style={text.line}>
      <ThemedText style={[text.detail, styles.live]}>{matchStatus(event) + (event.noClock ? '' : ',')}</ThemedText>
      {!event.noClock && (
        <LiveClock event={event} format="mm:ss" showIcon={false} textStyles={[text.detail, styles.live]} />
      )}
    </ThemedView>
  )
})

/**
 * The event leads and the selection's name comes last. There is no check for a teaser here, as
 * `PriceColumn` makes it.
 */
const SingleBetItemV3 = observer(function SingleBetItemV3({ pm }: RowProps) {
  const { bet } = pm
  return (
    <RowFrame pm={pm}>
      <ThemedView style={text.columns}>
        <CloseButton pm={pm} icon="close-circle" />
        <EventInfo pm={pm}>
          <ThemedText style={text.event}>{bet.eventName}</ThemedText>
          <ThemedText style={text.market}>{bet.marketName}</ThemedText>
          <ThemedText style={text.detail}>{pm.competition}</ThemedText>
          <ThemedText style={text.name}>{pm.name}</ThemedText>
        </EventInfo>
        <PriceColumn pm={pm} />
      </ThemedView>
      <RowFreeBet pm={pm} />
      {bet.isSuspended && <SuspendedBar />}
    </RowFrame>
  )
})

/**
 * A fixed heading stands where the name would be, since the selection's name holds the legs that
 * `preBuiltLegs` lists. `CloseButton` and the stake field still use `pm.name` in their labels.
 */
const PreBuiltSgpItem = observer(function PreBuiltSgpItem({ pm }: RowProps) {
  const { bet } = pm
  return (
    <RowFrame pm={pm}>
      <ThemedView style={text.columns}>
        <CloseButton pm={pm} />
        <EventInfo pm={pm}>
          <ThemedText style={text.name}>PRE-BUILT SGP</ThemedText>
          <ThemedText style={text.event}>{bet.eventName}</ThemedText>
          <LegLinesList
            data={preBuiltLegs(bet.sportingSelection.name)}
            renderItem={(leg) => <ThemedText style={text.market}>{leg}</ThemedText>}
            itemCircleStyle={styles.circle}
          />
        </EventInfo>
        <PriceColumn pm={pm} />
      </ThemedView>
      <RowFreeBet pm={pm} />
      {bet.isSuspended && <SuspendedBar />}
    </RowFrame>
  )
})

/**
 * Odds above the stake field. The winnings are hidden to keep the field narrow, which matters for
 * a pre-built bet under v2, where the field would otherwise grow to make room for the returns.
 */
const PriceColumn = observer(function PriceColumn({ pm }: RowProps) {
  // A teaser's leg returns early, so it has no stake field here even if `hideStake` is not set.
  if (pm.props.teaser) return <ThemedText style={text.odds}>{pm.adjustedLine}</ThemedText>
  return (
    <ThemedView style={styles.priceColumn}>
      <OddsCell bet={pm.bet} />
      <RowStake pm={pm} hideWinnings />
    </ThemedView>
  )
})

const styles = createStyle({
  priceLine: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  priceColumn: { alignItems: 'flex-end', gap: 6 },
  live: { fontWeight: '400', color: '@goldText' },
  circle: { backgroundColor: '@betslipModalSportsItemBackground' },
})
