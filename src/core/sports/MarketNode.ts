import { playByPlayGroups, playerPropsGroups, resolveMarketDisplayGroup } from '@/core/wire/marketDisplayGroups'
import type { MarketRecord } from '@/core/wire/wire'
import type { EventNode } from './EventNode'
import { LiveNode, applyFixed, applyLive, type From } from './LiveNode'
import type { SelectionNode } from './SelectionNode'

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

const live = {
  displayed: true,
  suspended: false,
  /** The total, or the handicap of the first participant. */
  line: undefined as number | undefined,
  /** The main line of several. */
  isMostBalanced: false,
  /** Another line, loaded earlier, while only the main one is streamed. A list must not show it in that one's place. */
  isLeftOver: false,
  isEachWayAvail: false,
  isSPAvail: false,
  isForecastAvail: false,
  isTricastAvail: false,
  deduction: '',
  numPlaces: 0,
}

/** Not in every record, but it may change. */
const lasting = { buildABetEligible: false }

export class MarketNode extends LiveNode.with<Readonly<typeof live & typeof lasting>>({ ...live, ...lasting }) {
  name = ''
  /** Sport, period and kind: "BASKETBALL:FT:AHCP". */
  type = ''
  /** "M"; lines "M#45.5"; player props "{player}#M"; pitches "I1:B:M1". */
  subtype = ''
  /** Without one, a market comes last. */
  displayOrder = Infinity
  group?: string
  playerName?: string
  playerPropName?: string
  teamSide?: 'A' | 'B'
  columnCount?: number
  movingIndex?: number
  showSelectionLabel = false
  /** Defaults to 1. */
  relatedContigencyNum?: number

  /** The stream currently owns this market's live fields, so HTTP replies must not overwrite them. */
  streamed = false

  private list: SelectionNode[] = []
  private sentGroupKey = ''

  constructor(
    id: string,
    readonly event: EventNode,
  ) {
    super(id)
  }

  take(record: MarketRecord, from: From): void {
    const { sentGroupKey } = this
    if (record.groupKey) this.sentGroupKey = record.groupKey
    const fixedChanged = applyFixed(this, fixed, record)
    const liveChanged = from.live && applyLive(this.live, live, record, from.whole)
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

  get parent(): EventNode {
    return this.event
  }

  get isDisplayed(): boolean {
    return this.displayed && this.event.isDisplayed
  }

  get lineValue(): string {
    return this.line === undefined ? '' : String(this.line)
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
    return playByPlayGroups.has(this.groupKey)
  }

  get isPlayerProp(): boolean {
    return playerPropsGroups.has(this.groupKey)
  }
}
