import type { CompetitionRecord, EventRecord, Id, MarketRecord, Participant, SelectionRecord } from '@/core/wire/wire'
import type { CompetitionRow } from './competitions'
import type { Game } from './Game'
import type { SportRules } from './sportRules'

// Each node keeps the record that travels beside what only the operator knows.

export interface Player {
  name: string
  role: string
  /** How much of the team's play goes through this one, 0 to 1. */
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
  /** Runs on at the end of this one, in the same court. */
  court?: number
  /** Until when a score or a break stops betting. */
  suspendedUntil?: number
  startedAt?: number
  completedAt?: number
  /** Texts of snapshots by wish; emptied by every change. */
  snapshots: Map<string, string>
}

/** Ids of the event and of all that it belongs to. */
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
  /** Distance from the main line, for markets that have several. */
  offset: number
  /** Chances that do not follow the score. */
  chances?: readonly number[]
  /** How far the price has wandered from where the game would have it, in steps of the ladder. */
  drift: number
}

export interface Selection {
  record: SelectionRecord & { price: number }
  market: Market
  /** Step of the ladder where the game would have the price. */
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
