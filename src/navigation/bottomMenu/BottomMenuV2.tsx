/*
 * Renders the bottom menu from the entries that the features list, below the classic slip's bar
 * where that slip is in use. The presentation model supplies the links and the active icon, and
 * `bottomMenuEntries` turns the links into buttons. The entry that matches the active icon is
 * marked by its colors and to screen readers.
 */
import { Globals } from '@/base/Globals'
import { presenter } from '@/ui/binding/presenter'
import { getImages } from '@/ui/icons/getImages'
import { lazyView } from '@/ui/lazy/lazyView'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { bottomMenuEntries } from './bottomMenuEntries'
import { BottomMenuPM } from './BottomMenuPM'
import { useBottomEdge } from './useBottomEdge'

// Part of the classic slip, which loads only when enabled. It shows with the first selection.
const BetslipBar = lazyView(async () => (await import('./BetslipBar')).BetslipBar, { loading: null })

/** The layout whose entries come from the features. */
export const BottomMenuV2 = presenter(BottomMenuPM, function BottomMenuV2({ pm }) {
  // Added as padding, so the menu's background also fills the space at the screen's edge.
  const paddingBottom = useBottomEdge()
  const { activeRoute } = pm
  const iconSize = Globals.Features('bottomMenu.biggerIcons') ? 25 : 20
  return (
    <>
      {!Globals.Features('betslip.new') && <BetslipBar />}
      <ThemedView
        role="navigation"
        aria-label={Globals.translate('page.main_menu')}
        style={[styles.menu, { paddingBottom }]}
      >
        {bottomMenuEntries(pm).map(({ link, label, icon, activeIcon, activeOn, to, onPress }) => {
          // Entries are compared by icon and not by link: `search` and `casinoSearch` share one,
          // so both would light up if both were listed.
          const isActive = activeOn === activeRoute
          // The same text is shown and read out, and it is looked up once per render.
          const text = label()
          // An entry that opens a modal may have no `to`. An active entry without an `activeIcon`
          // keeps its normal image and changes only its tint: "social" switches to
          // ACTIVE_SOCIALBETS, "home" stays "home".
          return (
            <ThemedButton
              key={link}
              accessibilityRole="link"
              accessibilityLabel={text}
              accessibilityState={{ selected: isActive }}
              aria-current={isActive ? 'page' : undefined}
              style={styles.entry}
              to={to}
              onPress={onPress}
            >
              <ThemedImage
                source={getImages((isActive && activeIcon) || icon)}
                style={[{ width: iconSize, height: iconSize }, isActive ? styles.activeIcon : styles.icon]}
              />
              <ThemedText numberOfLines={1} style={[styles.label, isActive && styles.activeLabel]}>
                {text}
              </ThemedText>
            </ThemedButton>
          )
        })}
      </ThemedView>
    </>
  )
})

/**
 * Entries share the width equally whatever their number: four on a menu 400 wide get 100 each.
 * `menu` sets no height, so the bottom padding adds to the entries' 51 instead of squeezing them.
 */
const styles = createStyle({
  menu: {
    width: '100%',
    flexDirection: 'row',
    borderTopWidth: 1,
    borderTopColor: '@dark3',
    backgroundColor: '@bottomMenuBackgroundColorV2',
  },
  entry: { flex: 1, height: 51, paddingTop: 9, alignItems: 'center', gap: 4 },
  icon: { tintColor: '@bottomMenuIcons' },
  activeIcon: { tintColor: '@bc1' },
  label: { fontSize: 12, lineHeight: 16, fontWeight: '500', textAlign: 'center', color: '@bottomMenuIcons' },
  activeLabel: { fontWeight: '600', color: '@bottomMenuIconsSelected' },
})
