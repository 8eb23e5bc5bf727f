import type { Account } from '@sandbox/world/accounts/Account'
import type { Entitlement } from '@sandbox/world/accounts/bonuses'
import type { Selection } from '@sandbox/world/sports/model'
import type { LegResult } from '@sandbox/world/sports/results'
import type { SystemBet } from '@/core/bets/betTypes'
import type { TeaserPoint } from '@/core/bets/teaser'
import type { Fund } from './funds'

export interface RequestedLeg {
  selectionId: number
  /** Decimal, as the customer saw it. */
  price: number | undefined
  atStartingPrice: boolean
  line: string
  oddsType: string
  teaserAdjust: number | undefined
}

/** A bet as the client sent it. Only the customer's choices are trusted. */
export interface RequestedBet {
  type: string
  eachWay: boolean
  legs: RequestedLeg[]
  /** Cents per line, and per half of an each-way bet; undefined for an invalid amount. */
  unit: number | undefined
  wantsFreeBet: boolean
  accountBonusId: number | undefined
  buildABet: boolean
  teaserPrice: number | undefined
  referredBetId: number | undefined
  comboBoostId: number | undefined
}

export interface Leg {
  /** 1-based. */
  partNo: number
  selection: Selection
  /** Decimal, at placement. A starting price is filled in at the off. */
  price: number
  atStartingPrice: boolean
  /** The line at placement; the market's line keeps moving. */
  line: number | undefined
  oddsType: string
  isLive: boolean
  result?: LegResult
  settledAt?: number
}

/** Legs and stake: everything that the amounts depend on. */
export interface Ticket {
  /** "SINGLE", "MULTIPLE", "SYSTEM_2" and up, or the name of a full cover. */
  type: string
  lines: SystemBet
  legs: readonly Leg[]
  eachWay: boolean
  isSameGame: boolean
  teaser: TeaserPoint | undefined
  /** Cents per line, and per half of an each-way bet. */
  unit: number
  entitlement: Entitlement | undefined
  /** Claimed by copying a shared bet. It raises the decimal price by a percentage or by a fixed amount. */
  comboBoost?: { boostPcnt?: number; fixedPrice?: number }
}

export type Outcome = 'WIN' | 'LOSE' | 'VOID' | 'CASHED' | 'CANCELLED'

export interface PlacedBet extends Ticket {
  id: number
  slipId: number
  /** Of the request that placed it; 0 without one. */
  reqId?: number
  account: Account
  placedAt: number
  referredBetId?: number
  comboBoostId?: number
  /** The wallets that paid, and what they paid in all, in cents. */
  funds: readonly Fund[]
  paid: number
  /** The withdrawable part of the payment. */
  withdrawable: number
  /** Cents of the whole stake that are still at risk; less after a partial cash-out. */
  captured: number
  /** The cents that each cash-out has paid. */
  cashouts?: readonly number[]
  autoCashout?: { stopLoss?: number; stopWin?: number }
  settled?: { at: number; outcome: Outcome; payout: number; boost: number }
}
