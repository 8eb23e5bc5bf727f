/*
 * Draws the bet builder's tab in one of two layouts, chosen by the "betslip.v2" feature. The legs
 * are listed under a header, and the stake controls appear only once the legs make up a bet; until
 * then a notice tells why there is none. Event and warning come from the builder's store, bet and
 * legs from the classic bets, and the parts observe these themselves.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { betBuilderStore } from '@/betslip/betBuilderStore'
import type { BetBuilderBet } from '@/betslip/bets/BetBuilderBet'
import { classicBets } from '@/betslip/bets/classicBets'
import { classicStyles as text } from '@/betslip/classic/classicStyles'
import { ListScroll } from '@/betslip/classic/ListScroll'
import { Notice } from '@/betslip/classic/Notice'
import { RemoveIcon } from '@/betslip/classic/rows/rowParts'
import { BetStakeInput } from '@/betslip/classic/stake/BetStakeInput'
import { FreeBetSelector } from '@/betslip/classic/stake/FreeBetSelector'
import { PresetStakePanel } from '@/betslip/classic/stake/PresetStakePanel'
import { StakeBox } from '@/betslip/classic/stake/StakeBox'
import { priceLadder } from '@/net/priceLadder'
import { timeText } from '@/ui/format/displayTime'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { BetBuilderLegRow } from './BetBuilderLegRow'

/** The one same-game bet that the slip holds while the bet builder runs. */
export const BetBuilderBetItem = observer(function BetBuilderBetItem() {
  const { warning } = betBuilderStore
  // Legs can be there without a bet, so everything about stakes has to check `bet` first.
  const { builderBet: bet, singleBets: legs } = classicBets
  const isV2 = Globals.Features('betslip.v2')
  // The classic layout keeps the stake bar inside the scrolling list, below the legs. In v2 the
  // stake section follows the list, so it stays in view while the legs scroll. An empty warning
  // falls back to the general text about missing legs.
  return (
    <>
      <ListScroll>
        <ThemedView style={styles.bet}>
          {isV2 ? <HeaderV2 /> : <Header />}
          {legs.map((leg) => (
            <BetBuilderLegRow key={leg.id} item={leg} isLast={leg === legs.at(-1)} />
          ))}
          {bet && !isV2 && <StakeBar bet={bet} />}
        </ThemedView>
        {!bet && <Notice>{warning || Globals.translate('betslip.bet_builder.needs_legs')}</Notice>}
      </ListScroll>
      {bet && isV2 && <BetBuilderStakeSection bet={bet} />}
    </>
  )
})

/**
 * The classic header shows the start time, but no odds and no way to leave the builder; the odds
 * are in the stake bar.
 */
const Header = observer(function Header() {
  const { event } = betBuilderStore
  // Without an event the time falls back to 0, so the formatter still gets a number.
  const start = timeText(event?.eventTime ?? 0, Globals.Features('events.eventDetails.dateTimeFormat'))
  return (
    <ThemedView style={styles.header}>
      <ThemedText style={text.name}>{event?.name}</ThemedText>
      <ThemedView style={text.columns}>
        <ThemedText style={[text.event, text.fill]}>{Globals.translate('generic.bet_builder')}</ThemedText>
        <ThemedText style={text.detail}>{start}</ThemedText>
      </ThemedView>
    </ThemedView>
  )
})

/**
 * Carries the odds and the close button, which stops the whole builder instead of removing a
 * single leg. The odds stay blank while the legs make no bet.
 */
const HeaderV2 = observer(function HeaderV2() {
  const { event, stop } = betBuilderStore
  const title = Globals.translate('generic.bet_builder')
  return (
    <ThemedView style={styles.header}>
      <ThemedView style={text.columns}>
        <ThemedText style={[text.name, text.fill, styles.title]}>{title}</ThemedText>
        <ThemedText style={[text.odds, styles.title]}>{classicBets.builderBet?.formattedOdds}</ThemedText>
        <RemoveIcon icon="close" name={title} onPress={stop} />
      </ThemedView>
      <ThemedText style={text.event}>{event?.name}</ThemedText>
    </ThemedView>
  )
})

const StakeBar = observer(function StakeBar({ bet }: { bet: BetBuilderBet }) {
  const name = Globals.translate('generic.bet_builder')
  // Odds of 0 mean that there is no boost. With one, the normal odds stay visible but struck
  // through, and the boosted ones follow.
  const isBoosted = bet.boostedOdds > 0
  return (
    <ThemedView style={styles.stakeBar}>
      <ThemedView style={text.columns}>
        <ThemedView style={[text.line, text.fill]}>
          <ThemedText style={text.name}>{name} @</ThemedText>
          <ThemedText style={[text.odds, isBoosted && text.struck]}>{priceLadder.convertTo(bet.odds)}</ThemedText>
          {isBoosted && <ThemedText style={text.odds}>{bet.formattedBoostedOdds}</ThemedText>}
        </ThemedView>
        <BetStakeInput bet={bet} name={name} />
      </ThemedView>
      <FreeBetSelector item={bet} name={name} />
    </ThemedView>
  )
})

/**
 * The v2 counterpart of the stake bar. A preset sets the total stake of the bet, and the box below
 * takes the same bet, with no further bets beside it.
 */
const BetBuilderStakeSection = observer(function BetBuilderStakeSection({ bet }: { bet: BetBuilderBet }) {
  const name = bet.translatedName
  // Empty without a boost, so that odds of 0 are not formatted and shown as a price.
  const boostedOdds = bet.boostedOdds ? bet.formattedBoostedOdds : ''
  return (
    <>
      <PresetStakePanel bet={bet} name={name} stakeChange={(amount) => bet.setTotalStake(amount)} />
      <StakeBox name={name} bet={bet} bets={[]} odds={bet.formattedOdds} boostedOdds={boostedOdds} />
    </>
  )
})

const styles = createStyle({
  bet: { paddingHorizontal: 12, backgroundColor: '@betslipModalBetBuilderEventBackgroundColor' },
  header: { paddingVertical: 12, gap: 2 },
  title: { fontSize: 18, lineHeight: 24 },
  stakeBar: { paddingVertical: 12, gap: 8, borderTopWidth: 1, borderTopColor: '@dark4' },
})
