/*
 * Puts together the error banner, the totals, the odds toggle and the place button. The footer
 * itself reads no store and isn't an observer; the parts that read core.betslip are, so a new
 * total doesn't re-render the whole footer. Below the keypad the banner, the toggle and the shadow
 * are left out. Amounts go down as plain numbers to Total, which formats them.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { betslipPackageColors as colors } from '@/betslip/slip/betslipPackageColors'
import { heldPress } from '@/betslip/slip/heldPress'
import { core } from '@/core'
import { formatMoney } from '@/core/money'
import { Switch } from '@/ui/controls/Switch'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { ErrorDetailsBanner } from './ErrorDetailsBanner'
import { PlaceBetStatusButton } from './PlaceBetStatusButton'

interface BetslipSummaryFooterProps {
  /**
   * Also asks the totals to hold their height, but isShort wins there: MainTotals shows its two
   * rows and reserves nothing.
   */
  isBelowKeys?: boolean
  /** Omits the less important rows. */
  isShort?: boolean
}

/** What the bets cost and pay, and the button that places them. */
export function BetslipSummaryFooter({ isBelowKeys = false, isShort = false }: BetslipSummaryFooterProps) {
  return (
    <ThemedView {...heldPress} style={!isBelowKeys && styles.shadow}>
      {!isBelowKeys && <ErrorDetailsBanner />}
      <ThemedView style={styles.panel}>
        {isShort ? <MainTotals /> : <Totals isSteady={isBelowKeys} />}
        {!isBelowKeys && <AcceptOddsToggle />}
        <ThemedView style={[styles.button, isBelowKeys && styles.buttonBelowTotals]}>
          <PlaceBetStatusButton />
        </ThemedView>
      </ThemedView>
    </ThemedView>
  )
}

/** Below the keypad, the first digit must not add rows, or the keys would shift before the second. */
const Totals = observer(function Totals({ isSteady }: { isSteady: boolean }) {
  const { hasBoost, totalBonusAmount, totalBonusPayout } = core.betslip
  // A bonus amount other than 0 adds two rows. A row is 20 high plus 4 of padding, so the reserved
  // 96 fits all four, where two take 48. The space is held only while hasBoost is set.
  return (
    <ThemedView style={isSteady && hasBoost && styles.fourTotals}>
      <MainTotals />
      {totalBonusAmount !== 0 && (
        <>
          <Total label={Globals.translate('header.bonus')} amount={totalBonusAmount} />
          <Payout label={Globals.translate('betslip.potential_payout_with_bonus')} amount={totalBonusPayout} />
        </>
      )}
    </ThemedView>
  )
})

const MainTotals = observer(function MainTotals() {
  const { totalStake, totalPayout } = core.betslip
  return (
    <>
      <Total label={Globals.translate('betslip.total_stake')} amount={totalStake} />
      <Payout label={Globals.translate('betslip.potential_payout')} amount={totalPayout} />
    </>
  )
})

interface TotalProps {
  label: string
  amount: number
  /**
   * False shows "N/A" in place of the amount.
   */
  isKnown?: boolean
}

const Total = ({ label, amount, isKnown = true }: TotalProps) => (
  <ThemedView style={styles.total}>
    <ThemedText style={styles.label}>{label}</ThemedText>
    <ThemedText style={styles.amount}>{isKnown ? formatMoney(amount) : 'N/A'}</ThemedText>
  </ThemedView>
)

/**
 * The flag comes after the spread, so the store's value wins over one that is passed in. Stake and
 * bonus amounts use Total directly and keep its default of true.
 */
const Payout = observer((props: TotalProps) => <Total {...props} isKnown={core.betslip.isPayoutKnown} />)

const AcceptOddsToggle = observer(function AcceptOddsToggle() {
  // Also given to the switch, as the text beside it isn't tied to it for a screen reader.
  const label = Globals.translate('betslip.accept_all_odds')
  return (
    <ThemedView style={styles.toggle}>
      <ThemedText style={[styles.label, styles.toggleLabel]}>{label}</ThemedText>
      <Switch
        accessibilityLabel={label}
        value={core.betslip.acceptOddsChanges}
        onValueChange={core.betslip.onToggleAcceptOddsChanges}
      />
    </ThemedView>
  )
})

/**
 * In the footer's style array buttonBelowTotals comes after button, so its margin of 6 replaces
 * the 10.
 */
const styles = createStyle({
  panel: {
    paddingTop: 12,
    paddingHorizontal: 12,
    borderTopWidth: 1,
    borderTopColor: colors.brands.b1,
    backgroundColor: colors.bg2,
  },
  shadow: { boxShadow: '0 -8px 30px rgba(0, 0, 0, 0.5)' },
  fourTotals: { minHeight: 96 },
  total: { paddingBottom: 4, flexDirection: 'row', justifyContent: 'space-between', gap: 8 },
  label: { flexShrink: 1, fontSize: 14, lineHeight: 20, color: '#e5e5e5' },
  amount: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: colors.text.primary },
  toggle: {
    marginTop: 6,
    paddingTop: 7,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    borderTopWidth: 1,
    borderTopColor: '#3a3a3a',
  },
  toggleLabel: { flex: 1, fontSize: 13 },
  button: { marginTop: 10 },
  buttonBelowTotals: { marginTop: 6 },
})
