/*
 * Shows a button with the count of single bets from the betslip store, or nothing where feature
 * flags rule it out.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { betslipStore } from '@/betslip/betslipStore'
import { Badge } from '@/ui/feedback/Badge'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage } from '@/ui/theme/themed'

/** Opens the classic betslip, and shows how many selections are on it. */
export const BetslipIcon = observer(function BetslipIcon() {
  const { Features: isOn } = Globals
  // The new betslip rules this icon out altogether. A bottom menu does so too, unless
  // betslip.showTopBetCountWithMenu is on.
  if (isOn('betslip.new') || (isOn('bottomMenu') && !isOn('betslip.showTopBetCountWithMenu'))) return null
  const count = betslipStore.singleBetCount
  // With sports on, the button stays at a count of 0, showing its image without a badge. With
  // sports off there is no image, so an empty slip would leave a bare button.
  if (!count && !isOn('sports')) return null
  return (
    <ThemedButton
      accessibilityLabel={`${count || ''} ${Globals.translate('betslip.betslip')}`.trim()}
      style={styles.button}
      onPress={betslipStore.navigateToBetslipModal}
    >
      {isOn('sports') && <ThemedImage source="@checkout" style={styles.icon} />}
      {count > 0 && <Badge value={count} color="@headerViewBetCountText" style={styles.lozenge} />}
    </ThemedButton>
  )
})

const styles = createStyle({
  button: { width: 38, height: 44, alignItems: 'flex-end', justifyContent: 'center' },
  icon: { width: 26, height: 26, tintColor: '@headerViewDepositIcon' },
  lozenge: {
    position: 'absolute',
    top: 2,
    right: -6,
    borderWidth: 1,
    borderColor: '@heaverViewBetslipLozengeBorder',
    backgroundColor: '@headerViewBetslipLozengeBg',
  },
})
