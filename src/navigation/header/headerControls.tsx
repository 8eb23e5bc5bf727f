/*
 * Draws the menu button and the logo, and hands their presses to the header actions. Labels, icons
 * and images follow the app store, the feature flags and the domain's configuration.
 */
import { observer } from 'mobx-react-lite'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { domainStore } from '@/config/domainStore'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedImage } from '@/ui/theme/themed'
import type { TokenReference } from '@/ui/theme/themedStyle'
import { openHome, toggleMenu } from './headerActions'

export const MenuButton = observer(function MenuButton({ size = 28 }: { size?: number }) {
  // Read once for the label, the expanded state and the icon, so the three agree. The press only
  // toggles the drawer; this value then follows from the store.
  const isOpen = appStore.isDrawerOpen
  return (
    <ThemedButton
      accessibilityLabel={Globals.translate(isOpen ? 'page.close_menu' : 'page.open_menu')}
      aria-expanded={isOpen}
      hitSlop={{ top: 14, right: 9, bottom: 14, left: 12 }}
      style={styles.menu}
      onPress={toggleMenu}
    >
      <ThemedEntypoIcon name={isOpen ? 'cross' : 'menu'} size={size} style={styles.menuIcon} />
    </ThemedButton>
  )
})

/** A long press opens the hidden environment selector, once unlocked. */
export const Logo = observer(function Logo(props: { source?: TokenReference; onPress?: () => void }) {
  // What the caller passes wins over these defaults. The default press, openHome, does nothing
  // where the sports feature is off.
  const { source = Globals.Features('header.differentHeaderLogo') ? '@logoHeader' : '@logo', onPress = openHome } =
    props
  return (
    <ThemedButton
      accessibilityLabel={domainStore.config.fullname}
      style={styles.logo}
      onPress={onPress}
      onLongPress={domainStore.onToggleEnvSelector}
    >
      <ThemedImage source={source} style={styles.mark} />
    </ThemedButton>
  )
})

/**
 * The mark is contained in its box, so a logo of other proportions is scaled and not cropped.
 */
const styles = createStyle({
  menu: { marginRight: 18 },
  menuIcon: { color: '@headerViewMenuIcon' },
  logo: { width: '@logoWidth', height: '@logoHeight', alignItems: 'center', justifyContent: 'center' },
  mark: { width: '93%', height: '93%', resizeMode: 'contain' },
})
