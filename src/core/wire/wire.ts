// The wire format between the client core and the server: records, frames, prices. Both sides import this file, so a
// change here changes both.

import {
  either,
  isFlag,
  isId,
  isNumber,
  isRecord,
  isText,
  isTime,
  listOf,
  mapOf,
  optional,
  recordOf,
  type Check,
} from './checks'
import { parseJson } from './parseJson'

export type Id = number

interface PriceRecord {
  /** In millionths: 1909091 is -110. 0: none. Negative: suspended at that price. -1: suspended without one. */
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

interface CategoryRecord {
  id: Id
  name: string
  countryCode?: string
  competitions: CompetitionRecord[]
}

interface SportRecord {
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

type EventFilterField = (typeof eventFilterFields)[number]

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

export interface SameGameTerms {
  available: boolean
  maxLegs: number
  discount: number
  groups: string[][]
}

// Sports stream. Every frame is a JSON array.

/** What a subscription covers: nothing, the named market types, key markets, all markets. Flags can be combined. */
export const subscriptionMasks = { nothing: 0, types: 1, keyMarkets: 2, all: 4 } as const

export type WireSubscription = [eventId: Id, mask: number, types?: string[]]

type SubscribeFrame = ['s', ...WireSubscription[]]
type PingFrame = ['h']
type FrameToServer = SubscribeFrame | PingFrame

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
  /** The client reconnects after this long without a message. */
  clientIdleTimeout: 25_000,
  /** The server closes the connection after this long without a message. */
  serverIdleTimeout: 60_000,
  subscriptionsPerFrame: 500,
  violation: 1008,
}

/** The parsed frame, or undefined when invalid. */
export function readFrameToServer(text: string): FrameToServer | undefined {
  const frame = parseJson(text)
  if (!Array.isArray(frame)) return undefined
  if (frame[0] === 'h') return ['h']
  if (frame[0] !== 's' || frame.length - 1 > streamLimits.subscriptionsPerFrame) return undefined
  const good = frame
    .slice(1)
    .every(
      (entry) =>
        Array.isArray(entry) &&
        isId(entry[0]) &&
        Number.isInteger(entry[1]) &&
        entry[1] >= 0 &&
        entry[1] <= 7 &&
        (entry[2] === undefined || (Array.isArray(entry[2]) && entry[2].every((type) => typeof type === 'string'))),
    )
  return good ? (frame as SubscribeFrame) : undefined
}

/** The tuple size in each all-numbers frame. */
const numbersOf: Record<string, number | undefined> = { p: 2, t: 4, r: 1 }

/** The parsed frame if it has a number and a code, else undefined. Unknown codes pass, for the core to skip. */
export function readFrameToCore(text: string): FrameToCore | undefined {
  const frame = parseJson(text)
  if (!Array.isArray(frame) || !isId(frame[0]) || typeof frame[1] !== 'string') return undefined
  const [, code, ...rest] = frame as [number, string, ...unknown[]]
  const together = numbersOf[code]
  const isWhole =
    code === 'e' || code === 'c'
      ? (code === 'c' || rest.length === 1) && rest.every(isEventRecord)
      : together === undefined || (rest.length % together === 0 && rest.every(isNumber))
  return isWhole ? (frame as FrameToCore) : undefined
}

// Records. Whatever the code relies on is validated once, on entry.

/** The others may be missing or null. */
const withOptional = (needed: Record<string, Check<unknown>>, others: Record<string, Check<unknown>>): Check<unknown> =>
  recordOf({ ...needed, ...Object.fromEntries(Object.entries(others).map(([name, check]) => [name, optional(check)])) })

const isValues = listOf(either(isText, isNumber))

const isSelectionRecord = withOptional(
  { id: isId },
  {
    name: isText,
    type: isText,
    col: isNumber,
    displayOrder: isNumber,
    displayed: isFlag,
    price: isNumber,
    racingPosition: isNumber,
    racingJockey: isText,
    racingTrainer: isText,
    racingForm: isText,
    racingPreview: isText,
    priceHistory: isText,
    silkPath: isText,
  },
)

const isMarketRecord = withOptional(
  { id: isId },
  {
    name: isText,
    type: isText,
    subtype: isText,
    displayed: isFlag,
    suspended: isFlag,
    displayOrder: isNumber,
    line: isNumber,
    groupKey: isText,
    group: isText,
    playerName: isText,
    playerPropName: isText,
    columnCount: isNumber,
    deduction: isText,
    numPlaces: isNumber,
    selections: listOf(isSelectionRecord),
  },
)

const isEvent = withOptional(
  { id: isId },
  {
    name: isText,
    compId: isId,
    eventTime: isTime,
    displayed: isFlag,
    suspended: isFlag,
    state: isText,
    participants: listOf(recordOf({ name: isText, names: mapOf(optional(isText)) })),
    rotationCodes: listOf(isText),
    pitchers: listOf(recordOf({ competitor: isText, name: isText })),
    scores: withOptional(
      { status: isText, mainScore: recordOf({ A: isValues, B: isValues }), fields: listOf(isText) },
      { inplayScore: isText, scoreboard: recordOf({ fields: listOf(isText), A: isValues, B: isValues }) },
    ),
    simpleMatchState: withOptional({ matchPeriod: isText }, { elapsedTimeSeconds: isNumber }),
    numMarkets: isNumber,
    distance: isText,
    raceType: isText,
    blurb: isText,
    marketGroups: listOf(recordOf({ name: isText, types: listOf(isText) })),
    markets: listOf(isMarketRecord),
  },
)

export const isEventRecord = (value: unknown): value is EventRecord => isEvent(value)

const isHighlights = listOf(recordOf({ id: isId, weighting: isNumber }))

const isTree = recordOf({
  sports: listOf(
    recordOf({
      id: isId,
      name: isText,
      code: isText,
      keyMarkets: listOf(recordOf({ type: isText, name: isText, selections: listOf(recordOf({ type: isText })) })),
      categories: listOf(
        recordOf({
          id: isId,
          name: isText,
          countryCode: optional(isText),
          competitions: listOf(recordOf({ id: isId, name: isText, count: listOf(isNumber) })),
        }),
      ),
    }),
  ),
  highlights: isHighlights,
  highlightedEvents: isHighlights,
})

export const isTreeReply = (value: unknown): value is TreeReply => isTree(value)

// Prices.

/** Prices travel as whole millionths of the decimal price. */
export const priceScale = 1_000_000

/** The price without its sign of suspension. 0: there is none. */
export const millionthsOf = (price: number): number => (price === -1 ? 0 : Math.abs(price))

/** The decimal price, also of a suspended selection. 0: there is none. */
export const unpackPrice = (price: number): number => millionthsOf(price) / priceScale

/** Rounds up, so that 1.8333… still reads as -120. The allowance keeps floating-point noise from adding a step. */
export const packPrice = (decimal: number): number => Math.ceil(decimal * priceScale - 0.001)

// Account stream. Every frame is a JSON object with one message key.

export type AccountFrameToServer =
  | { Login: { sessionToken: string; after?: number } }
  | { Logout: Record<string, never> }
  | { Ping: Record<string, never> }
  | { CasinoJackpotSubscriptionRequest: { brandCode: string; currency: string; unsubscribe: boolean } }

/** The parsed object, or undefined for anything else. */
export function readAccountFrame(text: string): Record<string, unknown> | undefined {
  const frame = parseJson(text)
  return isRecord(frame) ? frame : undefined
}
