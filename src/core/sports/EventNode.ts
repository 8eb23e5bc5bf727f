import { compareStructural, createAtom } from 'mobx'
import { featureLists, options } from '@/core/options'
import { subscriptionRegistry, type SubscriptionLevel } from '@/core/stream/subscriptionRegistry'
import type { EventRecord, EventState, Participant, Scores, SimpleMatchState } from '@/core/wire/wire'
import { LiveNode, applyFixed, applyLive, type From } from './LiveNode'
import type { MarketNode } from './MarketNode'
import { pathName, treeNodes, type CategoryNode, type CompetitionNode, type SportNode } from './treeNodes'

type MarketGroups = { name: string; types: string[] }[]

const fixed = [
  'name',
  'outright',
  'isVirtual',
  'noClock',
  'participants',
  'rotationCodes',
  'betradarId',
  'weighting',
  'distance',
  'raceType',
  'blurb',
] as const

const live = {
  eventTime: 0,
  displayed: true,
  /** Every price of the event is suspended. */
  suspended: false,
  state: 'OPEN' as EventState,
  /** "HOME" is the side shown first. */
  pitchers: [] as { competitor: 'HOME' | 'AWAY'; name: string }[],
  scores: undefined as Scores | undefined,
  simpleMatchState: undefined as SimpleMatchState | undefined,
  /** Displayed markets, loaded or not. */
  numMarkets: 0,
}

/** Sent once, but perhaps not before the event's page is open. */
const late = { betradarId: undefined as number | undefined }

export class EventNode extends LiveNode.with<Readonly<typeof live & typeof late>>({ ...live, ...late }) {
  compId = ''
  outright = false
  isVirtual = false
  noClock = false
  /** Home first, regardless of display order. Empty for outrights. */
  participants: Participant[] = []
  /** By index in `participants`. */
  rotationCodes: string[] = []
  /** Order among the highlighted events. */
  weighting?: number
  distance?: string
  raceType?: string
  blurb?: string

  /** The tab that the event's page shows. */
  activeMarketGroupName = ''

  /** The stream currently owns this event's live fields, so HTTP replies must not overwrite them. */
  streamed = false

  private ownName = ''
  private list: MarketNode[] = []
  private updatedAt: number | undefined = undefined
  /** Apart from the node, which each of the event's prices observes: most stream records change nothing for them. */
  private readonly updates = createAtom('stream records')
  private groups: MarketGroups | undefined = undefined

  take(record: EventRecord, from: From): void {
    const { compId, groups } = this
    if (record.compId !== undefined) this.compId = String(record.compId)
    if (record.marketGroups && !compareStructural(groups, record.marketGroups)) this.groups = record.marketGroups
    const fixedChanged = applyFixed(this, fixed, record)
    const liveChanged = from.live && applyLive(this.live, live, record, from.whole)
    if (from.stream) this.noteUpdate()
    if (fixedChanged || liveChanged || compId !== this.compId || groups !== this.groups) this.changed()
  }

  /** Always a new array, so that lists re-render. */
  setMarkets(markets: MarketNode[]): void {
    this.list = markets
    this.changed()
  }

  /** Removed by the server, with all its markets. */
  withdraw(): void {
    for (const market of this.list) market.withdraw()
    this.live.displayed = false
    this.noteUpdate()
    this.setMarkets([])
  }

  private noteUpdate(): void {
    this.updatedAt = Date.now()
    this.updates.reportChanged()
  }

  /** Without one of its own, that of its teams, else of its competition. */
  get name(): string {
    const teams = [this.participantA, this.participantB].filter(Boolean)
    return this.ownName || teams.join(` ${this.separator} `) || this.compName
  }

  set name(name: string) {
    this.ownName = name
  }

  get competition(): CompetitionNode | undefined {
    return treeNodes.competitions.get(this.compId)
  }

  private get category(): CategoryNode | undefined {
    return this.competition?.parent
  }

  get Sport(): SportNode | undefined {
    return this.category?.parent
  }

  get sport(): string {
    return this.Sport?.code ?? ''
  }

  get compName(): string {
    return this.competition?.name ?? ''
  }

  get categoryId(): string {
    return this.category?.id ?? ''
  }

  get categoryName(): string {
    return this.category?.name ?? ''
  }

  get catName(): string {
    return this.categoryName
  }

  get countryCode(): string {
    return this.category?.countryCode ?? ''
  }

  /** Ids from the sport down: "1:20:345:9001". */
  get path(): string {
    return `${this.competition?.path ?? ''}:${this.id}`
  }

  get url(): string {
    const { competition, category, Sport } = this
    if (!competition || !category || !Sport) return ''
    return `${Sport.url}/${pathName(category.name)}/${pathName(competition.name)}/${pathName(this.name)}/${this.id}`
  }

  get isInplay(): boolean {
    return this.state === 'INPLAY'
  }

  get inplay(): boolean {
    return this.isInplay
  }

  get isDisplayed(): boolean {
    return this.displayed && this.state !== 'COMPLETED'
  }

  /** Time of the last stream record. An event that has one and is not displayed was withdrawn. */
  get lastUpdate(): number | undefined {
    this.updates.reportObserved()
    return this.updatedAt
  }

  get isRacing(): boolean {
    return this.Sport?.isRacing ?? false
  }

  get isVerticalDisplayed(): boolean {
    return featureLists('events.verticalDisplaySports', this.sport)
  }

  /** The screen shows the away side first. */
  get swapNames(): boolean {
    return featureLists('events.swapSports', this.sport)
  }

  get priceBlockWithTeamNames(): boolean {
    return featureLists('events.priceBlockWithTeamNames', this.sport)
  }

  /** By their order on screen. */
  private participantAt(position: 0 | 1): Participant | undefined {
    return this.participants[this.swapNames ? 1 - position : position]
  }

  get participantA(): string {
    return this.participantAt(0)?.name ?? ''
  }

  get participantB(): string {
    return this.participantAt(1)?.name ?? ''
  }

  get participantAVeryShortName(): string | undefined {
    return this.participantAt(0)?.names.veryShortName
  }

  get participantBVeryShortName(): string | undefined {
    return this.participantAt(1)?.names.veryShortName
  }

  get separator(): '@' | 'v' {
    return this.swapNames ? '@' : 'v'
  }

  /** The event page's tabs. Undefined until all markets have been loaded; like those, they stay. */
  get marketGroups(): MarketGroups | undefined {
    this.look()
    return this.groups
  }

  /** The stream is keeping every loaded market up to date. Observers hear when that begins, not when it ends. */
  get areMarketsLive(): boolean {
    return this.lastUpdate !== undefined && this.list.every(({ streamed }) => streamed)
  }

  /** The loaded markets in display order, main lines first. */
  get markets(): MarketNode[] {
    this.look()
    return this.list
  }

  get displayedMarkets(): MarketNode[] {
    return this.markets.filter((market) => market.displayed)
  }

  /** For each event row column, the main line, else the first displayed market. */
  get keyMarkets(): MarketNode[] {
    const shown = this.displayedMarkets
    return (this.Sport?.keyMarketTypes ?? []).flatMap((type) => {
      const ofType = shown.filter((market) => market.type === type && !market.isLeftOver)
      return ofType.find((market) => market.isMostBalanced) ?? ofType[0] ?? []
    })
  }

  /** Keeps prices and state live. May be called repeatedly: the highest level wins. */
  subscribe = (level: SubscriptionLevel, marketTypes?: string[], owner?: string): void => {
    subscriptionRegistry.addFrom(owner)(Number(this.id), level, marketTypes)
  }

  /** Opens the event's page. */
  navigate = (fallback?: string): void => {
    options.navigate(this.url, fallback === undefined ? {} : { fallback })
  }
}
