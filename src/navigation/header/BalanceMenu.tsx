/*
 * Draws the trigger with the user name, the balance and, if its feature is on, the bonus total,
 * and keeps beside it the popover that the trigger opens. The amounts come from the account store,
 * which the component observes, so they redraw as it changes. Whether the popover is open is local
 * state: a press sets it, and the popover's own close callback clears it.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Globals } from '@/base/Globals'
import { formatMoney } from '@/core/money'
import { accountStore } from '@/session/account/accountStore'
import { WalletPopover } from '@/session/account/WalletPopover'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText } from '@/ui/theme/themed'
import { HeaderAmount } from './HeaderAmount'

/** The customer's name and balance; a press opens the wallet menu. */
export const BalanceMenu = observer(function BalanceMenu() {
  const [isOpen, setIsOpen] = useState(false)
  const { preferredUsername, headerBalance, allBonusBalances } = accountStore
  // An empty string stands for a feature that is off: filter(Boolean) drops it from the spoken
  // label, and the second amount is left out.
  const bonus = Globals.Features('header.showBonusBalance') ? formatMoney(allBonusBalances) : ''
  return (
    <>
      <ThemedButton
        accessibilityLabel={[preferredUsername, formatMoney(headerBalance), bonus].filter(Boolean).join(', ')}
        aria-expanded={isOpen}
        hitSlop={{ top: 4, bottom: 4, left: 2 }}
        style={[styles.trigger, Boolean(Globals.Features('inbox.enabled')) && styles.besideInbox]}
        onPress={() => setIsOpen(true)}
      >
        <ThemedText numberOfLines={1} style={styles.name}>
          {preferredUsername}
        </ThemedText>
        <HeaderAmount>{formatMoney(headerBalance)}</HeaderAmount>
        {bonus !== '' && <HeaderAmount>{bonus}</HeaderAmount>}
      </ThemedButton>
      <WalletPopover isOpen={isOpen} closeMenu={() => setIsOpen(false)} />
    </>
  )
})

const styles = createStyle({
  trigger: { marginRight: 12, paddingHorizontal: 6, paddingVertical: 4, alignItems: 'flex-end' },
  besideInbox: { marginRight: 9, paddingHorizontal: 2 },
  name: { maxWidth: 100, fontSize: 12, lineHeight: 16, color: '@headerViewUserName' },
})
