/*
 * Draws one row of the drawer menu: an icon, a label and, where the row has them, a live mark, a
 * count and a close button. Pressing the entry closes the menu and then runs the row's link, while
 * the close button sits beside the entry and only closes. The row's data comes ready from the menu
 * sections, so nothing is decided here about whether it belongs in the menu.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { IconButton } from '@/ui/controls/IconButton'
import { Badge } from '@/ui/feedback/Badge'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import type { MenuRow } from './MenuSection'

export const DrawerMenuItem = observer(function DrawerMenuItem({
  row,
  closeModal,
}: {
  row: MenuRow
  closeModal?: () => void
}) {
  // A count of 0 or undefined draws no badge. The ternary turns it into null, because a bare 0
  // would be rendered as text outside a text element.
  const { label, icon, link, closeOption, isLive, count } = row
  return (
    <ThemedView style={styles.row}>
      <ThemedButton
        accessibilityLabel={label}
        hitSlop={{ top: 2, bottom: 2 }}
        style={styles.entry}
        onPress={() => {
          // Closing comes before the link, so a page or modal that the link opens is not hit by
          // the closing that follows it.
          closeModal?.()
          link()
        }}
      >
        <ThemedView style={styles.icon}>
          <ThemedEntypoIcon name={icon} size={20} style={styles.ink} />
        </ThemedView>
        <ThemedText numberOfLines={2} style={[styles.label, Variables.DrawerMenuItem.label]}>
          {label}
        </ThemedText>
        {isLive && Boolean(Globals.Features('header.burgerMenu.liveIndicator')) && (
          <ThemedView style={styles.live}>
            <ThemedView style={styles.dot} />
            <ThemedText style={styles.liveText}>LIVE</ThemedText>
          </ThemedView>
        )}
        {count ? <Badge value={count} color="@white" style={styles.badge} /> : null}
      </ThemedButton>
      {closeOption && (
        <IconButton
          icon="circle-with-cross"
          label={Globals.translate('page.close_menu')}
          size={20}
          color="@light2"
          hitSlop={12}
          style={styles.cross}
          onPress={closeModal}
        />
      )}
    </ThemedView>
  )
})

/**
 * The entry's `hitSlop` of 2 above and below adds up to the row's margin of 4, so the touch areas
 * of neighbouring rows meet without a gap. Two label lines of 18 take 36, which fits the row's
 * height of 40.
 */
const styles = createStyle({
  row: {
    height: 40,
    marginBottom: 4,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: '@drawerMenuItemBackground',
  },
  entry: { flex: 1, height: '100%', paddingLeft: 4, flexDirection: 'row', alignItems: 'center' },
  icon: { width: 35, height: 35, alignItems: 'center', justifyContent: 'center' },
  ink: { color: '@drawerMenuImageTintColor' },
  label: {
    flexShrink: 1,
    fontSize: 14,
    lineHeight: 18,
    fontFamily: '@drawerMenuItemFont',
    fontWeight: '@drawerMenuFontWeight',
    color: '@drawerMenuItemText',
  },
  live: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: '@up' },
  liveText: { fontSize: 10, lineHeight: 14, fontWeight: '700', color: '@up' },
  badge: { marginLeft: 4, backgroundColor: '@competitionListCount' },
  cross: { width: 40, height: 40 },
})
