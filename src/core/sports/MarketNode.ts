import { isPlayByPlayGroup, isPlayerPropsGroup, resolveMarketDisplayGroup } from '@/core/wire/marketDisplayGroups'
import type { MarketRecord } from '@/core/wire/wire'
import type { EventNode } from './EventNode'
import { LiveNode, applyFixed, applyLive } from './LiveNode'
import type { SelectionNode } from './SelectionNode'

const defaults = {
  displayed: true,
  suspended: false,
  line: undefined as number | undefined,
  isMostBalanced: false,
  isLeftOver: false,
  isEachWayAvail: false,
  isSPAvail: false,
  isForecastAvail: false,
  isTricastAvail: false,
  deduction: '',
  numPlaces: 0,
}

type LiveMarket = typeof defaults

const fixed = [
  'name',
  'type',
  'subtype',
  'displayOrder',
  'group',
  'playerName',
  'playerPropName',
  'teamSide',
  'buildABetEligible',
  'columnCount',
  'movingIndex',
  'showSelectionLabel',
  'relatedContigencyNum',
] as const

export class MarketNode extends LiveNode {
  name = ''
  /** Sport, period and kind: "BASKETBALL:FT:AHCP". */
  type = ''
  /** "M"; lines "M#45.5"; player props "{player}#M"; pitches "I1:B:M1". */
  subtype = ''
  displayOrder = 0
  group?: string
  playerName?: string
  playerPropName?: string
  teamSide?: 'A' | 'B'
  buildABetEligible = false
  columnCount?: number
  movingIndex?: number
  showSelectionLabel = false
  /** Defaults to 1. */
  relatedContigencyNum?: number

  /** The stream currently owns this market's live fields, so HTTP replies must not overwrite them. */
  streamed = false

  private live = { ...defaults }
  private list: SelectionNode[] = []
  private sentGroupKey = ''

  constructor(
    id: string,
    readonly event: EventNode,
  ) {
    super(id)
  }

  take(record: MarketRecord, from: { whole: boolean; live: boolean }): void {
    const { sentGroupKey } = this
    if (record.groupKey) this.sentGroupKey = record.groupKey
    const fixedChanged = applyFixed(this, fixed, record)
    const liveChanged = from.live && applyLive(this.live, defaults, record, from.whole)
    if (fixedChanged || liveChanged || sentGroupKey !== this.sentGroupKey) this.changed()
  }

  /** Always a new array, so that lists re-render. */
  setSelections(selections: SelectionNode[]): void {
    this.list = selections
    this.changed()
  }

  /** Withdraws the market and its selections. The nodes stay, for slips and lists that still refer to them. */
  withdraw(): void {
    this.streamed = false
    this.live.displayed = false
    this.live.isLeftOver = false
    for (const selection of this.list) selection.withdraw()
    this.changed()
  }

  /** Until its next full record. */
  leaveOver(): void {
    this.streamed = false
    this.live.isLeftOver = true
    this.changed()
  }

  private get seen(): LiveMarket {
    this.look()
    return this.live
  }

  get parent(): EventNode {
    return this.event
  }

  get displayed(): boolean {
    return this.seen.displayed
  }

  get isDisplayed(): boolean {
    return this.displayed && this.event.isDisplayed
  }

  get suspended(): boolean {
    return this.seen.suspended
  }

  /** The total, or the handicap of the first participant. */
  get line(): number | undefined {
    return this.seen.line
  }

  get lineValue(): string {
    return this.line === undefined ? '' : String(this.line)
  }

  /** The main line of several. */
  get isMostBalanced(): boolean {
    return this.seen.isMostBalanced
  }

  /** Another line, loaded earlier, while only the main one is streamed. A list must not show it in that one's place. */
  get isLeftOver(): boolean {
    return this.seen.isLeftOver
  }

  get isEachWayAvail(): boolean {
    return this.seen.isEachWayAvail
  }

  get isSPAvail(): boolean {
    return this.seen.isSPAvail
  }

  get isForecastAvail(): boolean {
    return this.seen.isForecastAvail
  }

  get isTricastAvail(): boolean {
    return this.seen.isTricastAvail
  }

  get deduction(): string {
    return this.seen.deduction
  }

  get numPlaces(): number {
    return this.seen.numPlaces
  }

  /** Hidden ones included. */
  get selections(): SelectionNode[] {
    this.look()
    return this.list
  }

  get allSelections(): SelectionNode[] {
    return this.selections
  }

  private get kind(): string {
    return this.type.slice(this.type.lastIndexOf(':') + 1)
  }

  get isOu(): boolean {
    return this.kind === 'OU'
  }

  get isSpread(): boolean {
    return this.kind.endsWith('HCP')
  }

  get isCorrectScore(): boolean {
    return this.kind === 'CS'
  }

  /** A pre-built parlay. */
  get isAcca(): boolean {
    return this.type.includes(':ACCA:')
  }

  get groupKey(): string {
    return (
      this.sentGroupKey || resolveMarketDisplayGroup(this.type) || `${this.type}_${this.subtype.split('#')[0] ?? ''}_`
    )
  }

  get isPlayByPlay(): boolean {
    return isPlayByPlayGroup(this.groupKey)
  }

  get isPlayerProp(): boolean {
    return isPlayerPropsGroup(this.groupKey)
  }
}
