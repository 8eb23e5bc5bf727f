import { observer } from 'mobx-react-lite'
import { useEffect, useState, type ReactNode } from 'react'
import { Animated, Platform } from 'react-native'
import { Globals } from '@/base/Globals'
import { casinoStore } from '@/casino/casinoStore'
import { formatMoney } from '@/core/money'
import { accountStore } from '@/session/account/accountStore'
import { SessionTimer } from '@/session/compliance/SessionTimer'
import { IconButton } from '@/ui/controls/IconButton'
import { useReducedMotion } from '@/ui/feedback/useReducedMotion'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'

export const CasinoGameHeader = observer(function CasinoGameHeader({ onClose }: { onClose: () => void }) {
  const { account, cashBalance, gameBonusBalance } = accountStore
  return (
    <ThemedView style={styles.header}>
      {account && Globals.Features('casino.balances') && (
        <ThemedView style={styles.balances}>
          <ThemedText style={styles.balance}>Cash Balance: {formatMoney(cashBalance)}</ThemedText>
          {Number(gameBonusBalance) !== 0 && (
            <Pulse>
              <ThemedText style={styles.balance}>Casino Bonus Balance: {formatMoney(gameBonusBalance)}</ThemedText>
            </Pulse>
          )}
        </ThemedView>
      )}
      {account && Globals.Features('casino.liveClock') && (
        <ThemedView style={styles.timer}>
          <SessionTimer casino />
        </ThemedView>
      )}
      {!casinoStore.ogsInprogress && (
        <IconButton
          icon="circle-with-cross"
          label={Globals.translate('casino.close_game')}
          size={28}
          color="@betslipModalHeaderCloseIcon"
          style={styles.close}
          onPress={onClose}
        />
      )}
    </ThemedView>
  )
})

/** Fades half out and in again, three times. */
function Pulse({ children }: { children: ReactNode }) {
  const [opacity] = useState(() => new Animated.Value(1))
  const isStill = useReducedMotion()
  useEffect(() => {
    if (isStill) return undefined
    const useNativeDriver = Platform.OS !== 'web'
    const fades = [0.5, 1].map((toValue) => Animated.timing(opacity, { toValue, duration: 1000, useNativeDriver }))
    const pulse = Animated.loop(Animated.sequence(fades), { iterations: 3 })
    pulse.start()
    return pulse.stop
  }, [isStill, opacity])
  return <Animated.View style={{ opacity }}>{children}</Animated.View>
}

const styles = createStyle({
  header: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    backgroundColor: '@casinoHeaderBackground',
  },
  balances: {
    flex: 1,
    paddingTop: 8,
    paddingLeft: '@casinoGameBalancePaddingLeft',
    paddingBottom: '@casinoGameBalancePaddingBottom',
  },
  balance: { fontSize: 12, lineHeight: 16, fontWeight: 'bold', color: '@casinoGameBalanceColor' },
  // The timer's text is black.
  timer: { paddingHorizontal: 6, paddingVertical: 2, borderRadius: 6, backgroundColor: '@light1' },
  close: { width: 52 },
})
