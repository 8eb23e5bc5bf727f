import type { Account, FundType } from '@sandbox/world/accounts/Account'
import type { Entitlement } from '@sandbox/world/accounts/bonuses'
import type { Selection } from '@sandbox/world/sports/model'
import type { LegResult } from '@sandbox/world/sports/results'
import type { SystemBet } from '@/core/bets/betTypes'
import type { TeaserPoint } from '@/core/bets/teaser'

/** A leg as the customer asks for it. */
export interface RequestedLeg {
  selectionId: number
  /** Decimal, as the customer saw it. */
  price: number | undefined
  atStartingPrice: boolean
  line: string
  oddsType: string
  teaserAdjust: number | undefined
}

/** A bet as the customer asks for it. Nothing in it is believed but what was chosen. */
export interface RequestedBet {
  type: string
  eachWay: boolean
  legs: RequestedLeg[]
  /** Cents on one line, and on one half of each way; undefined for a text that is no amount. */
  unit: number | undefined
  wantsFreeBet: boolean
  accountBonusId: number | undefined
  buildABet: boolean
  teaserPrice: number | undefined
  referredBetId: number | undefined
  comboBoostId: number | undefined
}

export interface Leg {
  /** From 1. */
  partNo: number
  selection: Selection
  /** Decimal, at placement. Of a starting price, the one at the off as soon as it is known. */
  price: number
  atStartingPrice: boolean
  /** The line at placement; that of the market moves on. */
  line: number | undefined
  oddsType: string
  isLive: boolean
  result?: LegResult
  settledAt?: number
}

/** What is bet on, and for how much: all that amounts depend on. */
export interface Ticket {
  /** "SINGLE", "MULTIPLE", "SYSTEM_2" and up, or the name of a full cover. */
  type: string
  lines: SystemBet
  legs: readonly Leg[]
  eachWay: boolean
  isSameGame: boolean
  teaser: TeaserPoint | undefined
  /** Cents on one line, and on one half of each way. */
  unit: number
  entitlement: Entitlement | undefined
}

export type Outcome = 'WIN' | 'LOSE' | 'VOID' | 'CASHED' | 'CANCELLED'

export interface PlacedBet extends Ticket {
  id: number
  slipId: number
  account: Account
  placedAt: number
  referredBetId?: number
  comboBoostId?: number
  /** The wallet that paid, and what it paid, in cents. */
  fundType: FundType
  paid: number
  /** How much of it could have been withdrawn. */
  withdrawable: number
  /** Cents of the whole stake that are still at risk; less after a partial cash-out. */
  captured: number
  autoCashout?: { stopLoss?: number; stopWin?: number }
  settled?: { at: number; outcome: Outcome; payout: number; boost: number }
}
