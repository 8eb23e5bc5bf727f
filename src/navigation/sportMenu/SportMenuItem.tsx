/*
 * Draws one entry of the sport strip: an optional icon with a counter, a label and a live mark.
 * The presentation model supplies the label, path, count and press handler, while looks turns the
 * brand flags into style lists. A memo around the presenter skips renders that would change
 * nothing.
 */
import { compareShallow } from 'mobx'
import { memo } from 'react'
import { Globals } from '@/base/Globals'
import { presenter } from '@/ui/binding/presenter'
import { Blank } from '@/ui/controls/Blank'
import { Badge } from '@/ui/feedback/Badge'
import { LiveLozenge } from '@/ui/header/headerKit'
import { getImages } from '@/ui/icons/getImages'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { isActiveEntry, SportMenuItemPM } from './SportMenuItemPM'

/** Sizes and highlights, set by brand features. */
function looks() {
  // These flags are independent, so several can be on at once; the order of the styles below
  // settles conflicts.
  const isRow = Globals.Features('sportMenu.rowDirection')
  const hasTiles = Globals.Features('sportMenu.styleV2')
  const hasFrames = Globals.Features('sportMenu.icons.borderIcons')
  // Any of the three versions gives the compact icon, which goes before the small one, and that
  // before the row's.
  const isCompact =
    Globals.Features('sportMenu.icons.v2') ||
    Globals.Features('sportMenu.icons.v3') ||
    Globals.Features('sportMenu.icons.v4')
  // Later styles win. With tiles, frames and rows all on, the cell's top padding goes from 9 to 0,
  // then 4, and ends at 0, while the gap stays at the frame's 3. The highlight belongs to the cell
  // only without tiles and frames; otherwise the box around the icon carries it. The small label
  // comes last, so its size of 8 also beats the row's 16.
  return {
    cell: [
      styles.cell,
      hasTiles && styles.withTile,
      hasFrames && styles.withFrame,
      isRow && styles.row,
      Globals.Features('sportMenu.icons.v3') && styles.separated,
    ],
    activeCell: !hasTiles && !hasFrames && (isRow ? styles.activeRow : styles.active),
    tile: [hasTiles && styles.tile, hasFrames && styles.frame],
    activeTile: [hasTiles && styles.activeTile, hasFrames && styles.active],
    icon: isCompact
      ? styles.compactIcon
      : Globals.Features('sportMenu.icons.small')
        ? styles.smallIcon
        : isRow
          ? styles.rowIcon
          : styles.icon,
    label: [
      styles.label,
      isRow && (Globals.Features('sportMenu.maxWidthLabelRow') ? styles.wideRowLabel : styles.rowLabel),
      Globals.Features('sportMenu.icons.v3') && styles.boldLabel,
      Globals.Features('sportMenu.labelUppercaseSmallFont') && styles.smallLabel,
    ],
    activeLabel: [styles.activeLabel, hasTiles && styles.activeTileLabel],
    hasLozenge: !hasTiles,
  }
}

/**
 * The memo below compares whether the entry is active, not the active sport itself: going from
 * soccer to tennis renders those two entries and leaves the others. Its shallow comparison accepts
 * a fresh but equal entry object, as long as onClick is the same function. A new prop has to join
 * that comparison, or its changes will not be drawn.
 */
const Entry = presenter(SportMenuItemPM, function SportMenuItem({ pm, sport }) {
  // Called in the render and not once for the module, so the flags are read as they stand.
  const look = looks()
  const isActive = pm.isActiveSport
  // Without an icon there is no badge, so the label must not speak a count either. With 12 events,
  // a label "In-Play" is spoken as "12 In-Play".
  const count = pm.hasIcon ? pm.inPlayEventsCount : 0
  const label = count > 0 ? `${count} ${pm.label}` : pm.label
  // The path is undefined for an entry with its own onClick, which is then left with the press
  // handler alone.
  return (
    <ThemedButton
      accessibilityRole="link"
      accessibilityLabel={sport.isLive ? `${label}, ${Globals.translate('mybets.bet_status.live')}` : label}
      aria-current={isActive ? 'page' : undefined}
      accessibilityState={{ selected: isActive }}
      style={[look.cell, isActive && look.activeCell]}
      to={pm.path}
      onPress={pm.onPress}
    >
      {pm.hasIcon && (
        <ThemedView style={[look.tile, isActive && look.activeTile]}>
          <ThemedImage
            source={getImages(sport.code)}
            style={[look.icon, isActive ? styles.activeTextColor : styles.ink]}
          />
          {pm.inPlayEventsCount > 0 && <Badge value={pm.inPlayEventsCount} color="@white" style={styles.counter} />}
        </ThemedView>
      )}
      <Blank />
      <ThemedText numberOfLines={2} style={[look.label, isActive && look.activeLabel]}>
        {pm.label}
      </ThemedText>
      <Blank />
      {/* Overlaid on the cell, so that a starting game causes no layout shift. */}
      {sport.isLive && look.hasLozenge && (
        <ThemedView style={styles.lozenge}>
          <LiveLozenge />
        </ThemedView>
      )}
    </ThemedButton>
  )
})

/** The strip renders at every navigation, while the new page mounts; at most two of its entries change. */
export const SportMenuItem = memo(
  Entry,
  (a, b) => compareShallow(a.sport, b.sport) && a.isInPlay === b.isInPlay && isActiveEntry(a) === isActiveEntry(b),
)

/**
 * The style active serves the cell and the frame alike, so it holds a colour and no sizes. The
 * active row's radius of 20 is half its height of 40, which makes it a pill. The border of an
 * active tile lies within its fixed 45 by 45, so highlighting does not resize it.
 */
const styles = createStyle({
  cell: {
    minWidth: '@sportSliderSportWidth',
    height: '@sportsMenuHeight',
    paddingHorizontal: 4,
    paddingTop: 9,
    alignItems: 'center',
    gap: 4,
  },
  withTile: { paddingTop: 0, gap: 0 },
  withFrame: { paddingTop: 4, gap: 3 },
  row: { flexDirection: 'row', paddingTop: 0 },
  separated: { borderRightWidth: 1, borderRightColor: '@dark4' },
  active: { backgroundColor: '@sportSliderActiveBackground' },
  activeRow: { height: 40, alignSelf: 'center', borderRadius: 20, backgroundColor: '@sportSliderActiveBackground' },

  tile: {
    width: 45,
    height: 45,
    borderRadius: 6,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '@dark3',
  },
  activeTile: { borderWidth: 1, borderColor: '@up', backgroundColor: '@sportSliderActiveBackgroundV2' },
  frame: {
    width: 50,
    height: 35,
    borderWidth: 1,
    borderColor: '@white',
    borderRadius: 6,
    alignItems: 'center',
    justifyContent: 'center',
  },

  icon: { width: 70, height: 24 },
  rowIcon: { width: 55, height: 50 },
  smallIcon: { width: 30, height: 30 },
  compactIcon: { width: 30, height: 24 },
  ink: { tintColor: '@light2' },
  activeTextColor: { tintColor: '@goldText' },

  counter: { position: 'absolute', top: -6, right: -8, backgroundColor: '@lost' },

  label: { maxWidth: 96, fontSize: 11, lineHeight: 14, fontWeight: '500', textAlign: 'center', color: '@light2' },
  rowLabel: { width: 90, fontSize: 16, lineHeight: 20 },
  wideRowLabel: { maxWidth: 150, fontSize: 16, lineHeight: 20 },
  boldLabel: { fontWeight: '700' },
  smallLabel: { fontSize: 8, lineHeight: 11, textTransform: 'uppercase' },
  activeLabel: { fontWeight: '700', color: '@white' },
  activeTileLabel: { color: '@up' },
  lozenge: { position: 'absolute', top: 2, left: 1 },
})
