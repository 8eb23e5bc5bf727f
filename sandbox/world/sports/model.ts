import type { CompetitionRecord, EventRecord, Id, MarketRecord, Participant, SelectionRecord } from '@/core/wire/wire'
import type { CompetitionRow } from './competitions'
import type { Game } from './Game'
import type { SportRules } from './sportRules'

// Each node holds its wire record next to server-only state.

export interface Player {
  name: string
  role: string
  /** This player's share of the team's play, 0 to 1. */
  share: number
}

export interface Side {
  participant: Participant
  /** Points better than the average of the competition. */
  rating: number
  players: Player[]
}

export interface Competition {
  record: CompetitionRecord
  row: CompetitionRow
  rules: SportRules
  categoryId: Id
  categoryName: string
  sides: Side[]
  /** Sides that wait for their next game. */
  waiting: Side[]
}

export interface SportEvent {
  record: EventRecord & { id: Id; name: string; eventTime: number }
  competition: Competition
  markets: Market[]
  sides: Side[]
  /** Expected margin of the home side. */
  margin: number
  /** Expected points of both sides. */
  total: number
  game?: Game
  /** The court on which another game starts when this one ends. */
  court?: number
  /** End of the suspension caused by a score or a break. */
  suspendedUntil?: number
  startedAt?: number
  completedAt?: number
  /** Serialised snapshots by subscription key; cleared on every change. */
  snapshots: Map<string, string>
}

/** Ids of the event and its ancestors. */
export const pathOf = ({ competition, record }: SportEvent) =>
  [competition.rules.id, competition.categoryId, competition.record.id, record.id].join(':')

export type Period = 'FT' | 'H1' | 'H2' | 'Q1' | 'Q2' | 'Q3' | 'Q4' | 'P'

export interface Market {
  record: MarketRecord & { type: string; name: string; selections: SelectionRecord[] }
  event: SportEvent
  selections: Selection[]
  kind: string
  /** Shown in event rows: the main line of a key type. */
  isKey: boolean
  period: Period
  /** Offset from the main line, for markets that have several. */
  offset: number
  /** Fixed probabilities, independent of the score. */
  chances?: readonly number[]
  /** The price's random offset from `anchor`, in ladder steps. */
  drift: number
  /** At a realistic pace, the prices don't wander before this time. */
  steadyUntil?: number
}

export interface Selection {
  record: SelectionRecord & { price: number }
  market: Market
  /** The ladder step that the game's state implies. */
  anchor: number
}

export class Ids {
  #category = 1_000
  #competition = 10_000
  #event = 1_000_000
  #market = 10_000_000
  #selection = 100_000_000

  category = () => ++this.#category
  competition = () => ++this.#competition
  event = () => ++this.#event
  market = () => ++this.#market
  selection = () => ++this.#selection
}
