/*
 * Lines up the balance trigger, the deposit button and, if its feature is on, the inbox icon. They
 * come in a fragment, so the parent lays them out as its own children. BalanceMenu reads the same
 * inbox flag to tighten its margin and padding beside the icon.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon } from '@/ui/theme/themed'
import { BalanceMenu } from './BalanceMenu'
import { InboxIcon } from './InboxIcon'

/** The header's controls for a customer who is logged in. */
export const Customer = observer(function Customer() {
  return (
    <>
      <BalanceMenu />
      <ThemedButton
        accessibilityLabel={Globals.translate('header.deposit')}
        hitSlop={{ top: 15, right: 12, bottom: 15, left: 9 }}
        onPress={() => Globals.navigate('DEPOSIT_VIEW')}
      >
        <ThemedEntypoIcon name="wallet" size={26} style={styles.deposit} />
      </ThemedButton>
      {Boolean(Globals.Features('inbox.enabled')) && <InboxIcon />}
    </>
  )
})

const styles = createStyle({ deposit: { color: '@headerViewDepositIcon' } })
