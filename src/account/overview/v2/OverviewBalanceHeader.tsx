/*
 * Draws the top of the second overview: username, cash and rewards on the left, a link to the
 * profile on the right, then two more balances and a deposit button. The amounts are read from
 * accountStore during render. The reload button asks the store for fresh balances and takes no
 * result back, so new figures reach the header through the store alone.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Animated, Easing, Platform } from 'react-native'
import { Figure } from '@/account/overview/Figure'
import { Globals } from '@/base/Globals'
import { formatMoney } from '@/core/money'
import { accountStore } from '@/session/account/accountStore'
import { SocialAvatar } from '@/social/avatar/SocialAvatar'
import { Button } from '@/ui/controls/Button'
import { useIsNarrow } from '@/ui/layout/useIsNarrow'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'

export const OverviewBalanceHeader = observer(function OverviewBalanceHeader() {
  // Either may be missing. Without an account the name stays blank, and without an id the profile
  // link is left out, since both its route and its avatar need one. The test is against undefined,
  // so an id of 0 would still count.
  const { account, accountId } = accountStore
  // Narrow screens get a smaller cash figure and avatar. smallCash is laid over cash and replaces
  // only its size and line height, while the two avatar styles replace each other.
  const isNarrow = useIsNarrow()
  return (
    <ThemedView style={styles.header}>
      <ThemedView style={styles.line}>
        <ThemedView style={styles.fill}>
          <ThemedText style={styles.text}>{account?.username}</ThemedText>
          <ThemedView style={[styles.line, styles.balance]}>
            <ThemedText style={[styles.cash, isNarrow && styles.smallCash]}>
              {formatMoney(accountStore.cashBalance)}
            </ThemedText>
            <ReloadButton />
          </ThemedView>
          <ThemedView style={styles.line}>
            <ThemedEntypoIcon
              name="diamond"
              size={16}
              accessibilityLabel={Globals.translate('overview.rewards')}
              style={styles.icon}
            />
            <ThemedText style={styles.text}>{`+${Number(accountStore.rewardsBalance)}`}</ThemedText>
          </ThemedView>
        </ThemedView>
        {accountId !== undefined && (
          <ThemedButton
            accessibilityLabel={Globals.translate('header.user_menu.my_profile')}
            onPress={() => Globals.navigate('SocialProfile', { accountId })}
            style={styles.profile}
          >
            <SocialAvatar accountId={accountId} imageStyle={isNarrow ? styles.smallAvatar : styles.avatar} />
            <ThemedText style={styles.profileLabel}>{Globals.translate('header.user_menu.my_profile')}</ThemedText>
          </ThemedButton>
        )}
      </ThemedView>
      <ThemedView style={styles.line}>
        <Figure label={Globals.translate('overview.withdrawable')} amount={accountStore.withdrawalBalance} />
        <Figure label={Globals.translate('overview.casino_bonus')} amount={accountStore.gameBonusBalance} />
      </ThemedView>
      <Button
        label={Globals.translate('header.deposit', '', undefined, 2)}
        onPress={() => Globals.navigate('DEPOSIT_VIEW')}
      />
    </ThemedView>
  )
})

/** Turns three times in two seconds, however soon the balance arrives. */
function ReloadButton() {
  // Created once by the state initialiser and kept across renders. A new value at each render
  // would cut the icon off from a running animation.
  const [spinValue] = useState(() => new Animated.Value(0))
  const updateAccountBalance = () => {
    // After a full turn the value rests at 1, and animating from 1 to 1 would show no movement. A
    // press in mid-turn also starts again from 0.
    spinValue.setValue(0)
    // React Native's native animation driver does not exist on the web, so the animation runs in
    // JavaScript there.
    const useNativeDriver = Platform.OS !== 'web'
    Animated.timing(spinValue, { toValue: 1, duration: 2_000, easing: Easing.linear, useNativeDriver }).start()
    // Not awaited: the animation and the request run side by side, and neither ends the other.
    void accountStore.fetchAccountBalance()
  }
  // 1080 degrees is 3 × 360, so the icon comes to rest upright and the later reset to 0 is not
  // seen. With linear easing the value is 0.5 after one second, which is 540 degrees.
  const rotate = spinValue.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '1080deg'] })
  return (
    <ThemedButton
      accessibilityLabel={Globals.translate('overview.reload_balance')}
      onPress={updateAccountBalance}
      style={styles.reload}
    >
      <Animated.View style={{ transform: [{ rotate }] }}>
        <ThemedEntypoIcon name="refresh" size={22} style={styles.icon} />
      </Animated.View>
    </ThemedButton>
  )
}

/**
 * Each avatar's radius is half its side, 44 of 88 and 32 of 64, which makes it a circle. The
 * reload button is larger than its 22-point icon to give a bigger area to press.
 */
const styles = createStyle({
  header: { padding: 16, gap: 16, backgroundColor: '@dark1' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  fill: { flex: 1 },
  text: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  balance: { flexWrap: 'wrap' },
  cash: { fontSize: 28, lineHeight: 34, fontWeight: '700' },
  smallCash: { fontSize: 24, lineHeight: 30 },
  icon: { color: '@goldText' },
  reload: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  profile: { alignItems: 'center', gap: 4 },
  avatar: { width: 88, height: 88, borderRadius: 44 },
  smallAvatar: { width: 64, height: 64, borderRadius: 32 },
  profileLabel: { fontSize: 12, lineHeight: 16, color: '@light2' },
})
