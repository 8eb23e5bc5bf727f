/*
 * Renders the texts of a bet: the selection of a single, the summary of a multiple, and a row for
 * each unfolded leg. The wording comes from the helpers in betTexts and the times from formatTime,
 * so these components only choose order and style. Most lines go through Detail, which drops an
 * empty text, so a bet with gaps in its data closes up without blank lines.
 */
import { observer } from 'mobx-react-lite'
import { Fragment } from 'react'
import { formatTime } from '@/mybets/formatTime'
import type { BetHistoryPart, BetRecord } from '@/mybets/stores/betRecords'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp, TokenReference } from '@/ui/theme/themedStyle'
import { eachWayText, legOdds, legTitle, multipleBetInfo } from './betTexts'

/**
 * The part comes separately because the caller has already made sure that it exists.
 */
interface SingleBetInfoProps {
  bet: BetRecord
  betPart: BetHistoryPart
}

export const SingleBetInfo = observer(function SingleBetInfo({ bet, betPart }: SingleBetInfoProps) {
  // The filter drops a missing half together with the separator: a name and odds give "Home @
  // 2.50", a name alone gives "Home".
  return (
    <>
      <ThemedText style={[styles.title, styles.selection]}>
        {[betPart.selectionName, legOdds(betPart)].filter(Boolean).join(' @ ')}
      </ThemedText>
      <Detail text={eachWayText(bet)} style={styles.market} />
      <Detail text={betPart.market.name} style={styles.market} />
      <Detail text={betPart.eventName} style={styles.event} />
      <Detail text={formatTime(betPart.eventTime)} style={styles.date} />
    </>
  )
})

export const MultipleBetInfo = observer(function MultipleBetInfo({ bet }: { bet: BetRecord }) {
  // The headings serve as keys below, so they must differ within one bet.
  const { title, sections } = multipleBetInfo(bet)
  // Each list of names is cut off after two lines. The legs can be read in full in the rows that
  // the toggle unfolds.
  return (
    <>
      <ThemedText style={[styles.title, styles.type]}>{title}</ThemedText>
      <Detail text={eachWayText(bet)} style={styles.market} />
      {sections.map(({ heading, list }) => (
        <Fragment key={heading}>
          <ThemedText style={[styles.detail, styles.heading]}>{heading}</ThemedText>
          <ThemedText numberOfLines={2} style={[styles.detail, styles.names]}>
            {list}
          </ThemedText>
        </Fragment>
      ))}
    </>
  )
})

/** Takes no room where the server has left it out. */
function Detail({ text, style }: { text: string; style: ThemedStyleProp }) {
  // Catches the empty string as well as a missing value, which is why the result of formatTime can
  // be passed in unchecked.
  return text ? <ThemedText style={[styles.detail, style]}>{text}</ThemedText> : null
}

/** These are fills, too dark for text on a dark card, so they colour a bar beside the leg. */
const statusColors = new Map<string, TokenReference>([
  ['WIN', '@winSettledBetStatus'],
  ['PLACE', '@winSettledBetStatus'],
  ['LOSE', '@lostSettledBetStatus'],
  ['CASHED', '@cashedSettledBetStatus'],
  ['CLOSED', '@closedSettledBetStatus'],
  ['VOID', '@voidSettledBetStatus'],
  ['NOT_SET', '@notSetSettledBetStatus'],
])

export const BetPartRow = observer(function BetPartRow(props: { betPart: BetHistoryPart; buildABet: boolean }) {
  // With buildABet set, the row leaves out the event and its time, and legTitle is told so that it
  // can word the title to suit.
  const { betPart, buildABet } = props
  // A result without a colour gets a transparent bar instead of none, so that the texts of all
  // legs stay aligned. The bar has no height of its own: the row stretches it to the height of the
  // leg.
  return (
    <ThemedView style={styles.leg}>
      <ThemedView style={[styles.bar, { backgroundColor: statusColors.get(betPart.resultType) ?? 'transparent' }]} />
      <ThemedView style={styles.legTexts}>
        <ThemedText style={[styles.detail, styles.result]}>{legTitle(betPart, buildABet)}</ThemedText>
        <Detail text={betPart.market.name} style={styles.legMarket} />
        {!buildABet && <Detail text={betPart.eventName} style={styles.legEvent} />}
      </ThemedView>
      {!buildABet && <ThemedText style={styles.legDate}>{formatTime(betPart.eventTime)}</ThemedText>}
    </ThemedView>
  )
})

/**
 * The date column has a fixed width of 80, so the leg texts wrap at the same place in every row
 * that has one.
 */
const styles = createStyle({
  title: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
  detail: { fontSize: 12, lineHeight: 18 },
  selection: { color: '@betslipHistorySingleBetSelectionText' },
  market: { color: '@betslipHistorySingleBetMarketText' },
  event: { color: '@betslipHistorySingleBetEventInfoText' },
  date: { color: '@betslipHistorySingleBetEventDateText' },
  type: { color: '@betslipHistoryMultipleBetTypeText' },
  heading: { marginTop: 2, fontWeight: '600', color: '@betslipHistoryMultipleBetHeadersText' },
  names: { color: '@betslipHistoryMultipleBetBetInfoText' },
  leg: {
    marginTop: 8,
    paddingTop: 8,
    flexDirection: 'row',
    gap: 8,
    borderTopWidth: 1,
    borderTopColor: '@betslipHistoryMultipleBetPartContainerBorder',
  },
  bar: { width: 4, borderRadius: 2 },
  legTexts: { flex: 1 },
  result: { fontWeight: '700', color: '@betslipHistoryMultipleBetPartResultStatusText' },
  legMarket: { color: '@betslipHistoryMultipleBetPartMarketText' },
  legEvent: { color: '@betslipHistoryMultipleBetPartEventInfoText' },
  legDate: {
    width: 80,
    fontSize: 11,
    lineHeight: 18,
    textAlign: 'right',
    color: '@betslipHistoryMultipleBetPartEventDateText',
  },
})
