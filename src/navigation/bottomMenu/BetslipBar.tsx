/*
 * Draws the bar that leads to the classic slip, with the number of selections and their total
 * odds. Count, odds and the press handler come from the presentation model; two features decide
 * whether the badge and the odds are visible, and the theme can restyle each section.
 */
import { Globals } from '@/base/Globals'
import { presenter } from '@/ui/binding/presenter'
import { Blank } from '@/ui/controls/Blank'
import { Badge } from '@/ui/feedback/Badge'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedAwesomeIcon, ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { BetslipBarPM } from './BetslipBarPM'

/** Opens the classic slip; shown once it has a selection. */
export const BetslipBar = presenter(BetslipBarPM, function BetslipBar({ pm }) {
  const { betsCount, formattedOdds } = pm
  // A count of 0 renders nothing, so the bar takes no room while the slip is empty.
  if (!betsCount) return null
  // These styles stand after the local ones in each style array, so by React Native's rule the
  // theme's values win.
  const { container, leftSection, centerSection, rightSection, counter } = Variables.BetslipMenu
  // The choice also changes the spoken label: with two selections it is "2 Betslip" when the odds
  // are hidden, and otherwise "Betslip, 2, Total Odds: 6.00", for example.
  const hidesOdds = Globals.Features('betslip.hideBetslipMenuDetails') === true
  return (
    <ThemedButton
      accessibilityLabel={hidesOdds ? `${betsCount} Betslip` : `Betslip, ${betsCount}, Total Odds: ${formattedOdds}`}
      onPress={pm.onBetslipHandleClick}
      style={[styles.bar, container]}
    >
      <ThemedView style={leftSection} />
      <ThemedView style={[styles.center, centerSection]}>
        {!Globals.Features('betslip.showTopBetCountWithMenu') && (
          <>
            <Badge value={betsCount} color="@betCountText" style={[styles.counter, counter]} />
            <Blank />
            {hidesOdds && <ThemedText style={styles.text}>Betslip</ThemedText>}
          </>
        )}
        {!hidesOdds && (
          <ThemedText style={styles.text}>
            Total Odds: <ThemedText style={styles.odds}>{formattedOdds}</ThemedText>
          </ThemedText>
        )}
      </ThemedView>
      <ThemedView style={[styles.right, rightSection]}>
        <ThemedAwesomeIcon name="angle-up" size={25} style={styles.angle} />
      </ThemedView>
    </ThemedButton>
  )
})

const styles = createStyle({
  bar: {
    width: '100%',
    minHeight: 44,
    paddingHorizontal: 15,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: '@betslipMenuContainerBgColor',
  },
  center: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  right: { alignItems: 'flex-end' },
  counter: { backgroundColor: '@betCountContainer' },
  text: { fontSize: 14, lineHeight: 20, color: '@white' },
  odds: { fontWeight: 'bold' },
  angle: { color: '@betslipMenuAngleColor' },
})
