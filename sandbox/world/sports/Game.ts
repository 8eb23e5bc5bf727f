import type { Random } from '@sandbox/world/Random'

/** A time span of a game, in seconds since the start. */
export interface Phase {
  status: string
  matchPeriod: string
  from: number
  to: number
  /** What the match clock shows at `from`. */
  clock: number
  /** Index of the period that this phase's scores belong to; undefined in a break. */
  period?: number
}

export interface Play {
  at: number
  side: 0 | 1
  points: number
}

/** A game's current state. Index 0 of each pair is the home side. */
export interface GameState {
  phase: Phase
  score: [number, number]
  /** The score's breakdown: points per period, or sets, games and points. */
  columns: { fields: string[]; values: [(number | string)[], (number | string)[]] }
  /** Entries that event rows show beside the name; the first is the score. */
  main: { fields: string[]; values: [(number | string)[], (number | string)[]] }
  periods: [number, number][]
  serving?: 0 | 1
}

/**
 * A game whose plays are determined by its seed and revealed over time. Its state at any time can be computed directly,
 * even for a game that began an hour before start-up.
 */
export interface Game {
  length: number
  at(seconds: number): GameState
  /** Overrides the score from this time on. */
  correct(seconds: number, score: [number, number]): void
}

export interface TimedRules {
  phases: Phase[]
  /** Columns of the scoreboard before the total. */
  periodNames: string[]
  total: string
  /** Average seconds of play between scores. */
  scoreEvery: number
  points: readonly (readonly [points: number, weight: number])[]
}

const phaseAt = (phases: readonly Phase[], seconds: number) =>
  phases.find((phase) => seconds < phase.to) ?? (phases[phases.length - 1] as Phase)

/** The match clock, which pauses in a break. */
export const clockAt = ({ period, clock, from, to }: Phase, seconds: number) =>
  period === undefined ? clock : Math.round(clock + Math.min(to, Math.max(from, seconds)) - from)

export class TimedGame implements Game {
  readonly length: number
  readonly #rules: TimedRules
  readonly #plays: Play[] = []

  constructor(rules: TimedRules, homeShare: number, random: Random) {
    this.#rules = rules
    this.length = rules.phases.at(-1)?.to ?? 0
    const weights = rules.points.map(([, weight]) => weight)
    for (const phase of rules.phases) {
      if (phase.period === undefined) continue
      let at = phase.from
      while ((at += -Math.log(1 - random.next()) * rules.scoreEvery) < phase.to) {
        const points = rules.points[random.weighted(weights)]?.[0] ?? 1
        this.#plays.push({ at, side: random.chance(homeShare) ? 0 : 1, points })
      }
    }
  }

  at(seconds: number): GameState {
    const { phases, periodNames, total } = this.#rules
    const phase = phaseAt(phases, seconds)
    const periods = periodNames.map((): [number, number] => [0, 0])
    const score: [number, number] = [0, 0]
    for (const play of this.#plays) {
      if (play.at > seconds) break
      score[play.side] += play.points
      const period = periods[phaseAt(phases, play.at).period ?? 0]
      if (period) period[play.side] += play.points
    }
    // Periods that have not begun stay empty on the board.
    const begun = Math.max(0, ...phases.filter((each) => each.from <= seconds).map((each) => (each.period ?? -1) + 1))
    const column = (side: 0 | 1) => [...periods.map((points, i) => (i < begun ? points[side] : '')), score[side]]
    return {
      phase,
      score,
      periods,
      main: { fields: [total], values: [[score[0]], [score[1]]] },
      columns: { fields: [...periodNames, total], values: [column(0), column(1)] },
    }
  }

  correct(seconds: number, score: [number, number]) {
    const now = this.at(seconds).score
    const place = this.#plays.findIndex((play) => play.at > seconds)
    const added = ([0, 1] as const)
      .map((side): Play => ({ at: seconds, side, points: score[side] - now[side] }))
      .filter((play) => play.points !== 0)
    this.#plays.splice(place < 0 ? this.#plays.length : place, 0, ...added)
  }
}

export interface SetRules {
  /** Points that win a game, and whether games make up sets as in tennis. */
  points: number
  gamesPerSet?: number
  sets: number
  secondsPerPoint: number
  /** Scales the points' duration so that the game lasts this long. */
  length?: number
}

interface Rally {
  at: number
  gameState: GameState
}

const tennisPoints = ['0', '15', '30', '40']

/** Tennis and table tennis: points make games, games make sets, sets make the match. */
export class SetGame implements Game {
  readonly length: number
  readonly #rallies: Rally[] = []
  readonly #phase: Phase
  #correction: { from: number; score: [number, number] } | undefined

  constructor(rules: SetRules, homeShare: number, random: Random) {
    const sets: [number, number] = [0, 0]
    let games: [number, number] = [0, 0]
    let points: [number, number] = [0, 0]
    const finished: [number, number][] = []
    let serving: 0 | 1 = random.chance(0.5) ? 0 : 1
    let at = 0
    const word = rules.gamesPerSet ? 'Set' : 'Game'

    const note = () => {
      const number = Math.min(finished.length + 1, rules.sets * 2 - 1)
      const phase: Phase = { status: `${word} ${number}`, matchPeriod: `IN_SET_${number}`, from: 0, to: 0, clock: 0 }
      this.#rallies.push({ at, gameState: standingOf(rules, phase, sets, games, points, finished, serving) })
    }
    const won = (pair: [number, number], needed: number) =>
      Math.max(...pair) >= needed && Math.abs(pair[0] - pair[1]) >= 2

    note()
    while (Math.max(...sets) < rules.sets) {
      at += rules.secondsPerPoint
      const side = random.chance(homeShare) ? 0 : 1
      points[side]++
      if (won(points, rules.points)) {
        const rally = points
        points = [0, 0]
        games[side]++
        if (rules.gamesPerSet) serving = serving === 0 ? 1 : 0
        const setWon = !rules.gamesPerSet || won(games, rules.gamesPerSet) || games[side] > rules.gamesPerSet
        if (setWon) {
          sets[side]++
          finished.push(rules.gamesPerSet ? games : rally)
          games = [0, 0]
        }
      }
      note()
    }
    const stretch = rules.length ? rules.length / at : 1
    for (const rally of this.#rallies) rally.at *= stretch
    this.length = at * stretch
    this.#phase = { status: 'FT', matchPeriod: 'MATCH_COMPLETED', from: this.length, to: this.length, clock: 0 }
  }

  at(seconds: number): GameState {
    let low = 0
    let high = this.#rallies.length - 1
    while (low < high) {
      const middle = (low + high + 1) >> 1
      if ((this.#rallies[middle] as Rally).at <= seconds) low = middle
      else high = middle - 1
    }
    const { gameState } = this.#rallies[low] as Rally
    const phase = seconds >= this.length ? this.#phase : gameState.phase
    if (!this.#correction || seconds < this.#correction.from) return { ...gameState, phase }
    const { score } = this.#correction
    const values = gameState.main.values.map((column, side) => [score[side as 0 | 1], ...column.slice(1)])
    return { ...gameState, phase, score, main: { ...gameState.main, values: values as GameState['main']['values'] } }
  }

  correct(seconds: number, score: [number, number]) {
    this.#correction = { from: seconds, score }
  }
}

function standingOf(
  rules: SetRules,
  phase: Phase,
  sets: [number, number],
  games: [number, number],
  points: [number, number],
  finished: readonly [number, number][],
  serving: 0 | 1,
): GameState {
  const shown = (side: 0 | 1) => {
    if (!rules.gamesPerSet) return points[side]
    const other = points[side === 0 ? 1 : 0]
    if (points[side] < 4 && other < 4) return tennisPoints[points[side]] ?? '40'
    return points[side] > other ? 'A' : '40'
  }
  const columns = rules.gamesPerSet
    ? { fields: ['Sets', 'Games', 'Points'], of: (side: 0 | 1) => [sets[side], games[side], shown(side)] }
    : { fields: ['Games', 'Points'], of: (side: 0 | 1) => [sets[side], shown(side)] }
  const board = { fields: columns.fields, values: [columns.of(0), columns.of(1)] as GameState['main']['values'] }
  return {
    phase,
    score: [...sets],
    periods: [...finished, rules.gamesPerSet ? [...games] : [...points]],
    columns: board,
    main: board,
    serving,
  }
}
