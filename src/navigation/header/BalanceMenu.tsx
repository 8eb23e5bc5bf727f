import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Globals } from '@/base/Globals'
import { formatMoney } from '@/core/money'
import { accountStore } from '@/session/account/accountStore'
import { WalletPopover } from '@/session/account/WalletPopover'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText } from '@/ui/theme/themed'

/** The customer's name and balance; a press opens the wallet menu. */
export const BalanceMenu = observer(function BalanceMenu() {
  const [isOpen, setIsOpen] = useState(false)
  const { preferredUsername, availableBalance, allBonusBalances } = accountStore
  const bonus = Globals.Features('header.showBonusBalance') ? formatMoney(allBonusBalances) : ''
  return (
    <>
      <ThemedButton
        accessibilityLabel={[preferredUsername, formatMoney(availableBalance), bonus].filter(Boolean).join(', ')}
        aria-expanded={isOpen}
        hitSlop={{ top: 4, bottom: 4, left: 2 }}
        style={styles.trigger}
        onPress={() => setIsOpen(true)}
      >
        <ThemedText numberOfLines={1} style={styles.name}>
          {preferredUsername}
        </ThemedText>
        <ThemedText numberOfLines={1} style={styles.balance}>
          {formatMoney(availableBalance)}
        </ThemedText>
        {bonus !== '' && (
          <ThemedText numberOfLines={1} style={styles.balance}>
            {bonus}
          </ThemedText>
        )}
      </ThemedButton>
      <WalletPopover isOpen={isOpen} closeMenu={() => setIsOpen(false)} />
    </>
  )
})

const styles = createStyle({
  trigger: { maxWidth: 112, marginRight: 12, paddingHorizontal: 6, paddingVertical: 4, alignItems: 'flex-end' },
  name: { fontSize: 12, lineHeight: 16, color: '@headerViewUserName' },
  balance: { fontSize: 14, lineHeight: 18, fontWeight: '700', color: '@headerViewBalanceText' },
})
