/*
 * Turns a CMS widget of social links into a list row with one icon button. `socialLinksRows` takes
 * the first link only, looks up its icon and label key by type, and returns no row unless both a
 * known network and a URL are there. The view can therefore draw what it gets without checks.
 */
import { Globals } from '@/base/Globals'
import type { Renderer } from '@/cms/widgets/widgetRenderer'
import { row } from '@/sports/lists/ListRow'
import { IconButton } from '@/ui/controls/IconButton'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'

const networks = new Map([
  ['facebook', { icon: 'facebook-with-circle', name: 'footer.facebook' }],
  ['twitter', { icon: 'twitter-with-circle', name: 'footer.twitter' }],
] as const)

export const socialLinksRows: Renderer<'socialLinks'> = (key, { widget }) => {
  const { type, url } = widget.props.links?.[0] ?? {}
  // The cast only satisfies the map's key type. An unknown or missing type finds nothing here.
  const network = networks.get(type as 'facebook')
  return network && url ? [row(key, SocialLinksWidgetView, { network, url })] : []
}

/** A link to the operator's page on a social network. */
function SocialLinksWidgetView({
  network,
  url,
}: {
  network: NonNullable<ReturnType<typeof networks.get>>
  url: string
}) {
  return (
    <ThemedView style={styles.row}>
      <IconButton
        icon={network.icon}
        label={Globals.translate(network.name)}
        size={30}
        color="@footerDarkIconColor"
        accessibilityRole="link"
        to={url}
      />
    </ThemedView>
  )
}

const styles = createStyle({
  row: { alignItems: 'center' },
})
