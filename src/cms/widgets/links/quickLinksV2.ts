/*
 * Supplies the two text lines and the press action of a quick link's cell. A link with a node
 * takes its texts mostly from that node; one without falls back to its label or icon. Pressing an
 * event looks it up by id before navigating, while other links follow their route.
 */
import { Globals } from '@/base/Globals'
import { webToAppRoute } from '@/base/webToAppRoute'
import { core, type EventNode, type QuickLinkItem } from '@/core'
import { devWarn } from '@/platform/devWarn'
import { formatSport } from '@/ui/format/texts'

async function getEvent(id: string): Promise<EventNode | undefined> {
  const [event] = await core.sports.getEvents({ filters: [{ field: 'id', value: id }] }, true)
  return event
}

/** The grid's cell texts and actions. */
export const quickLinksV2 = {
  /** The grid has no icons. */
  topText: ({ type, label, icon, node }: QuickLinkItem): string =>
    type === 'cms' || !node ? label || formatSport(icon) : node.level === 'event' ? node.compName : node.name,

  /** Empty when it would repeat the first line. */
  bottomText(link: QuickLinkItem): string {
    const { node } = link
    if (!node) return ''
    const sportName = node.name.includes('NCAA') && Globals.translate(`sport.name.${node.sport.toLowerCase()}`)
    if (sportName) return sportName
    const isShort = node.level !== 'sport' && Globals.Features('quickLinks.useAbbreviations')
    // "A vs. B" becomes "A@B".
    const name = isShort ? node.name.replace(' vs. ', '@') : node.name
    // Needs `this`, so call it on the object and don't pass it around detached.
    return name === this.topText(link) ? '' : name
  },

  async onPress({ node, route }: QuickLinkItem): Promise<void> {
    if (node?.level !== 'event') return webToAppRoute(route)
    try {
      const event = await getEvent(node.id)
      // When the lookup finds no event, the press does nothing.
      event?.navigate('')
    } catch (error) {
      devWarn('The event of a link could not be opened', error)
    }
  },
}
