/*
 * Builds the bar at the top of the app and picks one of two layouts by feature flag. In the first
 * layout the account area follows the session: the customer's part once an account is there, a
 * placeholder while a customer is expected, otherwise the login and register buttons. The
 * customer's part is a lazy chunk, and both the placeholder and the visitor's buttons can start
 * loading it early. Watching for a logout belongs to `AppHeader` itself, so it works in both
 * layouts.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { appStatusStore } from '@/base/appStatusStore'
import { Globals } from '@/base/Globals'
import { localeStore } from '@/i18n/localeStore'
import { accountStore } from '@/session/account/accountStore'
import { expectedCustomer } from '@/session/login/expectedCustomer'
import { loginStore } from '@/session/login/loginStore'
import { SkeletonShape } from '@/ui/feedback/Skeleton'
import { lazyView } from '@/ui/lazy/lazyView'
import { ThemedStyles } from '@/ui/theme/navigationStyles'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedView } from '@/ui/theme/themed'
import { BetslipIcon } from './BetslipIcon'
import { HeaderActionButton } from './HeaderActionButton'
import { goHomeAfterLogout, logIn, register } from './headerActions'
import { Logo, MenuButton } from './headerControls'
import { RegistrationBannerStrip } from './RegistrationStrips'
import { LastLoginTime, SecondHeader } from './SecondHeader'

/**
 * The placeholder has the header's own style, so the bar is not missing while this layout loads.
 */
const AppHeaderV2 = lazyView(async () => (await import('./AppHeaderV2')).AppHeaderV2, {
  loading: <ThemedView style={ThemedStyles.header} />,
})

/** Loads while a stored session is restored, or ahead of a login. A visitor's first page does without it. */
export const Customer = lazyView(async () => (await import('./Customer')).Customer, {
  kind: 'decoration',
  loading: <CustomerPlaceholder />,
})

/** The bar above every page. */
export const AppHeader = observer(function AppHeader() {
  // `void` makes the effect return nothing; React would otherwise receive the call's result as a
  // cleanup function.
  useEffect(() => void appStatusStore.isSiteInMaintenanceMode(), [])
  // Passed directly, so whatever it returns becomes the cleanup that React runs on unmount.
  useEffect(goHomeAfterLogout, [])
  return (
    <ThemedView style={styles.header}>
      {Globals.Features('header.v2') ? <AppHeaderV2 /> : <AppHeaderV1 />}
      <RegistrationBannerStrip />
    </ThemedView>
  )
})

/**
 * The logo appears once: in a row of its own above the bar, or in the left group when that flag is
 * off. The order of the account checks matters too: an actual account wins over an expected one,
 * and the visitor's buttons come last, so they do not flash up while a session is being restored.
 */
const AppHeaderV1 = observer(function AppHeaderV1() {
  return (
    <>
      {Globals.Features('header.showCenteredTopLogo') && (
        <ThemedView style={styles.topLogo}>
          <Logo source="@headerLogo" />
        </ThemedView>
      )}
      <ThemedView style={ThemedStyles.header}>
        <ThemedView style={styles.group}>
          {Globals.Features('header.burgerMenu.enabled') && <MenuButton />}
          {!Globals.Features('header.showCenteredTopLogo') && <Logo />}
          {Globals.Features('header.secondaryLogo') && <SecondaryLogo />}
        </ThemedView>
        {Globals.Features('header.showLastLoginTime') && <LastLoginTime />}
        <ThemedView style={styles.group}>
          {accountStore.account ? <Customer /> : expectedCustomer.isExpected ? <CustomerPlaceholder /> : <Visitor />}
          <BetslipIcon />
        </ThemedView>
      </ThemedView>
      <SecondHeader />
    </>
  )
})

/**
 * The locale selects link and image together, so both must be configured for French as well.
 */
const SecondaryLogo = observer(function SecondaryLogo() {
  const isFrench = localeStore.locale === 'fr'
  const link = Globals.Features(isFrench ? 'header.secondaryLogoLinkFr' : 'header.secondaryLogoLink')
  return (
    <ThemedButton accessibilityRole="link" accessibilityLabel={link} to={link}>
      <ThemedImage source={isFrench ? '@logoSecondaryFr' : '@logoSecondary'} style={styles.secondaryLogo} />
    </ThemedButton>
  )
})

/**
 * Opening the login dialog starts the load of the customer's part, so the time spent typing is
 * used for it. A visitor who never opens the dialog does not trigger it here.
 */
const Visitor = observer(function Visitor() {
  const { showLoginModal } = loginStore
  // By the end of the login the account button is there to take the focus.
  useEffect(() => void (showLoginModal && Customer.preload()), [showLoginModal])
  // The flag changes only the wording of the button; the action stays the same.
  const registerKey = Globals.Features('header.registerButton.mobileTranslation')
    ? 'header.register.mobile'
    : 'header.register'
  return (
    <>
      <HeaderActionButton
        kind="login"
        text={Globals.translate('header.login')}
        inProgress={loginStore.inProgress}
        onPress={logIn}
      />
      <HeaderActionButton kind="register" text={Globals.translate(registerKey)} onPress={register} />
    </>
  )
})

/**
 * This must remain a function declaration. `Customer` above creates the element while the module
 * is still being evaluated, which works only because declarations are hoisted; a `const` would
 * throw there. `styles` may stand below, as it is read only on rendering.
 */
function CustomerPlaceholder() {
  // Needed when this shows for an expected customer: `Customer` itself is not rendered then, so
  // nothing else here would start its load.
  useEffect(() => void Customer.preload(), [])
  return (
    <ThemedView
      accessibilityRole="progressbar"
      accessibilityLabel={Globals.translate('page.loading')}
      style={styles.customerPlaceholder}
    >
      <SkeletonShape round width={50} height={10} />
      <SkeletonShape round width={66} height={12} />
    </ThemedView>
  )
}

/**
 * The raised `zIndex` lets whatever hangs out of the header draw over the siblings that follow it.
 */
const styles = createStyle({
  header: { zIndex: 1, backgroundColor: '@headerViewSafeAreaViewBackground' },
  topLogo: { alignItems: 'center' },
  group: { flexDirection: 'row', alignItems: 'center' },
  secondaryLogo: { width: '@secondaryLogoWidth', height: '@secondaryLogoHeight', resizeMode: 'contain' },
  customerPlaceholder: { marginRight: 44, alignItems: 'flex-end', gap: 6 },
})
