import type { ComponentType } from 'react'
import { Globals } from '@/base/Globals'
import { presenter } from '@/ui/binding/presenter'
import { createStyle } from '@/ui/theme/resolveStyle'
import {
  ThemedButton,
  ThemedEntypoIcon,
  ThemedKeyboardAwareScrollView,
  ThemedText,
  ThemedView,
} from '@/ui/theme/themed'
import { AccountSafetyMenu } from './AccountSafetyMenu'
import { SaferGamblingDepositLimitView } from './DepositLimitView'
import { GamstopInfoView, SaferGamblingInfoView } from './infoViews'
import { RealityCheckView } from './RealityCheckView'
import { SaferGamblingPM, Screens, type InnerPageProps, type Screen } from './SaferGamblingPM'
import { SaferGamblingSelfExclusionView, SelfExclusionConfirmationView } from './selfExclusionViews'
import { TimeOutView } from './TimeOutView'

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
  const Body = bodies[pm.screen]
  return (
    <ThemedView style={styles.screen}>
      <ThemedView style={styles.header}>
        <ThemedView style={styles.side}>
          {Globals.Features('account.layout.v2') && (
            <ThemedButton
              accessibilityLabel={Globals.translate('generic.back')}
              style={styles.side}
              onPress={pm.onBack}
            >
              <ThemedEntypoIcon name="chevron-left" size={24} style={styles.back} />
            </ThemedButton>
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
          {!pm.isMenu && !pm.hideCloseIcon && (
            <ThemedButton
              accessibilityLabel={Globals.translate('forms.close')}
              style={styles.side}
              onPress={() => Globals.goBack()}
            >
              <ThemedEntypoIcon name="close" size={20} style={styles.close} />
            </ThemedButton>
          )}
        </ThemedView>
      </ThemedView>
      <ThemedKeyboardAwareScrollView key={pm.screen}>
        <Body parentPm={pm} />
      </ThemedKeyboardAwareScrollView>
    </ThemedView>
  )
})

const styles = createStyle({
  screen: { flex: 1 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderBottomColor: '@dark4',
    backgroundColor: '@dark0',
  },
  side: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  middle: { flex: 1, paddingVertical: 4, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  title: { flexShrink: 1, fontSize: 16, lineHeight: 20, fontWeight: '700', textAlign: 'center' },
  notice: { fontSize: 14, lineHeight: 18 },
  back: { color: '@helperButton' },
  close: { color: '@white' },
  icon: { color: '@goldText' },
})
