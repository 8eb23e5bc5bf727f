import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { presenter } from '@/ui/binding/presenter'
import { Button } from '@/ui/controls/Button'
import { RadioMark } from '@/ui/controls/RadioMark'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { accountStore } from './accountStore'
import { WalletMenuPM, type WalletMenuProps } from './WalletMenuPM'

/** The customer's balances, with deposit and logout buttons. */
export const WalletMenu = presenter<WalletMenuProps, WalletMenuPM>(WalletMenuPM, function WalletMenu({ pm }) {
  return (
    <ThemedView style={styles.menu}>
      <ThemedText accessibilityRole="header" numberOfLines={1} style={styles.name}>
        {pm.name}
      </ThemedText>
      <ThemedView style={styles.separator} />
      <ThemedView style={styles.tiles}>
        {pm.balances.map(({ amount, label, isBonus }, place) => (
          <ThemedView key={place} style={styles.tile}>
            <ThemedEntypoIcon
              name={isBonus ? 'star' : 'wallet'}
              filled={isBonus}
              size={20}
              style={isBonus ? styles.bonusIcon : styles.balanceIcon}
            />
            <ThemedView style={styles.amounts}>
              <ThemedText numberOfLines={1} style={[styles.amount, isBonus && styles.bonus]}>
                {amount}
              </ThemedText>
              {label ? <ThemedText style={styles.label}>{label}</ThemedText> : null}
            </ThemedView>
          </ThemedView>
        ))}
      </ThemedView>
      <ThemedView style={styles.separator} />
      {Boolean(Globals.Features('account.walletSelector')) && <Wallets pm={pm} />}
      <Button
        label={Globals.translate('header.wallet_menu.deposit').toUpperCase()}
        icon="wallet"
        onPress={pm.deposit}
      />
      <ThemedView style={styles.separator} />
      <Button
        label={Globals.translate('header.user_menu.logout')}
        kind="quiet"
        icon="logout"
        onPress={pm.logout}
        style={styles.logout}
      />
    </ThemedView>
  )
})

const Wallets = observer(function Wallets({ pm }: { pm: WalletMenuPM }) {
  const options = [...pm.options, ...(pm.bonusOption ? [pm.bonusOption] : [])]
  return (
    <ThemedView role="group" style={styles.wallets}>
      {options.map(({ label, value }) => {
        const checked = value === accountStore.activeWallet
        const color = value ? '@walletMenuViewRadioButtonColor' : '@walletMenuViewRadioBonusButtonColor'
        return (
          <ThemedButton
            key={label}
            accessibilityRole="radio"
            accessibilityLabel={label}
            accessibilityState={{ checked, disabled: !value }}
            aria-checked={checked}
            disabled={!value}
            style={styles.wallet}
            onPress={() => value && pm.setActiveWallet(value)}
          >
            <RadioMark checked={checked} color={checked ? '@walletMenuViewRadioSelectedButtonColor' : color} />
            <ThemedText style={[styles.walletLabel, checked && styles.chosenLabel, !value && styles.bonusLabel]}>
              {label}
            </ThemedText>
          </ThemedButton>
        )
      })}
    </ThemedView>
  )
})

const styles = createStyle({
  menu: { padding: 12 },
  name: {
    fontSize: 16,
    lineHeight: 22,
    fontWeight: '700',
    textAlign: 'center',
    textTransform: 'uppercase',
    color: '@walletMenuUsernameText',
  },
  separator: { height: 1, marginVertical: 12, backgroundColor: '@walletMenuSeparatorColor' },

  tiles: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 12 },
  tile: { width: '50%', flexDirection: 'row', alignItems: 'center', gap: 8 },
  balanceIcon: { color: '@walletMenuBalanceIcon' },
  bonusIcon: { color: '@walletMenuBonusIconColor' },
  amounts: { flexShrink: 1 },
  amount: { fontSize: 16, lineHeight: 20, fontWeight: '700', color: '@white' },
  bonus: { color: '@walletMenuBonusAmountColor' },
  label: { fontSize: 10, lineHeight: 14, textTransform: 'uppercase', color: '@light2' },

  wallets: { marginBottom: 12, borderBottomWidth: 1, borderBottomColor: '@walletMenuRadioFormBorderBottomColor' },
  wallet: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 10 },
  walletLabel: { fontSize: 14, lineHeight: 18, color: '@walletMenuViewRadioLabelColor' },
  chosenLabel: { color: '@walletMenuViewRadioSelectedLabelColor' },
  bonusLabel: { color: '@walletMenuViewRadioBonusLabelColor' },

  logout: { backgroundColor: '@walletMenuLogoutButtonBackground' },
})
