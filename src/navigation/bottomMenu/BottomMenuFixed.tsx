/*
 * Draws the two bottom bars with a fixed set of entries: two pages, the betslip button, then two
 * more pages. Both are one component, in which `flat` switches the sizes, the shape of the middle
 * button and the in-play count. Presses on the pages go through the presentation model, and the
 * betslip opens through its modal slot.
 */
import { Globals } from '@/base/Globals'
import { openBetslip } from '@/base/modalSlots'
import { presenter } from '@/ui/binding/presenter'
import { Badge } from '@/ui/feedback/Badge'
import { ThemedStyles } from '@/ui/theme/navigationStyles'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { TokenReference } from '@/ui/theme/themedStyle'
import { BottomMenuPM, type MenuTarget } from './BottomMenuPM'
import { useBottomEdge } from './useBottomEdge'

interface Slot {
  target: MenuTarget
  /**
   * A function, so that the text is looked up at each render and not once when the module loads.
   */
  label: () => string
  icon: TokenReference
}

/** The betslip button is in the middle. */
const slots: readonly Slot[] = [
  { target: 'home', label: () => Globals.translate('header.home'), icon: '@homeBottom' },
  { target: 'live', label: () => Globals.translate('top_nav.links.live.label'), icon: '@live' },
  { target: 'allSports', label: () => Globals.translate('burger.header.sports_betting'), icon: '@az_sports' },
  { target: 'accountOverview', label: () => Globals.translate('top_nav.links.account.label'), icon: '@account' },
]

/** Four pages around the betslip. `flat`: no round button, and with the in-play count. */
const FixedMenu = presenter<{ flat?: boolean }, BottomMenuPM>(BottomMenuPM, function FixedMenu({ pm, flat }) {
  const marginBottom = useBottomEdge()
  // 0 stands for "no badge" as well: without `flat` or the feature, the live entry looks the same
  // as with no event in play.
  const inPlay = flat && Globals.Features('sportMenu.icons.eventCounter') ? pm.inPlayEventsCount : 0
  // The names are assigned by position, so the order of `slots` decides which button lands on
  // which side of the betslip. A fifth slot would be built but not shown.
  const [home, live, allSports, account] = slots.map(({ target, label, icon }) => (
    <ThemedButton key={target} style={styles.slot} onPress={() => pm.navigateTo(target)}>
      <ThemedImage source={icon} style={flat ? styles.flatIcon : styles.icon} />
      {target === 'live' && inPlay > 0 && <Badge value={inPlay} color="@white" style={styles.counter} />}
      <ThemedText numberOfLines={1} style={[styles.label, flat && styles.flatLabel]}>
        {label()}
      </ThemedText>
    </ThemedButton>
  ))
  // The betslip's spoken label leaves out a zero: an amount of 0 becomes an empty string and
  // `trim` removes the space after it, while 2 is read out before the word. The badge follows the
  // same rule.
  return (
    <ThemedView style={[ThemedStyles.bottomMenu, { marginBottom }]}>
      {home}
      {live}
      <ThemedButton
        accessibilityLabel={`${pm.betsAmount || ''} ${Globals.translate('betslip.betslip')}`.trim()}
        style={flat ? styles.flatBetslip : styles.betslip}
        onPress={() => openBetslip()}
      >
        <ThemedImage source="@betslip" style={flat ? styles.flatBetslipIcon : styles.betslipIcon} />
        {pm.betsAmount > 0 && <Badge value={pm.betsAmount} color="@bottomMenuBackgroundColor" style={styles.lozenge} />}
      </ThemedButton>
      {allSports}
      {account}
    </ThemedView>
  )
})

export const BottomMenuV1 = () => <FixedMenu />
export const BottomMenuV3 = () => <FixedMenu flat />

/**
 * Four slots of 20% leave a fifth of the width to the betslip, and `flexShrink` lets them give way
 * when that is too little. On a bar 320 wide, four times 64 plus the round button's 72 makes 328,
 * so each slot shrinks by 2. The radius of 36 is half the button's size, which makes it a circle,
 * and the negative margin lifts it above the bar.
 */
const styles = createStyle({
  slot: { width: '20%', height: '100%', flexShrink: 1, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 30, height: 30, tintColor: '@bottomMenuIcons' },
  flatIcon: { width: 27, height: 27, tintColor: '@bottomMenuIcons' },
  label: { fontSize: 12, lineHeight: 16, fontWeight: '700', textAlign: 'center', color: '@bottomMenuIcons' },
  flatLabel: { fontSize: 11 },

  betslip: {
    width: 72,
    height: 72,
    marginTop: -20,
    borderWidth: 5,
    borderRadius: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderColor: '@bottomMenuBorderBetslip',
    backgroundColor: '@bottomMenuBetslip',
  },
  flatBetslip: { width: 50, height: 50, marginHorizontal: 15, alignItems: 'center', justifyContent: 'center' },
  betslipIcon: { width: 30, height: 30, tintColor: '@white' },
  flatBetslipIcon: { width: 46, height: 46, tintColor: '@white' },
  lozenge: { position: 'absolute', top: 0, right: 0, backgroundColor: '@bottomBetslipLozengeBg' },
  counter: { position: 'absolute', top: 0, right: '20%', backgroundColor: '@lost' },
})
