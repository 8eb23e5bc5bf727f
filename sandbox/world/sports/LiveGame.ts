/*
 * Brings an event in play up to the given time: reads the game's state, writes scores, clock,
 * suspension and markets into the event's own record, and returns a patch of what changed. The due
 * times and the last shown state carry over from step to step, so the times passed in should not
 * go back. Within a step, suspension is settled before repricing, because it decides whether
 * prices may move.
 */
import type { EventRecord, MarketRecord, Scores, SimpleMatchState } from '@/core/wire/wire'
import { clockAt, type Game, type GameState } from './Game'
import { isDecided, replacePlays, reprice, type Builder } from './markets'
import type { Market, Selection, SportEvent } from './model'

const second = 1_000
const repriceEvery = 20 * second
const clockEvery = 30 * second
const playLasts = 45 * second
const scoreSuspends = 6 * second

/** What has changed since the last step. */
interface GameStep {
  patch: Omit<EventRecord, 'id'>
  moved: Selection[]
  /** Markets of periods that are over. They stay, undisplayed. */
  closed: Market[]
  /** Markets of the previous play, and those that take their place. */
  gone: Market[]
  added: Market[]
}

/** Keeps the record and the markets of a game in play up to date with the game. */
export class LiveGame {
  readonly #event: SportEvent
  readonly #game: Game
  /**
   * Empty until the first step, which therefore counts as a change of text and status but not as a
   * score.
   */
  #shown = { text: '', status: '', score: '' }
  #plays = 0
  #repriceAt: number
  #clockAt: number
  #playAt: number

  constructor(event: SportEvent, game: Game, now: number) {
    this.#event = event
    this.#game = game
    this.#clockAt = this.#playAt = now
    // Staggered, so that the games are not all repriced in the same tick.
    this.#repriceAt = now + (event.record.id % 20) * second
  }

  /** Without a builder the markets of the current play stay away. */
  step(now: number, builder?: Builder): GameStep {
    const event = this.#event
    const { record } = event
    const seconds = this.#secondsAt(now)
    const state = this.#game.at(seconds)
    const { status } = state.phase
    const score = state.score.join()
    const text = JSON.stringify(state.main.values) + status
    const before = this.#shown
    this.#shown = { text, status, score }
    const step: GameStep = { patch: {}, moved: [], closed: [], gone: [], added: [] }
    const markets: MarketRecord[] = []

    if (text !== before.text || now >= this.#clockAt) {
      this.#show(state, seconds)
      // A mere tick of the clock sends the match state without the scores, and a point within the
      // same status sends the scores without the match state unless the clock is due.
      if (text !== before.text) step.patch.scores = record.scores ?? null
      if (status !== before.status || now >= this.#clockAt) {
        step.patch.simpleMatchState = record.simpleMatchState ?? null
        this.#clockAt = now + clockEvery
      }
    }
    // A game joined at 2-0 has not just scored, hence the check for an empty earlier score.
    this.#suspend(now, before.score !== '' && score !== before.score, step)
    if (status !== before.status) markets.push(...this.#closePeriods(seconds, step))
    if (now >= this.#repriceAt && !record.suspended) markets.push(...this.#reprice(now, state, seconds, step))
    if (builder && now >= this.#playAt) {
      this.#playAt = now + playLasts
      Object.assign(step, replacePlays(event, builder, state, ++this.#plays))
      markets.push(...step.added.map((market) => market.record))
    }
    if (markets.length) {
      step.patch.markets = markets
      // An absent `displayed` counts as displayed.
      const count = event.markets.filter((market) => market.record.displayed !== false).length
      if (count !== record.numMarkets) step.patch.numMarkets = record.numMarkets = count
    }
    return step
  }

  /** Starts the suspension after a score, and ends any whose time is up. */
  #suspend(now: number, hasScored: boolean, { patch }: GameStep) {
    const event = this.#event
    const { record } = event
    // A second score during a suspension does not prolong it: after scores at 0 and 4 seconds
    // betting resumes at 6.
    if (hasScored && event.competition.rules.suspendsOnScore && !record.suspended) {
      record.suspended = patch.suspended = true
      event.suspendedUntil = now + scoreSuspends
    }
    if (event.suspendedUntil === undefined || now < event.suspendedUntil) return
    record.suspended = patch.suspended = false
    delete event.suspendedUntil
    // Makes repricing due at once, so that prices for the new score go out in the same step that
    // ends the suspension.
    this.#repriceAt = now
  }

  /**
   * Hides each decided market once, as those already undisplayed are left out.
   */
  #closePeriods(seconds: number, step: GameStep): MarketRecord[] {
    step.closed = this.#event.markets.filter(
      (market) => market.record.displayed !== false && isDecided(market, seconds),
    )
    return step.closed.map(({ record }) => {
      record.displayed = false
      return { id: record.id, displayed: false }
    })
  }

  /** Returns the changes of the lines. The new prices go out one by one. */
  #reprice(now: number, state: GameState, seconds: number, step: GameStep): MarketRecord[] {
    this.#repriceAt = now + repriceEvery
    const selections = this.#event.markets.flatMap((market) => market.selections)
    // `reprice` writes the new prices into the same records, so the old ones have to be copied
    // first to tell which moved.
    const before = selections.map((selection) => selection.record.price)
    const markets = reprice(this.#event, state, seconds)
    step.moved = selections.filter((selection, i) => selection.record.price !== before[i])
    return markets.map(({ record: { id, line, subtype, displayed = true } }) => ({ id, line, subtype, displayed }))
  }

  /** A game ended manually keeps its current score. */
  end(now: number) {
    const seconds = this.#secondsAt(now)
    const last = this.#game.at(seconds)
    // Spread into a new phase, because the phase object belongs to the game, which returns it
    // again from later calls.
    this.#show({ ...last, phase: { ...last.phase, status: 'FT', matchPeriod: 'MATCH_COMPLETED' } }, seconds)
  }

  #secondsAt(now: number) {
    return (now - this.#event.record.eventTime) / second
  }

  #show({ phase, score, main, columns, serving }: GameState, seconds: number) {
    const { record, competition } = this.#event
    const { awayFirst } = competition.rules
    // Side A is the one shown first. With the away side first, 3 for home and 5 for away reads
    // 5-3, and a home serve is reported as B.
    const order = awayFirst ? ([1, 0] as const) : ([0, 1] as const)
    const byScreen = ([home, away]: GameState['main']['values']) =>
      awayFirst ? { A: away, B: home } : { A: home, B: away }
    const scores: Scores = {
      status: phase.status,
      mainScore: byScreen(main.values),
      fields: main.fields,
      inplayScore: order.map((side) => score[side]).join('-'),
      scoreboard: { fields: columns.fields, ...byScreen(columns.values) },
    }
    const state: SimpleMatchState = { matchPeriod: phase.matchPeriod }
    if (!record.noClock) state.elapsedTimeSeconds = clockAt(phase, seconds)
    if (serving !== undefined) state.onServeNow = serving === order[0] ? 'A' : 'B'
    record.scores = scores
    record.simpleMatchState = state
  }
}
