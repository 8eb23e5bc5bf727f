import { Globals } from '@/base/Globals'
import type { Renderer } from '@/cms/widgets/widgetRenderer'
import { row } from '@/sports/lists/ListRow'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedAwesomeIcon, ThemedButton, ThemedView } from '@/ui/theme/themed'

const networks = new Map([
  ['facebook', { icon: 'facebook-with-circle', name: 'footer.facebook' }],
  ['twitter', { icon: 'twitter-with-circle', name: 'footer.twitter' }],
] as const)

export const socialLinksRows: Renderer<'socialLinks'> = (key, { widget }) => {
  const { type, url } = widget.props.links?.[0] ?? {}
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
      <ThemedButton
        accessibilityRole="link"
        accessibilityLabel={Globals.translate(network.name)}
        style={styles.link}
        to={url}
      >
        <ThemedAwesomeIcon name={network.icon} size={30} style={styles.icon} />
      </ThemedButton>
    </ThemedView>
  )
}

const styles = createStyle({
  row: { alignItems: 'center' },
  link: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  icon: { color: '@footerDarkIconColor' },
})
