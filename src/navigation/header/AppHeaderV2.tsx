/*
 * Draws the header as three columns and fills the last one according to the session: balances and
 * avatar for a customer, nothing while one is expected, two small buttons for a visitor. All of it
 * is read from shared stores during render, so logging in or hiding the balance updates the row
 * without local state. Presses either navigate or open the login dialog.
 */
import { observer } from 'mobx-react-lite'
import { Platform } from 'react-native'
import { Globals } from '@/base/Globals'
import { core } from '@/core'
import { formatMoney } from '@/core/money'
import { accountStore } from '@/session/account/accountStore'
import { expectedCustomer } from '@/session/login/expectedCustomer'
import { loginStore } from '@/session/login/loginStore'
import { displayPreferencesStore } from '@/session/preferences/displayPreferencesStore'
import { SocialAvatar } from '@/social/avatar/SocialAvatar'
import { ThemedStyles } from '@/ui/theme/navigationStyles'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { register } from './headerActions'
import { HeaderAmount } from './HeaderAmount'
import { Logo, MenuButton } from './headerControls'

/**
 * With the sports feature off, a press on the logo does nothing.
 */
function logoClick(): void {
  if (Globals.Features('sports')) Globals.navigate('CMS', { route: 'home', title: 'POPULAR' })
}

/**
 * On iOS the version is a string, and `parseInt` keeps its major part: '10.3.1' gives 10 and
 * matches, '11.0' gives 11 and does not. Android reports an API level instead, so the platform is
 * checked first.
 */
const iOSTenOrLess = () => Platform.OS === 'ios' && parseInt(String(Platform.Version), 10) <= 10

/** Unlike the first layout, this one never starts with the biometric prompt. */
function loginButtonClick(): void {
  core.analytics.track(core.analytics.actions.loginClicked)
  loginStore.toggleLoginModal(true)
}

/** The second header layout: menu, logo and account in one row. */
export const AppHeaderV2 = observer(function AppHeaderV2() {
  // The logo's column is rendered even when the logo is not, because the widths depend on it: two
  // columns of 30% leave 40% for the account. The `null` for an expected customer keeps the login
  // buttons from showing briefly before the account arrives.
  return (
    <ThemedView style={[ThemedStyles.header, iOSTenOrLess() && styles.belowStatusBar]}>
      <ThemedView style={styles.menu}>
        <MenuButton size={32} />
      </ThemedView>
      <ThemedView style={styles.logo}>
        {!Globals.Features('header.showCenteredTopLogo') && <Logo onPress={logoClick} />}
      </ThemedView>
      <ThemedView style={styles.account}>
        {accountStore.account ? (
          <Customer accountId={String(accountStore.account.accountId)} />
        ) : expectedCustomer.isExpected ? null : (
          <>
            <SmallButton kind="filled" text={Globals.translate('header.mobile.register')} onPress={register} />
            <SmallButton kind="outlined" text={Globals.translate('header.login')} onPress={loginButtonClick} />
          </>
        )}
      </ThemedView>
    </ThemedView>
  )
})

/**
 * The button is drawn 22 high, and `hitSlop` adds 11 above and below, which makes 44 to touch.
 * `kind` is also the key of the style, so a new kind needs an entry of the same name in `styles`.
 */
function SmallButton({ kind, text, onPress }: { kind: 'filled' | 'outlined'; text: string; onPress: () => void }) {
  return (
    <ThemedButton hitSlop={{ top: 11, bottom: 11 }} style={[styles.button, styles[kind]]} onPress={onPress}>
      <ThemedText style={[styles.buttonText, kind === 'filled' && styles.onGold]}>{text}</ThemedText>
    </ThemedButton>
  )
}

/**
 * A component of this layout alone, separate from the lazy `Customer` of the first one. The whole
 * block is a single button leading to the account overview.
 */
const Customer = observer(function Customer({ accountId }: { accountId: string }) {
  const [rewards, cash] = [Number(accountStore.rewardsBalance), formatMoney(accountStore.headerBalance)]
  // The preference governs the spoken label as well as the picture. With 120 rewards and $248.50
  // the label begins '120 $248.50,' and ends with the account text; with balances hidden only the
  // account text is left, so a screen reader does not reveal the amounts.
  const { showBalance } = displayPreferencesStore
  const account = Globals.translate('header.overview.account')
  return (
    <ThemedButton
      accessibilityLabel={showBalance ? `${rewards} ${cash}, ${account}` : account}
      style={styles.customer}
      onPress={() => Globals.navigate('ACCOUNT_OVERVIEW')}
    >
      {showBalance && (
        <ThemedView style={styles.balances}>
          <ThemedView style={styles.rewards}>
            <ThemedEntypoIcon name="diamond" size={14} style={styles.rewardsText} />
            <ThemedText style={styles.rewardsText}>{rewards} </ThemedText>
          </ThemedView>
          <HeaderAmount>{cash}</HeaderAmount>
        </ThemedView>
      )}
      <SocialAvatar accountId={accountId} imageStyle={styles.avatar} />
    </ThemedButton>
  )
})

/**
 * Two radii depend on sizes: 19 is half the avatar's 38 and makes it a circle, 11 is half the
 * button's 22 and rounds its ends fully. Change them together.
 */
const styles = createStyle({
  belowStatusBar: { paddingTop: 40 },
  menu: { width: '30%', alignItems: 'flex-start' },
  logo: { width: '30%', alignItems: 'center' },
  account: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 6 },
  button: { width: 58, height: 22, alignItems: 'center', justifyContent: 'center', borderRadius: 11 },
  filled: { backgroundColor: '@bc1' },
  outlined: { borderWidth: 1, borderColor: '@bc1' },
  buttonText: { fontSize: 11, lineHeight: 14, fontWeight: '700' },
  onGold: { color: '@black' },
  customer: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8 },
  balances: { alignItems: 'flex-end' },
  rewards: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  rewardsText: { fontSize: 12, color: '@goldText' },
  avatar: { width: 38, height: 38, borderRadius: 19, borderWidth: 1, borderColor: '@bc1' },
})
