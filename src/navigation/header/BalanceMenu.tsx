import { observer } from 'mobx-react-lite'
import { useEffect, useState, type ReactNode } from 'react'
import { useWindowDimensions } from 'react-native'
import { Globals } from '@/base/Globals'
import { formatMoney } from '@/core/money'
import { columnOf } from '@/platform/column'
import { accountStore } from '@/session/account/accountStore'
import { lazyView } from '@/ui/lazy/lazyView'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { useModalInsets } from '@/ui/overlays/useModalInsets'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'

const WalletMenu = lazyView(async () => (await import('@/session/account/WalletMenu')).WalletMenu)

/** The customer's name and balance; a press opens the wallet menu. */
export const BalanceMenu = observer(function BalanceMenu() {
  const [isOpen, setIsOpen] = useState(false)
  useEffect(() => void WalletMenu.preload(), [])
  const { preferredUsername, availableBalance, allBonusBalances } = accountStore
  const close = () => setIsOpen(false)
  return (
    <>
      <ThemedButton
        accessibilityLabel={`${preferredUsername}, ${formatMoney(availableBalance)}`}
        aria-expanded={isOpen}
        hitSlop={{ top: 8, bottom: 8, left: 8 }}
        style={styles.trigger}
        onPress={() => setIsOpen(true)}
      >
        <ThemedText numberOfLines={1} style={styles.name}>
          {preferredUsername}
        </ThemedText>
        <ThemedText numberOfLines={1} style={styles.balance}>
          {formatMoney(availableBalance)}
        </ThemedText>
        {Boolean(Globals.Features('header.showBonusBalance')) && (
          <ThemedText numberOfLines={1} style={styles.balance}>
            {formatMoney(allBonusBalances)}
          </ThemedText>
        )}
      </ThemedButton>
      <ModalLayer visible={isOpen} backdrop="shade" onRequestClose={close}>
        <Popover>
          <WalletMenu closeMenu={close} />
        </Popover>
      </ModalLayer>
    </>
  )
})

function Popover({ children }: { children: ReactNode }) {
  const { width } = useWindowDimensions()
  const insets = useModalInsets()
  const marginTop = insets.top + desiredSkinTheme.headerHeight
  return <ThemedView style={[styles.popover, { marginTop, width: columnOf(width) - 15 }]}>{children}</ThemedView>
}

const styles = createStyle({
  trigger: { maxWidth: 100, marginRight: 18, alignItems: 'flex-end' },
  name: { fontSize: 12, lineHeight: 16, color: '@headerViewUserName' },
  balance: { fontSize: 14, lineHeight: 18, fontWeight: '700', color: '@headerViewBalanceText' },
  popover: { alignSelf: 'center', borderRadius: 6, overflow: 'hidden', backgroundColor: '@dark1' },
})
