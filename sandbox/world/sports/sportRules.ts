import type { Phase, SetRules, TimedRules } from './Game'

/** A sport's result distribution, which is all that pricing needs. */
export interface Spread {
  /** Points of both sides together. */
  total: number
  totalDeviation: number
  marginDeviation: number
  /** Home advantage. */
  homeEdge: number
}

export interface SportRules {
  id: number
  code: string
  name: string
  weighting: number
  /** Without it, the event closes at its start and ends after `runs` seconds. */
  game?: TimedRules | SetRules
  runs?: number
  spread: Spread
  isRacing?: boolean
  noClock?: boolean
  /** The away side is shown first and names are joined by "@". */
  awayFirst?: boolean
  /** A score briefly suspends betting. */
  suspendsOnScore?: boolean
}

const minute = 60

/** Periods of play with breaks between them. The clock either restarts at 0 in each or keeps running. */
function periods(
  names: readonly [status: string, matchPeriod: string][],
  length: number,
  breaks: readonly [status: string, length: number][],
  runsOn = false,
): Phase[] {
  const phases: Phase[] = []
  let at = 0
  for (const [period, [status, matchPeriod]] of names.entries()) {
    const clock = runsOn ? period * length : 0
    phases.push({ status, matchPeriod, from: at, to: at + length, clock, period })
    at += length
    const pause = breaks[period]
    if (!pause) continue
    const matchPeriod2 = runsOn ? 'AT_HALF_TIME' : 'AT_BREAK'
    phases.push({ status: pause[0], matchPeriod: matchPeriod2, from: at, to: at + pause[1], clock: clock + length })
    at += pause[1]
  }
  return phases
}

const quarters = (length: number, halfTime: number) =>
  periods(
    [
      ['Q1', 'IN_FIRST_QUARTER'],
      ['Q2', 'IN_SECOND_QUARTER'],
      ['Q3', 'IN_THIRD_QUARTER'],
      ['Q4', 'IN_FOURTH_QUARTER'],
    ],
    length,
    [
      ['End Q1', 2 * minute],
      ['HT', halfTime],
      ['End Q3', 2 * minute],
    ],
  )

const halfInnings = (): Phase[] =>
  Array.from({ length: 18 }, (_, half) => {
    const inning = (half >> 1) + 1
    const status = `${half % 2 ? 'Bot' : 'Top'} ${inning}`
    const length = 170
    return {
      status,
      matchPeriod: `IN_INNING_${inning}`,
      from: half * length,
      to: (half + 1) * length,
      clock: 0,
      period: half >> 1,
    }
  })

const rows: SportRules[] = [
  {
    id: 1,
    code: 'AMERICAN_FOOTBALL',
    name: 'Football',
    weighting: 100,
    awayFirst: true,
    suspendsOnScore: true,
    spread: { total: 45, totalDeviation: 10, marginDeviation: 13, homeEdge: 1.8 },
    game: {
      phases: quarters(15 * minute, 12 * minute),
      periodNames: ['1', '2', '3', '4'],
      total: 'T',
      scoreEvery: 430,
      points: [
        [7, 55],
        [3, 36],
        [6, 4],
        [8, 3],
        [2, 2],
      ],
    },
  },
  {
    id: 2,
    code: 'BASKETBALL',
    name: 'Basketball',
    weighting: 90,
    awayFirst: true,
    spread: { total: 224, totalDeviation: 17, marginDeviation: 12, homeEdge: 2.4 },
    game: {
      phases: quarters(12 * minute, 10 * minute),
      periodNames: ['1', '2', '3', '4'],
      total: 'T',
      scoreEvery: 26,
      points: [
        [2, 60],
        [3, 25],
        [1, 15],
      ],
    },
  },
  {
    id: 3,
    code: 'ICE_HOCKEY',
    name: 'Hockey',
    weighting: 80,
    awayFirst: true,
    suspendsOnScore: true,
    spread: { total: 6.1, totalDeviation: 2.3, marginDeviation: 2.3, homeEdge: 0.2 },
    game: {
      phases: periods(
        [
          ['P1', 'IN_FIRST_PERIOD'],
          ['P2', 'IN_SECOND_PERIOD'],
          ['P3', 'IN_THIRD_PERIOD'],
        ],
        20 * minute,
        [
          ['End P1', 10 * minute],
          ['End P2', 10 * minute],
        ],
      ),
      periodNames: ['1', '2', '3'],
      total: 'T',
      scoreEvery: 590,
      points: [[1, 1]],
    },
  },
  {
    id: 4,
    code: 'SOCCER',
    name: 'Soccer',
    weighting: 70,
    suspendsOnScore: true,
    spread: { total: 2.7, totalDeviation: 1.6, marginDeviation: 1.6, homeEdge: 0.3 },
    game: {
      phases: periods(
        [
          ['1H', 'IN_FIRST_HALF'],
          ['2H', 'IN_SECOND_HALF'],
        ],
        45 * minute,
        [['HT', 10 * minute]],
        true,
      ),
      periodNames: ['1H', '2H'],
      total: 'T',
      scoreEvery: 2000,
      points: [[1, 1]],
    },
  },
  {
    id: 5,
    code: 'BASEBALL',
    name: 'Baseball',
    weighting: 60,
    awayFirst: true,
    noClock: true,
    suspendsOnScore: true,
    spread: { total: 8.7, totalDeviation: 4.2, marginDeviation: 4.2, homeEdge: 0.3 },
    game: {
      phases: halfInnings(),
      periodNames: ['1', '2', '3', '4', '5', '6', '7', '8', '9'],
      total: 'R',
      scoreEvery: 440,
      points: [
        [1, 75],
        [2, 18],
        [3, 6],
        [4, 1],
      ],
    },
  },
  {
    id: 6,
    code: 'TENNIS',
    name: 'Tennis',
    weighting: 50,
    noClock: true,
    spread: { total: 0, totalDeviation: 1, marginDeviation: 1, homeEdge: 0 },
    game: { points: 4, gamesPerSet: 6, sets: 2, secondsPerPoint: 24 },
  },
  {
    id: 7,
    code: 'TABLE_TENNIS',
    name: 'Table Tennis',
    weighting: 30,
    noClock: true,
    spread: { total: 0, totalDeviation: 1, marginDeviation: 1, homeEdge: 0 },
    // Short enough to watch a bet settle.
    game: { points: 11, sets: 2, secondsPerPoint: 3, length: 165 },
  },
  {
    id: 8,
    code: 'BOXING',
    name: 'Boxing',
    weighting: 20,
    noClock: true,
    runs: 40 * minute,
    spread: { total: 0, totalDeviation: 1, marginDeviation: 1, homeEdge: 0 },
  },
  {
    id: 9,
    code: 'HORSE_RACING',
    name: 'Horse Racing',
    weighting: 40,
    isRacing: true,
    noClock: true,
    runs: 2 * minute,
    spread: { total: 0, totalDeviation: 1, marginDeviation: 1, homeEdge: 0 },
  },
]

export const sportRules: Record<string, SportRules | undefined> = Object.fromEntries(rows.map((row) => [row.code, row]))
export const sportRows: readonly SportRules[] = rows
