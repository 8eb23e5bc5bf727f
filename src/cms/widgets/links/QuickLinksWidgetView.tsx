/*
 * Shows a widget's links in one of several looks: the newer grid if its feature is on, else round
 * pictures, image tiles or icon tiles in strips that scroll sideways. The feature is tested first
 * and overrides the widget's type. The exported row entry makes the same test, so that its count
 * of links fits the look that is drawn.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { ScrollView } from 'react-native'
import { Globals } from '@/base/Globals'
import { webToAppRoute } from '@/base/webToAppRoute'
import { oneRow } from '@/cms/widgets/widgetRenderer'
import type { QuickLinkItem, QuickLinksWidget } from '@/core'
import { Badge } from '@/ui/feedback/Badge'
import { formatSport } from '@/ui/format/texts'
import { FlagIcon } from '@/ui/icons/FlagIcon'
import { getImages } from '@/ui/icons/getImages'
import { SectionTitle } from '@/ui/layout/SectionTitle'
import { lazyView } from '@/ui/lazy/lazyView'
import { placeholder } from '@/ui/lazy/placeholder'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'

interface Props {
  widget: QuickLinksWidget
}

/**
 * The grid's code is imported lazily, so customers without the feature need not load it.
 */
const QuickLinksV2View = lazyView(async () => (await import('./QuickLinksV2View')).QuickLinksV2View, {
  // Reserves the widget's estimated height, so the content below moves less when the grid arrives.
  loading: ({ widget }) => placeholder(widget.estimatedHeight),
})

/** Shortcuts to leagues, games and other pages. */
const QuickLinksWidgetView = observer(function QuickLinksWidgetView({ widget }: Props) {
  if (Globals.Features('quickLinks.v2')) return <QuickLinksV2View widget={widget} />
  const { type, title } = widget.props
  // Empty rows would otherwise draw empty strips. For media this also means that the first row
  // with links is shown, not necessarily the first row.
  const rows = widget.rows.filter((links) => links.length)
  if (type === 'media')
    return (
      <ThemedView style={styles.widget}>
        {title ? <SectionTitle style={styles.centered}>{title}</SectionTitle> : null}
        <Strip>
          {rows[0]?.map((link) => (
            <ThemedButton
              key={link.cmsRoute}
              accessibilityLabel={link.label}
              onPress={() => webToAppRoute(link.cmsRoute)}
            >
              <ThemedImage source={{ uri: link.image }} style={styles.circle} />
            </ThemedButton>
          ))}
        </Strip>
      </ThemedView>
    )
  // Both tiles take the same props, so the strips below need no further distinction. The icon tile
  // ignores the orientation.
  const Tile = type === 'theme' ? ImageTile : IconTile
  return (
    <ThemedView style={styles.widget}>
      {title ? <SectionTitle>{title}</SectionTitle> : null}
      {rows.map((links, place) => (
        <Strip key={place}>
          {links.map((link) => (
            <Tile key={link.route || link.cmsRoute} link={link} orientation={widget.props.imageOrientation} />
          ))}
        </Strip>
      ))}
    </ThemedView>
  )
})

/**
 * Rows of 3 and 2 links count as 3 with the grid and as 5 without it. With the grid and no rows at
 * all the count is undefined.
 */
export const quickLinksRows = oneRow(QuickLinksWidgetView, ({ widget: { rows } }) =>
  // The grid shows only the first row.
  Globals.Features('quickLinks.v2') ? rows[0]?.length : rows.flat().length,
)

/**
 * The padding and gap sit on an inner view, so they scroll along with the links instead of
 * narrowing the visible area.
 */
function Strip({ children }: { children: ReactNode }) {
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false}>
      <ThemedView style={styles.strip}>{children}</ThemedView>
    </ScrollView>
  )
}

/**
 * Orientation is a free string from the widget's props; ratioOf decides what an unknown value
 * means.
 */
interface TileProps {
  link: QuickLinkItem
  orientation?: string | undefined
}

/** The image's aspect ratio. */
function ratioOf(orientation = ''): number {
  // The wider type admits any string as a key, which is why the next line has to check it.
  const ratios: Record<string, number> = Variables.CasinoGame.aspectRatio
  // Unknown or missing orientations give a square. Testing own keys keeps inherited names such as
  // "constructor" from returning a function instead of a number.
  return Object.hasOwn(ratios, orientation) ? ratios[orientation]! : 1
}

/**
 * Opens the link's cmsRoute, whereas the icon tile opens its route.
 */
function ImageTile({ link, orientation }: TileProps) {
  // The height is fixed and the width follows: a ratio of 1.5 gives 144 * 1.5 = 216. The button
  // gets this width too, so a long label wraps below the picture rather than widening the tile.
  const width = imageHeight * ratioOf(orientation)
  return (
    <ThemedButton accessibilityLabel={link.label} style={{ width }} onPress={() => webToAppRoute(link.cmsRoute)}>
      <ThemedImage source={{ uri: link.image }} style={[styles.picture, { width }]} />
      <ThemedText numberOfLines={2} style={styles.imageLabel}>
        {link.label}
      </ThemedText>
    </ThemedButton>
  )
}

/**
 * A visible label serves as the accessible name; without one, the name is formed from the icon.
 * Other icon types than the three tested show only the label, and a count of 0 or none shows no
 * badge.
 */
function IconTile({ link: { label, route, iconType, icon, count } }: TileProps) {
  return (
    <ThemedButton
      accessibilityLabel={label ? undefined : formatSport(icon)}
      style={styles.tile}
      onPress={() => webToAppRoute(route)}
    >
      {iconType === 'country' && <FlagIcon country={icon} size={24} />}
      {iconType === 'sport' && <ThemedImage source={getImages(icon.toUpperCase())} style={styles.icon} />}
      {iconType === 'default' && icon !== '' && <ThemedImage source={getImages(icon)} style={styles.icon} />}
      <ThemedText numberOfLines={2} style={styles.label}>
        {label}
      </ThemedText>
      {count ? <Badge value={count} color="@white" style={styles.counter} /> : null}
    </ThemedButton>
  )
}

/**
 * Must stand above the styles, which read it as soon as the module loads. The tile needs it only
 * when rendering.
 */
const imageHeight = 144

/**
 * The counter is positioned absolutely in the tile's corner, so a badge doesn't push the icon or
 * label aside.
 */
const styles = createStyle({
  widget: { paddingVertical: 8 },
  centered: { textAlign: 'center' },
  strip: { paddingHorizontal: 8, flexDirection: 'row', gap: 8 },
  circle: { width: 120, height: 120, borderRadius: 60 },
  picture: { height: imageHeight, borderRadius: 6 },
  imageLabel: { marginTop: 6, fontSize: 14, lineHeight: 18, fontWeight: '600', color: '@white' },
  tile: {
    width: 76,
    height: 72,
    paddingHorizontal: 2,
    paddingTop: 8,
    alignItems: 'center',
    gap: 4,
    borderRadius: 6,
    backgroundColor: '@dark1',
  },
  icon: { width: 24, height: 24, tintColor: '@goldText' },
  label: { fontSize: 11, lineHeight: 14, fontWeight: '500', textAlign: 'center', color: '@white' },
  counter: { position: 'absolute', top: 3, left: 3, backgroundColor: '@dark5' },
})
