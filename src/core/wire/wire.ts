// The wire format between the client core and the server: records, frames, prices. Both sides import this file, so a
// change here changes both.

import { either, listOf, optional, recordOf, trusted, type Check, type Checked, is } from './checks'
import { parseJson } from './parseJson'

export type Id = number

// Records. Whatever the code relies on is validated once, on entry.

const isCount = optional(is.number)
const text = optional(is.text)
const flag = optional(is.flag)
/** A change says with null that there is none any more. */
const orNull = optional as <T>(check: Check<T>) => Check<T | null | undefined>

const isSelectionRecord = recordOf({
  id: is.id,
  name: text,
  type: text,
  col: isCount,
  displayOrder: isCount,
  displayed: flag,
  /** In millionths: 1909091 is -110. 0: none. Negative: suspended at that price. -1: suspended without one. */
  price: isCount,
  racingPosition: isCount,
  racingJockey: text,
  racingTrainer: text,
  racingForm: text,
  racingPreview: text,
  priceHistory: text,
  silkPath: text,
})

export type SelectionRecord = Checked<typeof isSelectionRecord>

const isMarketRecord = recordOf({
  id: is.id,
  name: text,
  type: text,
  subtype: text,
  displayed: flag,
  suspended: flag,
  displayOrder: isCount,
  line: orNull(is.number),
  groupKey: text,
  group: text,
  playerName: text,
  playerPropName: text,
  columnCount: isCount,
  deduction: text,
  numPlaces: isCount,
  selections: optional(listOf(isSelectionRecord)),
  ...trusted<{
    isMostBalanced?: boolean
    teamSide?: 'A' | 'B'
    buildABetEligible?: boolean
    movingIndex?: number
    showSelectionLabel?: boolean
    isEachWayAvail?: boolean
    isSPAvail?: boolean
    isForecastAvail?: boolean
    isTricastAvail?: boolean
    relatedContigencyNum?: number
  }>(),
})

export type MarketRecord = Checked<typeof isMarketRecord>

export type EventState = 'OPEN' | 'INPLAY' | 'COMPLETED'

const isValues = listOf(either(is.text, is.number))

const isScores = recordOf({
  status: is.text,
  mainScore: recordOf({ A: isValues, B: isValues }),
  fields: listOf(is.text),
  inplayScore: text,
  scoreboard: optional(recordOf({ fields: listOf(is.text), A: isValues, B: isValues })),
})

export type Scores = Checked<typeof isScores>

const isSimpleMatchState = recordOf({
  matchPeriod: is.text,
  elapsedTimeSeconds: isCount,
  ...trusted<{ onServeNow?: 'A' | 'B' }>(),
})

export type SimpleMatchState = Checked<typeof isSimpleMatchState>

const isParticipant = recordOf({ name: is.text, names: recordOf({ shortName: text, veryShortName: text }) })

export type Participant = Checked<typeof isParticipant>

export const isEventRecord = recordOf({
  id: is.id,
  name: text,
  compId: optional(is.id),
  eventTime: optional(is.time),
  displayed: flag,
  suspended: flag,
  state: optional(is.text as Check<EventState>),
  participants: optional(listOf(isParticipant)),
  rotationCodes: optional(listOf(is.text)),
  pitchers: orNull(listOf(recordOf({ competitor: is.text as Check<'HOME' | 'AWAY'>, name: is.text }))),
  scores: orNull(isScores),
  simpleMatchState: orNull(isSimpleMatchState),
  numMarkets: isCount,
  marketGroups: orNull(listOf(recordOf({ name: is.text, types: listOf(is.text) }))),
  // An unreadable one costs only the scoreboard.
  betradarId: is.anything as Check<number | undefined>,
  distance: text,
  raceType: text,
  blurb: text,
  markets: optional(listOf(isMarketRecord)),
  ...trusted<{ outright?: boolean; isVirtual?: boolean; noClock?: boolean; weighting?: number }>(),
})

export type EventRecord = Checked<typeof isEventRecord>

const isKeyMarketRecord = recordOf({
  type: is.text,
  name: is.text,
  selections: listOf(recordOf({ type: is.text, ...trusted<{ col: number }>() })),
  ...trusted<{ subtype?: string }>(),
})

export type KeyMarketRecord = Checked<typeof isKeyMarketRecord>

const isCompetitionRecord = recordOf({
  id: is.id,
  name: is.text,
  /** In-play events, displayed events (outrights included), outrights. */
  count: listOf(is.number) as Check<unknown> as Check<[inplay: number, displayed: number, outrights: number]>,
  ...trusted<{ weighting?: number }>(),
})

export type CompetitionRecord = Checked<typeof isCompetitionRecord>

const isHighlights = listOf(recordOf({ id: is.id, weighting: is.number }))

export const isTreeReply = recordOf({
  sports: listOf(
    recordOf({
      id: is.id,
      code: is.text,
      name: is.text,
      keyMarkets: listOf(isKeyMarketRecord),
      categories: listOf(
        recordOf({ id: is.id, name: is.text, countryCode: text, competitions: listOf(isCompetitionRecord) }),
      ),
      ...trusted<{ weighting?: number; isRacing?: boolean }>(),
    }),
  ),
  highlights: isHighlights,
  highlightedEvents: isHighlights,
  ...trusted<{
    /** Checked one by one. */
    events: EventRecord[]
  }>(),
})

export type TreeReply = Checked<typeof isTreeReply>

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

export interface EventFilter {
  field: (typeof eventFilterFields)[number]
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
export function readFrameToServer(text: string): SubscribeFrame | ['h'] | undefined {
  const frame = parseJson(text)
  if (!Array.isArray(frame)) return undefined
  if (frame[0] === 'h') return ['h']
  if (frame[0] !== 's' || frame.length - 1 > streamLimits.subscriptionsPerFrame) return undefined
  const good = frame
    .slice(1)
    .every(
      (entry) =>
        Array.isArray(entry) &&
        is.id(entry[0]) &&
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
  if (!Array.isArray(frame) || !is.id(frame[0]) || typeof frame[1] !== 'string') return undefined
  const [, code, ...rest] = frame as [number, string, ...unknown[]]
  const together = numbersOf[code]
  const isWhole =
    code === 'e' || code === 'c'
      ? (code === 'c' || rest.length === 1) && rest.every(isEventRecord)
      : together === undefined || (rest.length % together === 0 && rest.every(is.number))
  return isWhole ? (frame as FrameToCore) : undefined
}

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

/** The parsed object, or undefined for anything else. */
export function readAccountFrame(text: string): Record<string, unknown> | undefined {
  const frame = parseJson(text)
  return is.record(frame) ? frame : undefined
}
