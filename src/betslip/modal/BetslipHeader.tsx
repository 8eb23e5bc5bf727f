/*
 * Renders the bar at the top of the betslip modal: a title or bet count on the left, then the
 * wallet, the bin and the close button. The presenter model decides which of these show and
 * supplies the handlers for clearing and closing. The wallet trigger stands apart as its own
 * observer, reads the balance from the account store and keeps the popover's open state locally.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Globals } from '@/base/Globals'
import { slipLock } from '@/betslip/slipLock'
import { formatMoney } from '@/core/money'
import { accountStore } from '@/session/account/accountStore'
import { WalletPopover } from '@/session/account/WalletPopover'
import { presenter } from '@/ui/binding/presenter'
import { CloseButton, IconButton } from '@/ui/controls/IconButton'
import { Badge } from '@/ui/feedback/Badge'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { BetslipHeaderPM } from './BetslipHeaderPM'

/** Layout v2 also has a bin. In v1, the title can give way to the bet count and "Clear". */
export const BetslipHeader = presenter(BetslipHeaderPM, function BetslipHeader({ pm }) {
  // One lock governs both ways to clear the slip, the v1 "Clear" button and the v2 bin, in whether
  // they can be pressed and how they look. The close button doesn't take it, so the modal can be
  // closed while the slip is locked.
  const lock = slipLock()
  return (
    <ThemedView style={styles.header}>
      <ThemedView style={styles.left}>
        {!pm.isV2 && Globals.Features('betslip.betSelectionsInfo') ? (
          <>
            <Badge value={pm.betsCount} />
            <ThemedButton disabled={lock.disabled} style={[styles.control, lock.look]} onPress={pm.onClearBets}>
              <ThemedText style={styles.clear}>Clear</ThemedText>
            </ThemedButton>
          </>
        ) : (
          <ThemedText accessibilityRole="header" aria-level={1} style={styles.title}>
            {pm.headerText}
          </ThemedText>
        )}
      </ThemedView>
      {pm.showWalletMenu && <BetslipWalletTrigger />}
      {pm.isV2 && pm.isBetslipTabSelected && (
        <IconButton
          icon="trash"
          label={Globals.translate('betslip.clear_betslip')}
          color="@betslipModalHeaderCloseIcon"
          disabled={lock.disabled}
          style={lock.look}
          onPress={pm.onClearBets}
        />
      )}
      <CloseButton color="@betslipModalHeaderCloseIcon" onPress={pm.onCloseBetslipModal} />
    </ThemedView>
  )
})

/**
 * Rendered only while there is an account, which the header checks through `showWalletMenu`. As a
 * separate observer it tracks the balances itself, so a new balance doesn't by itself render the
 * whole header again.
 */
const BetslipWalletTrigger = observer(function BetslipWalletTrigger() {
  const [isOpen, setIsOpen] = useState(false)
  const { cashBalance, availableBalance } = accountStore
  // The feature switch chooses which balance counts as the total. The formatted text serves both
  // the visible amount and the accessibility label, so the two can't disagree.
  const balance = formatMoney(Globals.Features('account.cashBalanceAsTotal') ? cashBalance : availableBalance)
  return (
    <>
      <ThemedButton
        accessibilityLabel={`${balance}, ${Globals.translate('betslip.wallet')}`}
        aria-expanded={isOpen}
        style={styles.control}
        onPress={() => setIsOpen(true)}
      >
        <ThemedText style={styles.balance}>{balance}</ThemedText>
        <ThemedEntypoIcon name="account" size={22} style={styles.icon} />
      </ThemedButton>
      <WalletPopover isBetslip isOpen={isOpen} closeMenu={() => setIsOpen(false)} />
    </>
  )
})

/**
 * The left part takes the free width and so pushes the other controls to the right edge. `control`
 * is shared by "Clear" and the wallet trigger and keeps both at least 44 by 44, however short
 * their text is.
 */
const styles = createStyle({
  header: {
    height: '@headerHeight',
    paddingLeft: 16,
    paddingRight: 4,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: '@betslipModalHeaderBackground',
  },
  left: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '700', color: '@betslipModalHeaderBetslipText' },
  control: {
    minWidth: 44,
    height: 44,
    paddingHorizontal: 8,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
  },
  clear: { fontSize: 14, fontWeight: '700', textTransform: 'uppercase', color: '@betslipModalHeaderBetslipText' },
  balance: { fontSize: 14, fontWeight: '700', color: '@betslipModalHeaderWalletDisplayAmountText' },
  icon: { color: '@betslipModalHeaderCloseIcon' },
})
