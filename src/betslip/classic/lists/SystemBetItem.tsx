/*
 * Draws one combination bet as a row, in three forms that take the same SystemBet from the lists.
 * SystemBetItem serves parlays and system bets alike, with free bet choice and rejection text. In
 * v2 the two kinds part: a system bet becomes a compact row with its returns and number of bets,
 * and a parlay gets a full StakeBox. The rows hold no state, since the stake controls receive the
 * bet itself and work on it.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { SystemBet } from '@/betslip/bets/SystemBet'
import { classicStyles as text } from '@/betslip/classic/classicStyles'
import { BetRejectionError } from '@/betslip/classic/rows/BetRejectionError'
import { OldOdds } from '@/betslip/classic/rows/OddsCell'
import { BetStakeInput } from '@/betslip/classic/stake/BetStakeInput'
import { EachWayCheckbox } from '@/betslip/classic/stake/EachWayCheckbox'
import { FreeBetSelector } from '@/betslip/classic/stake/FreeBetSelector'
import { PresetStakePanel } from '@/betslip/classic/stake/PresetStakePanel'
import { betTitle, StakeBox } from '@/betslip/classic/stake/StakeBox'
import { formatMoney } from '@/core/money'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'

interface ItemProps {
  item: SystemBet
}

/** Two full covers can share a display name; the number of bets tells them apart. */
const fullName = ({ displayName, isCombiBet, numberBets }: SystemBet) =>
  isCombiBet ? displayName : `${displayName}, ${numberBets} bets`

/** A parlay or system bet in layouts v1 and v3. */
export const SystemBetItem = observer(function SystemBetItem({ item }: ItemProps) {
  // The visible title is the plain displayName, with the number of bets on the line below. The
  // stake input and the free bet selector get fullName instead, so two covers of 4 and 11 bets
  // that share a title still have different names there. The rejection text takes the inner
  // item.bet, not the item.
  return (
    <ThemedView style={styles.item}>
      <ThemedView style={styles.content}>
        <ThemedView style={text.columns}>
          <ThemedView style={[text.fill, styles.info]}>
            <ThemedView style={text.line}>
              <ThemedText style={text.name}>{item.displayName} @</ThemedText>
              <OldOdds odds={item.formattedOdds} />
              <ThemedText style={text.odds}>{item.formattedOdds}</ThemedText>
            </ThemedView>
            <ThemedText style={text.detail}>Bets: {item.numberBets}</ThemedText>
          </ThemedView>
          <BetStakeInput bet={item} name={fullName(item)} systemBet={!item.isCombiBet} />
        </ThemedView>
        <FreeBetSelector item={item} name={fullName(item)} />
      </ThemedView>
      <BetRejectionError bet={item.bet} />
    </ThemedView>
  )
})

/**
 * The parent passes isLast because a row cannot know its place; it drops the dividing line under
 * the final row.
 */
export const SystemBetItemV2 = observer(function SystemBetItemV2({ item, isLast }: ItemProps & { isLast: boolean }) {
  const { hasSPSelection } = item
  // With a starting-price selection the final odds are not known yet, so the odds are left out and
  // the returns read N/A instead of a computed amount.
  return (
    <ThemedView style={[styles.content, !isLast && styles.ruled]}>
      <ThemedView style={[text.columns, styles.centred]}>
        <ThemedView style={text.fill}>
          <ThemedView style={text.line}>
            <ThemedText style={[text.name, text.capitalised]}>{betTitle(item.displayName, hasSPSelection)}</ThemedText>
            {!hasSPSelection && <ThemedText style={text.odds}>{item.formattedOdds}</ThemedText>}
          </ThemedView>
          <ThemedText style={text.detail}>
            Returns: {hasSPSelection ? 'N/A' : formatMoney(item.totalReturns)}
          </ThemedText>
        </ThemedView>
        <BetStakeInput bet={item} name={fullName(item)} systemBet hideWinnings />
        <ThemedView style={styles.count}>
          <ThemedText style={text.odds}>{item.numberBets}</ThemedText>
          <ThemedText style={text.detail}>Bets</ThemedText>
        </ThemedView>
      </ThemedView>
      {item.isEachWayAvailable && <EachWayCheckbox bets={[item]} isMultiple />}
    </ThemedView>
  )
})

/**
 * StakeBox wants both one bet and a list, so the parlay is passed as itself and as a list of one.
 * A preset amount is set as the total stake of this parlay alone.
 */
export const CombiBetItemV2 = observer(function CombiBetItemV2({ item }: ItemProps) {
  const { displayName, hasSPSelection } = item
  // An empty string means no odds to show. Boosted odds need a boost that is set and no
  // starting-price selection; if either condition fails, the text stays empty.
  return (
    <>
      {!Globals.Features('betslip.suspendedDesign') && (
        <PresetStakePanel bet={item} name={displayName} stakeChange={(amount) => item.setTotalStake(amount)} />
      )}
      <StakeBox
        name={displayName}
        bet={item}
        bets={[item]}
        odds={hasSPSelection ? '' : item.formattedOdds}
        boostedOdds={item.boostedOdds && !hasSPSelection ? item.formattedBoostedOdds : ''}
        isSPBet={hasSPSelection}
      />
    </>
  )
})

/**
 * The content style is shared by SystemBetItem and SystemBetItemV2. The v2 row does not use the
 * item style, so ruled brings back the same bottom line.
 */
const styles = createStyle({
  item: {
    borderBottomWidth: 1,
    borderBottomColor: '@dark4',
    backgroundColor: '@betslipModalSportsSystemItemBackground',
  },
  info: { backgroundColor: '@betslipModalSportsSystemBetItemEventInfoBackground' },
  content: { padding: 12, gap: 8 },
  ruled: { borderBottomWidth: 1, borderBottomColor: '@dark4' },
  centred: { alignItems: 'center' },
  count: { minWidth: 28, alignItems: 'center' },
})
