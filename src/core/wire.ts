// What travels between the client core and the operator: records, frames, prices.
// Both sides import this file, so a change here changes both.

export type Id = number

export interface PriceRecord {
  /** Decimal price in thousandths: 1910 is 1.91. 0: none. Negative: suspended at that price. -1: suspended without one. */
  price?: number
}

export interface SelectionRecord extends PriceRecord {
  id: Id
  name?: string
  type?: string
  col?: number
  displayOrder?: number
  displayed?: boolean
  racingPosition?: number
  racingJockey?: string
  racingTrainer?: string
  racingForm?: string
  racingPreview?: string
  priceHistory?: string
  silkPath?: string
}

export interface MarketRecord {
  id: Id
  name?: string
  type?: string
  subtype?: string
  displayed?: boolean
  suspended?: boolean
  displayOrder?: number
  line?: number | null
  isMostBalanced?: boolean
  groupKey?: string
  group?: string
  playerName?: string
  playerPropName?: string
  teamSide?: 'A' | 'B'
  buildABetEligible?: boolean
  columnCount?: number
  movingIndex?: number
  showSelectionLabel?: boolean
  isEachWayAvail?: boolean
  isSPAvail?: boolean
  isForecastAvail?: boolean
  isTricastAvail?: boolean
  deduction?: string
  numPlaces?: number
  relatedContigencyNum?: number
  selections?: SelectionRecord[]
}

export type EventState = 'OPEN' | 'INPLAY' | 'COMPLETED'

export interface Scores {
  status: string
  mainScore: Record<'A' | 'B', (number | string)[]>
  fields: string[]
  inplayScore: string
  scoreboard?: { fields: string[]; A: (number | string)[]; B: (number | string)[] }
}

export interface SimpleMatchState {
  matchPeriod: string
  elapsedTimeSeconds?: number
  onServeNow?: 'A' | 'B'
}

export interface Participant {
  name: string
  names: { shortName?: string; veryShortName?: string }
}

export interface EventRecord {
  id: Id
  name?: string
  compId?: Id
  eventTime?: number
  displayed?: boolean
  suspended?: boolean
  state?: EventState
  outright?: boolean
  isVirtual?: boolean
  noClock?: boolean
  participants?: Participant[]
  rotationCodes?: string[]
  pitchers?: { competitor: 'HOME' | 'AWAY'; name: string }[] | null
  scores?: Scores | null
  simpleMatchState?: SimpleMatchState | null
  numMarkets?: number
  marketGroups?: { name: string; types: string[] }[] | null
  betradarId?: number
  weighting?: number
  distance?: string
  raceType?: string
  blurb?: string
  markets?: MarketRecord[]
}

export interface KeyMarketRecord {
  type: string
  name: string
  subtype?: string
  selections: { type: string; col: number }[]
}

export interface CompetitionRecord {
  id: Id
  name: string
  weighting?: number
  /** In-play events, displayed events (outrights included), outrights. */
  count: [inplay: number, displayed: number, outrights: number]
}

export interface CategoryRecord {
  id: Id
  name: string
  countryCode?: string
  competitions: CompetitionRecord[]
}

export interface SportRecord {
  id: Id
  code: string
  name: string
  weighting?: number
  isRacing?: boolean
  keyMarkets: KeyMarketRecord[]
  categories: CategoryRecord[]
}

export interface TreeReply {
  sports: SportRecord[]
  highlights: { id: Id; weighting: number }[]
  highlightedEvents: { id: Id; weighting: number }[]
  events: EventRecord[]
}

/** Sports, categories and competitions with an id, a name and the numbers of their events. */
export function isTreeReply(value: unknown): value is TreeReply {
  const isNode = (node: unknown): node is Record<string, unknown> =>
    isRecord(node) && isId(node.id) && typeof node.name === 'string'
  const isListOf = (list: unknown, test: (entry: Record<string, unknown>) => boolean) =>
    Array.isArray(list) && list.every((entry) => isRecord(entry) && test(entry))
  return (
    isRecord(value) &&
    isListOf(value.highlights, (entry) => isId(entry.id)) &&
    isListOf(value.highlightedEvents, (entry) => isId(entry.id)) &&
    isListOf(
      value.sports,
      (sport) =>
        isNode(sport) &&
        typeof sport.code === 'string' &&
        isListOf(sport.keyMarkets, (market) => typeof market.type === 'string' && Array.isArray(market.selections)) &&
        isListOf(
          sport.categories,
          (category) =>
            isNode(category) &&
            isListOf(category.competitions, (competition) => isNode(competition) && Array.isArray(competition.count)),
        ),
    )
  )
}

export const eventFilterFields = [
  'id',
  'compId',
  'categoryId',
  'sport',
  'path',
  'isInplay',
  'outright',
  'displayed',
  'selectionId',
  'eventTime',
] as const

export type EventFilterField = (typeof eventFilterFields)[number]

export interface EventFilter {
  field: EventFilterField
  value?: unknown
  values?: unknown[]
}

export interface EventsQuery {
  filters?: EventFilter[]
  sort?: 'eventTime' | 'compWeighting'
  options?: { sort?: 'eventTime' | 'compWeighting' }
  sports?: string[]
  slice?: { from: number; to: number }
  search?: { fields: ('name' | 'compName' | 'categoryName')[]; text: string }
  markets?: 'key' | 'none'
}

export interface EventsReply {
  events: EventRecord[]
}

export interface SameGameTerms {
  available: boolean
  maxLegs: number
  discount: number
  groups: string[][]
}

// Sports stream. Every frame is a JSON array.

/** What one event is wished for: nothing, the market types named, key markets, all markets. Sums are allowed. */
export const wishes = { nothing: 0, types: 1, keyMarkets: 2, all: 4 } as const

export type Wish = [eventId: Id, mask: number, types?: string[]]

export type WishFrame = ['s', ...Wish[]]
export type PingFrame = ['h']
export type FrameToOperator = WishFrame | PingFrame

export type FrameToCore =
  | [n: number, code: 'e', event: EventRecord]
  | [n: number, code: 'c', ...events: EventRecord[]]
  | [n: number, code: 'r', ...ids: Id[]]
  | [n: number, code: 'p', ...idsAndPrices: number[]]
  | [n: number, code: 't', ...competitionCounts: number[]]
  | [n: number, code: 'T']
  | [n: number, code: 'h']

export const streamLimits = {
  pingEvery: 10_000,
  /** The core connects anew after this silence. */
  silenceAtCore: 25_000,
  /** The operator closes after this silence. */
  silenceAtOperator: 60_000,
  wishesPerFrame: 500,
  violation: 1008,
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

const isId = (value: unknown): value is Id => Number.isSafeInteger(value) && (value as number) >= 0

/** The frame when the text is one, else undefined. */
export function readFrameToOperator(text: string): FrameToOperator | undefined {
  const frame = parse(text)
  if (!Array.isArray(frame)) return undefined
  if (frame[0] === 'h') return ['h']
  if (frame[0] !== 's' || frame.length - 1 > streamLimits.wishesPerFrame) return undefined
  const good = frame
    .slice(1)
    .every(
      (wish) =>
        Array.isArray(wish) &&
        isId(wish[0]) &&
        Number.isInteger(wish[1]) &&
        wish[1] >= 0 &&
        wish[1] <= 7 &&
        (wish[2] === undefined || (Array.isArray(wish[2]) && wish[2].every((type) => typeof type === 'string'))),
    )
  return good ? (frame as WishFrame) : undefined
}

/** The frame when the text is one with a number and a code, else undefined. Unknown codes pass, for the core to skip. */
export function readFrameToCore(text: string): FrameToCore | undefined {
  const frame = parse(text)
  if (!Array.isArray(frame) || !isId(frame[0]) || typeof frame[1] !== 'string') return undefined
  const rest = frame.slice(2)
  if (frame[1] === 'e' || frame[1] === 'c') return rest.every(isEventRecord) ? (frame as FrameToCore) : undefined
  if (frame[1] === 'p' || frame[1] === 't' || frame[1] === 'r')
    return rest.every((part) => typeof part === 'number') ? (frame as FrameToCore) : undefined
  return frame as FrameToCore
}

type Kinds = Record<string, 'string' | 'number' | 'boolean' | 'list' | 'record'>

const selectionKinds: Kinds = { name: 'string', type: 'string', displayOrder: 'number', price: 'number' }

const marketKinds: Kinds = {
  name: 'string',
  type: 'string',
  subtype: 'string',
  displayOrder: 'number',
  line: 'number',
  groupKey: 'string',
  selections: 'list',
}

const eventKinds: Kinds = {
  name: 'string',
  compId: 'number',
  eventTime: 'number',
  state: 'string',
  participants: 'list',
  rotationCodes: 'list',
  pitchers: 'list',
  scores: 'record',
  simpleMatchState: 'record',
  marketGroups: 'list',
  markets: 'list',
}

/** A record with an id whose members, where present, are of the kind that the code relies on. */
function fits(value: unknown, kinds: Kinds): value is Record<string, unknown> & { id: Id } {
  if (!isRecord(value) || !isId(value.id)) return false
  for (const name in kinds) {
    const member = value[name]
    if (member === undefined || member === null) continue
    const kind = kinds[name]
    if (kind === 'list' ? !Array.isArray(member) : kind === 'record' ? !isRecord(member) : typeof member !== kind)
      return false
  }
  return true
}

const areAll = (list: unknown, test: (entry: unknown) => boolean) => !Array.isArray(list) || list.every(test)

export const isEventRecord = (value: unknown): value is EventRecord =>
  fits(value, eventKinds) &&
  areAll(value.participants, (participant) => isRecord(participant) && isRecord(participant.names)) &&
  areAll(
    value.markets,
    (market) => fits(market, marketKinds) && areAll(market.selections, (selection) => fits(selection, selectionKinds)),
  )

function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

// Prices.

/** A decimal price, and whether it is suspended, as one whole number. */
export function packPrice(decimal: number | undefined, suspended = false): number {
  const thousandths = decimal && decimal > 1 ? Math.round(decimal * 1000) : 0
  if (!suspended) return thousandths
  return thousandths === 0 ? -1 : -thousandths
}

export function unpackPrice(price: number): { decimal?: number; suspended: boolean } {
  const thousandths = Math.abs(price)
  return { decimal: thousandths > 1 ? thousandths / 1000 : undefined, suspended: price < 0 }
}

// Account stream. Every frame is a JSON object with one message key.

export type AccountFrameToOperator =
  | { Login: { sessionToken: string; after?: number } }
  | { Logout: Record<string, never> }
  | { Ping: Record<string, never> }
  | { CasinoJackpotSubscriptionRequest: { brandCode: string; currency: string; unsubscribe: boolean } }

export type AccountPush = Record<string, unknown> & { n?: number }

/** The parsed object, or undefined for anything that is none. */
export function readAccountFrame(text: string): Record<string, unknown> | undefined {
  const frame = parse(text)
  return isRecord(frame) ? frame : undefined
}
