/*
 * Draws the frame of the safer-gambling route: a header row above a scrolling body, with pm.screen
 * choosing the inner page. That same value is printed as the title, so the values of Screens are
 * text the customer reads as well as keys. The inner page receives the model as parentPm and works
 * back on the frame through it: the self-exclusion page moves on with setScreen, and the time-out
 * page calls setHideCloseIcon when it saves.
 */
import type { ComponentType } from 'react'
import { Globals } from '@/base/Globals'
import { presenter } from '@/ui/binding/presenter'
import { CloseButton, IconButton } from '@/ui/controls/IconButton'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedKeyboardAwareScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'
import { AccountSafetyMenu } from './AccountSafetyMenu'
import { SaferGamblingDepositLimitView } from './DepositLimitView'
import { GamstopInfoView, SaferGamblingInfoView } from './infoViews'
import { RealityCheckView } from './RealityCheckView'
import { SaferGamblingPM, Screens, type InnerPageProps, type Screen } from './SaferGamblingPM'
import { SaferGamblingSelfExclusionView, SelfExclusionConfirmationView } from './selfExclusionViews'
import { TimeOutView } from './TimeOutView'

/**
 * Typed as a Record over Screen, so a new screen without a page fails to compile. Pages that take
 * no props, such as GamstopInfoView, fit as well, because a function may ignore the props it is
 * given.
 */
const bodies: Record<Screen, ComponentType<InnerPageProps>> = {
  [Screens.ACCOUNT_SAFETY]: AccountSafetyMenu,
  [Screens.SAFER_GAMBLING]: SaferGamblingInfoView,
  [Screens.REALITY_CHECK]: RealityCheckView,
  [Screens.TIMEOUT]: TimeOutView,
  [Screens.SELF_EXCLUSION]: SaferGamblingSelfExclusionView,
  [Screens.DEPOSIT_LIMIT]: SaferGamblingDepositLimitView,
  [Screens.GAMSTOP]: GamstopInfoView,
  [Screens.SELF_EXCLUSION_CONFIRMATION]: SelfExclusionConfirmationView,
}

/** One route that switches between its inner pages by itself. */
export const SaferGamblingScreen = presenter(SaferGamblingPM, function SaferGamblingScreen({ pm }) {
  // The capital letter matters: JSX reads a lower-case tag as a built-in element, not as a
  // variable that holds a component.
  const Body = bodies[pm.screen]
  // The key on the scroll view makes React mount a new one when the screen changes, so the next
  // page starts at the top. Without it, the scroll position of a long page would carry over to the
  // next. The two side boxes are drawn even when they hold no button, as they keep the title in
  // the middle.
  return (
    <ThemedView style={styles.screen}>
      <ThemedView style={styles.header}>
        <ThemedView style={styles.side}>
          {Globals.Features('account.layout.v2') && (
            <IconButton
              icon="chevron-left"
              label={Globals.translate('generic.back')}
              color="@helperButton"
              onPress={pm.onBack}
            />
          )}
        </ThemedView>
        <ThemedView style={styles.middle}>
          <ThemedText
            accessibilityRole="header"
            aria-level={1}
            style={[styles.title, pm.isConfirmation && styles.notice]}
          >
            {pm.screen}
          </ThemedText>
          {pm.isMenu && <ThemedEntypoIcon name="shield-check" size={20} style={styles.icon} />}
        </ThemedView>
        <ThemedView style={styles.side}>
          {!pm.isMenu && !pm.hideCloseIcon && <CloseButton onPress={() => Globals.goBack()} />}
        </ThemedView>
      </ThemedView>
      <ThemedKeyboardAwareScrollView key={pm.screen}>
        <Body parentPm={pm} />
      </ThemedKeyboardAwareScrollView>
    </ThemedView>
  )
})

/**
 * Both sides are 44 wide, so the title stays centred whichever buttons show. The title may shrink,
 * which lets a long one wrap instead of pushing the icon out of the row.
 */
const styles = createStyle({
  screen: { flex: 1 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderBottomColor: '@dark4',
    backgroundColor: '@dark0',
  },
  side: { width: 44, height: 44 },
  middle: { flex: 1, paddingVertical: 4, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  title: { flexShrink: 1, fontSize: 16, lineHeight: 20, fontWeight: '700', textAlign: 'center' },
  notice: { fontSize: 14, lineHeight: 18 },
  icon: { color: '@goldText' },
})
