import { computed, makeObservable } from 'mobx'
import { EventNode } from '@/core/sports/EventNode'
import { getEvents } from '@/core/sports/getEvents'
import { nodeCache } from '@/core/sports/nodeCache'
import { tree } from '@/core/sports/tree'
import { CategoryNode, CompetitionNode, SportNode } from '@/core/sports/treeNodes'
import type { WidgetProps } from '@/core/wire/wireCms'
import { CmsWidgetModel } from './CmsWidgetModel'
import { resolveImageUrl } from './imageUrl'

export interface QuickLinkItem {
  /** "cms": a link to a CMS page. */
  type: string
  label: string
  route: string
  cmsRoute: string
  image: string
  iconType: string
  /** A country's name, a sport's code or the name of an icon. */
  icon: string
  count?: number
  node?: {
    level: 'sport' | 'category' | 'competition' | 'event'
    id: string
    name: string
    /** For event links. */
    compName: string
    sport: string
  }
}

type LinkProps = NonNullable<WidgetProps<'quickLinks'>['links']>[number][number]

const findNode = (id: string) => tree.getNodeById(id) ?? nodeCache.getEvent(id)

const countOf = (competitions: readonly CompetitionNode[]) =>
  competitions.reduce((total, { numEventsDisplayed }) => total + numEventsDisplayed, 0)

const levels = [
  [SportNode, 'sport'],
  [CategoryNode, 'category'],
  [CompetitionNode, 'competition'],
  [EventNode, 'event'],
] as const

/** Rows of shortcuts. Those that refer to a tree node follow its changes. */
export class QuickLinksWidget extends CmsWidgetModel<'quickLinks'> {
  constructor(...given: ConstructorParameters<typeof CmsWidgetModel<'quickLinks'>>) {
    super(...given)
    makeObservable(this, { rows: computed })
  }

  /** A link is left out if it has nothing to show, or its node is unknown or gone. */
  get rows(): QuickLinkItem[][] {
    return (this.props.links ?? []).map((links) => links.flatMap((link) => itemOf(link) ?? []))
  }

  /** Most links need neither the tree nor a game. */
  override get hasContent(): boolean {
    return super.hasContent || this.rows.some((links) => links.length > 0)
  }

  protected override async load(): Promise<void> {
    await tree.ready()
    const ids = (this.props.links ?? []).flat().flatMap(({ nodeId }) => (nodeId && !findNode(nodeId) ? [nodeId] : []))
    if (ids.length) await getEvents({ filters: [{ field: 'id', values: ids }], markets: 'none' })
  }
}

function itemOf(link: LinkProps): QuickLinkItem | undefined {
  const { type = '', label = '', route = '', cmsRoute = route, iconType = 'default', icon = '', nodeId } = link
  const item = { type, label, route, cmsRoute, image: resolveImageUrl(link.image), iconType, icon }
  if (!nodeId) return label || item.image || icon ? item : undefined
  const node = findNode(nodeId)
  const level = levels.find(([kind]) => node instanceof kind)?.[1]
  if (!node || !level) return undefined
  const { id, name, url } = node
  const sport = node instanceof SportNode ? node.code : node.sport
  const compName = node instanceof EventNode ? node.compName : ''
  return {
    ...item,
    label: name,
    route: url,
    cmsRoute: url,
    ...(node instanceof CategoryNode ? { iconType: 'country', icon: name } : { iconType: 'sport', icon: sport }),
    ...(node instanceof EventNode
      ? {}
      : { count: countOf(node instanceof CompetitionNode ? [node] : node.competitions) }),
    node: { level, id, name, compName, sport },
  }
}
