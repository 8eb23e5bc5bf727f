/*
 * Renders the wheel section below a bet and, as a separate component, the popup with the details
 * of a prize. The panel reads the bet through SpinWheelInfoModel, and a press on its button passes
 * through that model to spinWheelStore. When the store changes, the panel renders again and drops
 * the prize icons and the button once the bet no longer counts as unspun. WinPopup takes no props
 * and follows the store alone, so it does not depend on a panel being on screen.
 */
import { observer } from 'mobx-react-lite'
import { BonusCard } from '@/rewards/bonuses/BonusCard'
import { OfferTermsModal } from '@/rewards/bonuses/OfferTermsModal'
import { presenter } from '@/ui/binding/presenter'
import { Link } from '@/ui/controls/Link'
import { ActivitySpinner } from '@/ui/feedback/ActivitySpinner'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { SpinWheelInfoModel } from './SpinWheelInfoModel'
import { SpinWheelResult } from './SpinWheelResult'
import { spinWheelStore } from './spinWheelStore'
import { rewardKinds, type RewardType } from './wheelRewards'

/** Offers a placed bet its spin, then shows what came of it. Nothing for a bet without a wheel. */
export const SpinWheelPanel = presenter(SpinWheelInfoModel, function SpinWheelPanel({ pm, betId }) {
  const { spinWheel, isShowRewards } = pm
  // Loading is tested before the missing wheel; the other way round, the panel would stay blank
  // while its first load runs.
  if (pm.isLoading) return <ActivitySpinner style={spinner} />
  if (!spinWheel) return null
  // The result row stands outside both conditions, so it remains in place before and after the
  // spin and only changes its content. A wheel without a cost shows 0.
  return (
    <ThemedView style={styles.panel}>
      {isShowRewards && <SpinWheelRewards />}
      <SpinWheelResult betId={betId} />
      {isShowRewards && <SpinWheelButton wheelCost={spinWheel.wheelCost ?? 0} onPress={pm.onSpinWheelClick} />}
      <Link onPress={pm.toggleTerms}>Terms & Conditions</Link>
      <OfferTermsModal showTerms={pm.showTerms} route={pm.terms} header="Spin Wheel Terms" onClose={pm.toggleTerms} />
    </ThemedView>
  )
})

/** The same for every wheel. */
const rewards: readonly [type: RewardType, text: string][] = [
  ['ODDS_BOOST', 'Odds\nBoost'],
  ['INSURANCE', 'Insurance'],
  ['FREE_SPIN', 'Free\nSpins'],
  ['FULL_INSURANCE', 'Full\nInsurance'],
  ['FREE_BET', 'Free\nBet'],
]

/**
 * Each prize takes an equal share of the row. The negative margin gives back 8 of the panel's
 * padding of 12, which leaves more room for the texts.
 */
function SpinWheelRewards() {
  return (
    <ThemedView style={styles.rewards}>
      {rewards.map(([type, text]) => (
        <ThemedView key={type} style={styles.reward}>
          <ThemedImage source={rewardKinds[type].icon} style={styles.rewardIcon} />
          <ThemedText style={styles.rewardText}>{text}</ThemedText>
        </ThemedView>
      ))}
    </ThemedView>
  )
}

/**
 * The label takes all the width that the cost leaves, so the cost with its divider sits at the
 * right end.
 */
function SpinWheelButton({ wheelCost, onPress }: { wheelCost: number; onPress: () => void }) {
  return (
    <ThemedButton style={styles.button} onPress={onPress}>
      <ThemedText style={[styles.buttonText, styles.buttonLabel]}>Spin Wheel</ThemedText>
      <ThemedView style={styles.cost}>
        <ThemedText style={styles.buttonText}>{wheelCost}</ThemedText>
        <ThemedImage source="@diamond" style={styles.diamond} />
      </ThemedView>
    </ThemedButton>
  )
}

/** The details of a won free bet or free spins. The card opens them by itself; its small form stays out of sight. */
export const WinPopup = observer(function WinPopup() {
  const { popupBetId, popupData, closePopup } = spinWheelStore
  if (!popupData) return null
  // The key mounts a new card for each bet. BonusCardModel reads popup only in its constructor, so
  // a card kept from an earlier win would not open again. Closing the details calls closePopup on
  // the store.
  return (
    <ThemedView style={styles.offScreen}>
      <BonusCard key={popupBetId} popup bonusData={popupData} onClose={closePopup} />
    </ThemedView>
  )
})

const spinner = { marginTop: 24, marginBottom: 24 }

/**
 * The absolute position of offScreen also takes the hidden card out of the layout, so it leaves no
 * gap.
 */
const styles = createStyle({
  panel: { padding: 12, gap: 12, borderTopWidth: 1, borderTopColor: '@dark4' },
  rewards: { marginHorizontal: -8, flexDirection: 'row' },
  reward: { flex: 1, alignItems: 'center', gap: 4 },
  rewardIcon: { width: 35, height: 35 },
  rewardText: { fontSize: 10, lineHeight: 13, fontWeight: '600', textAlign: 'center', textTransform: 'uppercase' },
  button: { height: 50, flexDirection: 'row', alignItems: 'center', borderRadius: 6, backgroundColor: '@bc1' },
  buttonText: { fontSize: 16, lineHeight: 20, fontWeight: '700', color: '@black' },
  buttonLabel: { flex: 1, textAlign: 'center' },
  cost: {
    height: 30,
    paddingHorizontal: 20,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    borderLeftWidth: 1,
    borderLeftColor: '@black',
  },
  diamond: { width: 20, height: 20 },
  offScreen: { position: 'absolute', left: -1000 },
})
