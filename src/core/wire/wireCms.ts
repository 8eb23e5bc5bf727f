// The wire format of CMS pages. The server writes its pages with these types, and the core parses them with the same
// table.

import { is } from './checks'
import { listOf, present, read, readValue, type Reader } from './readers'

type Readers = Record<string, Reader<unknown>>
type Members<R extends Readers> = { readonly [Name in keyof R]?: NonNullable<ReturnType<R[Name]>> }

const { text, number, flag } = read

const list = <T>(entry: Reader<T>): Reader<readonly T[]> => present(listOf(entry))

const record =
  <R extends Readers>(readers: R): Reader<Members<R>> =>
  (value) =>
    is.record(value) ? readMembers(readers, value) : undefined

/** Keeps the members that the table names and that have the right type. */
function readMembers<R extends Readers>(readers: R, from: Record<string, unknown>): Members<R> {
  const members: Record<string, unknown> = {}
  for (const [name, reader] of Object.entries(readers)) {
    const value = Object.hasOwn(from, name) ? reader(from[name]) : undefined
    if (value !== undefined) members[name] = value
  }
  return members as Members<R>
}

const texts = list(text)

const casino = {
  title: text,
  showMoreLink: text,
  /** How many games the link leads to: 50, "50+". */
  showMoreLinkNumber: readValue,
  highlightFirstGame: flag,
  mobileCols: text,
  tabletCols: text,
  sortByXAxis: flag,
  imageOrientation: text,
  hideSearchBar: flag,
  /** "recently": the games played last. */
  widgetType: text,
  additionalInfo: text,
  category: text,
  gameIds: texts,
}

const quickLink = {
  type: text,
  label: text,
  route: text,
  cmsRoute: text,
  image: text,
  iconType: text,
  icon: text,
  /** A sport, category, competition or event. Name, route, icon and count then come from it. */
  nodeId: text,
}

const boostPath = {
  /** Ids from the sport down: "1:1001:10001:1000042". */
  path: text,
  /** The only selection to show. */
  selection: record({ id: text }),
  /** A case-insensitive pattern of market types. */
  marketTypeFilter: text,
}

/** The CMS props of each widget type. */
const propsByType = {
  promotion: { id: text, tilespan: number, type: text, ratio: text, size: text },
  carousel: { promotions: texts },
  sports: {
    title: text,
    /** "h1" to "h6" are horizontal cards, all others a list. */
    displayType: text,
    /** Style of the sport selector: "v1", "v2", else links. */
    tabsType: text,
    showTabs: flag,
    showDateFilter: flag,
    emptyContentMessage: text,
    tilespan: number,
    ignoreCache: flag,
    horizontal: flag,
    /** Ids from the sport down: "1:1001:10001". */
    path: texts,
    sports: texts,
    inplay: flag,
    outright: flag,
    groupBy: text,
    pageSize: number,
    /** An entry without a type means all key markets. */
    marketFilters: list(record({ label: text, type: text })),
  },
  leagueSchedule: { title: text, emptyContentMessage: text, paths: texts, isHighlighted: flag },
  tree: { title: text, displayType: text, sport: text, competitions: texts, outrights: flag },
  quickLinks: { type: text, title: text, imageOrientation: text, links: list(list(record(quickLink))) },
  tabs: {
    /** The tabs replace the content below them instead of navigating. */
    subRoutes: flag,
    isLiveCasino: flag,
    displaySearchBar: flag,
    tabs: list(record({ id: number, label: text, name: text, icon: text, route: text })),
  },
  sportsMenu: { sports: texts },
  boostsSpecialsBets: { title: text, tabs: list(record({ label: text, paths: list(record(boostPath)) })) },
  casino,
  doubleRowWidget: casino,
  heroWidget: { title: text, gameId: text },
  casinoFilterBar: {
    displaySearch: flag,
    displaySortSelector: flag,
    displayFilterByProviders: flag,
    searchOnlyOnSelectedPage: flag,
  },
  leaderboard: {},
  recommended: {},
  feeds: {},
  chatRoom: {},
  title: { title: text },
  markdown: { markdown: texts },
  richText: { richtext: text },
  socialLinks: { links: list(record({ type: text, url: text })) },
  videoLink: { link: text },
  sportsAndLeagues: {},
  popularLeagueLinks: {},
  leaguePageTabs: {},
  nativeLinks: {},
} satisfies Record<string, Readers>

export type WidgetType = keyof typeof propsByType
export type WidgetProps<T extends WidgetType> = Members<(typeof propsByType)[T]>

const isWidgetType = (type: string): type is WidgetType => Object.hasOwn(propsByType, type)

export interface WidgetRecord<T extends WidgetType = WidgetType> {
  type: T
  props: WidgetProps<T>
  /** Height to reserve until the content has loaded. */
  estimatedHeight?: number
}

/** One shape of the page's loading skeleton. */
export interface SkeletonShape {
  key: string
  width: number | string
  height: number
}

/** An empty page means "not found". */
export interface CmsPageReply {
  /** The route that was served: the requested one or a fallback. */
  served: string
  rows: WidgetRecord[][]
  skeleton: SkeletonShape[]
}

/** A widget without this member can never show anything, so the page reserves no space for it. */
const contentMembers: { [T in WidgetType]?: keyof WidgetProps<T> } = {
  boostsSpecialsBets: 'tabs',
  carousel: 'promotions',
  heroWidget: 'gameId',
  markdown: 'markdown',
  promotion: 'id',
  quickLinks: 'links',
  richText: 'richtext',
  socialLinks: 'links',
  tabs: 'tabs',
  tree: 'sport',
  videoLink: 'link',
}

function readWidget(value: unknown): WidgetRecord | undefined {
  if (!is.record(value) || typeof value.type !== 'string' || !isWidgetType(value.type)) return undefined
  const { type, props, estimatedHeight } = value
  const members = readMembers<Readers>(propsByType[type], is.record(props) ? props : {})
  const source = contentMembers[type]
  if (source && ![members[source]].flat(2).some(Boolean)) return undefined
  return { type, props: members, estimatedHeight: number(estimatedHeight) }
}

const readSize: Reader<number | string> = (value) => number(value) ?? text(value)

/** The parsed page, or undefined when invalid. Unknown widget types are dropped. */
export function readCmsPage(reply: unknown): CmsPageReply | undefined {
  if (!is.record(reply) || !Array.isArray(reply.rows)) return undefined
  const shapes = list(record({ key: text, width: readSize, height: number }))(reply.skeleton) ?? []
  const rows = (list(list(readWidget))(reply.rows) ?? []) as WidgetRecord[][]
  // A title without a text names the page's competition, but is no content by itself. A dropped widget may have been.
  const isBlank =
    rows.flat().length === reply.rows.flat().length &&
    rows.flat().every(({ type, props }) => type === 'title' && !Object.values(props).join(''))
  return {
    served: text(reply.served) ?? '',
    rows: isBlank ? [] : rows,
    skeleton: shapes.map(({ key = '', width = '100%', height = 0 }) => ({ key, width, height })),
  }
}

const promotionData = {
  /** "selections": a press adds them to the betslip. */
  type: text,
  selections: texts,
  imageUrl: text,
  title: text,
  promoDetails: text,
  layoutType: text,
  buttonText: text,
  buttonLink: text,
  button2Text: text,
  button2Link: text,
  buttonType: text,
  linkUrl: text,
  /** Start and end of the display period. */
  from: number,
  to: number,
}

export type PromotionData = Members<typeof promotionData>

export interface Promotion {
  id: string
  data: PromotionData
}

const readPromotion: Reader<Promotion> = (value) => {
  const { id, data } = record({ id: text, data: record(promotionData) })(value) ?? {}
  return id !== undefined && data ? { id, data } : undefined
}

export const readPromotions = (value: unknown): readonly Promotion[] => list(readPromotion)(value) ?? []
