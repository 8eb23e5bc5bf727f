/*
 * Assembles the side drawer from blocks that feature flags switch on one by one; only the account
 * menu list is unconditional. Closing goes through `appStore`, which holds the drawer's open
 * state, so nothing here keeps state of its own. The responsible gaming block leads out to a
 * content page instead.
 */
import { observer } from 'mobx-react-lite'
import { DrawerMenuList } from '@/account/menu/DrawerMenuList'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { loginStore } from '@/session/login/loginStore'
import { FlatLanguageSelector } from '@/ui/controls/language/FlatLanguageSelector'
import { createStyle } from '@/ui/theme/resolveStyle'
import {
  ThemedButton,
  ThemedEntypoIcon,
  ThemedImage,
  ThemedScrollView,
  ThemedText,
  ThemedView,
} from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { NotificationSwitchRow } from './NotificationSwitchRow'
import { VersionView } from './VersionView'

/**
 * Shared by the close bar and the menu list, so both close the drawer in the same way.
 */
const close = () => appStore.toggleDrawer(false)

/** The side drawer's content. */
export const DrawerMenu = observer(function DrawerMenu({ patchVersion }: { patchVersion?: string }) {
  // The flags go through `Boolean` because `&&` hands back its left side when that is falsy. An
  // empty string or 0 from the configuration would then become a child of the scroll view, and
  // React Native does not accept bare text outside a text element.
  return (
    <ThemedScrollView style={styles.panel}>
      {Boolean(Globals.Features('drawerMenu.closeIcon')) && <CloseBar />}
      {Boolean(Globals.Features('drawerMenu.flatLanguageSelector')) && <FlatLanguageSelector />}
      <DrawerMenuList closeModal={close} />
      {Boolean(Globals.Features('allowNotifications')) && <NotificationSwitchRow />}
      {Boolean(Globals.Features('responsibleGaming.burger')) && <ResponsibleGaming />}
      {Boolean(Globals.Features('header.burgerMenu.versionView')) && <VersionView patch={patchVersion} />}
    </ThemedScrollView>
  )
})

/**
 * The whole bar is the button, not just the cross. The icon takes one size, so the larger of the
 * configured sides is used: 20 by 24 gives 24.
 */
const CloseBar = observer(function CloseBar() {
  const { width, height, marginTop } = Variables.DrawerMenuItem.closeIcon
  // Without a logo an empty view takes its place. The row spreads its children with
  // `space-between`, and a lone cross would move to the left edge.
  return (
    <ThemedButton accessibilityLabel={Globals.translate('page.close_menu')} style={styles.closeBar} onPress={close}>
      {Globals.Features('drawerMenu.logo') ? <ThemedImage source="@logo" style={styles.logo} /> : <ThemedView />}
      <ThemedEntypoIcon name="cross" size={Math.max(width, height)} style={[styles.closeIcon, { marginTop }]} />
    </ThemedButton>
  )
})

/**
 * Rendered only when `responsibleGaming.burger` is on, so the `responsibleGaming` settings can be
 * destructured without a check for their absence.
 */
const ResponsibleGaming = observer(function ResponsibleGaming() {
  const { message, helplineNumber } = Globals.Features('responsibleGaming')
  // The login dialog is told to close before the navigation, so that it does not stay open over
  // the page being opened.
  const open = () => {
    loginStore.toggleLoginModal(false)
    Globals.navigate('CMS', { route: 'responsible-gaming' })
  }
  // The helpline number is nested in the message's text element, which lets it wrap as part of the
  // sentence while having its own weight. An extra logo from the configuration replaces the
  // default image; an empty value falls back to it.
  return (
    <ThemedButton accessibilityRole="link" style={styles.gaming} to="/responsible-gaming" onPress={open}>
      <ThemedText style={styles.gamingText}>
        {message} <ThemedText style={styles.number}>{helplineNumber}</ThemedText>
      </ThemedText>
      <ThemedImage source={Globals.Features('responsibleGaming.extraLogo') || '@rg'} style={styles.gamingLogo} />
      <ThemedText style={styles.gamingText}>{Globals.translate('header.user_menu.responsible_gaming')}</ThemedText>
    </ThemedButton>
  )
})

const styles = createStyle({
  panel: { flex: 1, backgroundColor: '@drawerMenuBackground' },
  closeBar: { minHeight: 44, paddingHorizontal: 12, flexDirection: 'row', justifyContent: 'space-between' },
  logo: { width: 70, height: 20, marginTop: 12, resizeMode: 'contain' },
  closeIcon: { color: '@drawerMenuCloseIcon' },
  gaming: { padding: 12, alignItems: 'center', gap: 8 },
  gamingText: { fontSize: 12, lineHeight: 17, textAlign: 'center', color: '@drawerMenuItemText' },
  number: { fontWeight: '700' },
  gamingLogo: { width: 40, height: 40, resizeMode: 'contain' },
})
