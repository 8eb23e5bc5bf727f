import { either, isAnything, isId, isMoney, isNumber, isText, listOf, optional, recordOf } from '@/core/wire/checks'
import { isStatusReply, type ReplyChecks } from './common'
import { isAccountMessage } from './session'

export interface TransactionRow {
  id: number
  type: string
  linkRef: string
  linkedTransactionId?: string
  transactionId: string
  reference: string
  /** 0: none. */
  betId: number
  amount: number
  balance: number
  balanceInfo: { withdrawal: number; reserve: number }
  description: string
  /** A JSON string. */
  additionalInfo: string
  fundsType: string
  fundType: string
  processed: boolean
  rgsId?: string
  extPlayId?: string
  gameId?: string
  resultType?: string
  transactionTime: number
  date: number
}

export interface GamingSession {
  sessionId: string
  startTime: number
  /** Absent while the session lasts. */
  endTime?: number
  openingBalance: number
  closingBalance: number
  deposited: number
  withdrawn: number
  wagered: number
  won: number
}

interface StatementBets {
  numberOfBets: number
  numberOfBetsWon: number
  amountPlayed: number
  amountWon: number
}

export interface WinLossStatement {
  firstName?: string
  lastName?: string
  userName?: string
  email?: string
  startDate?: string
  endDate?: string
  startingPeriodBalance?: number
  endingPeriodBalance?: number
  amountDeposited?: number
  amountWithdrawn?: number
  sportsbookBets?: StatementBets
  casinoBets?: StatementBets
  totalBets?: StatementBets
}

/** Rows from a legacy platform; their members depend on the requested kind. */
export interface PastRows {
  count?: number
  properties?: ({ id: number | string } & Record<string, unknown>)[]
}

const isTransactionRow = recordOf<TransactionRow>({
  id: isId,
  transactionId: isText,
  linkedTransactionId: optional(isText),
  betId: isId,
  amount: isMoney,
  balance: isMoney,
  rgsId: optional(isText),
  extPlayId: optional(isText),
  gameId: optional(isText),
})

const isGamingSession = recordOf<GamingSession>({
  sessionId: isText,
  openingBalance: isMoney,
  closingBalance: isMoney,
  deposited: isMoney,
  withdrawn: isMoney,
  wagered: isMoney,
  won: isMoney,
})

const isStatementBets = optional(recordOf<StatementBets>({ amountPlayed: isMoney, amountWon: isMoney }))

const isWinLossStatement = recordOf<WinLossStatement>({
  startingPeriodBalance: isMoney,
  endingPeriodBalance: isMoney,
  amountDeposited: isMoney,
  amountWithdrawn: isMoney,
  sportsbookBets: isStatementBets,
  casinoBets: isStatementBets,
  totalBets: isStatementBets,
})

const isPastRows = recordOf<PastRows>({
  count: optional(isNumber),
  properties: listOf(recordOf({ id: either(isId, isText) })),
})

export const accountReplies = {
  toggleStrongAuthentication: isStatusReply,
  enableTwoFa: isStatusReply,
  closePunterAccount: isStatusReply,
  markMessagesAsRead: isAnything,
  getTransactionHistory: recordOf({ properties: listOf(isTransactionRow) }),
  getMigratedTransactions: isPastRows,
  getHistoricalTransactions: isPastRows,
  getSessionHistory: recordOf({ sessions: listOf(isGamingSession) }),
  betHistoryExport: isWinLossStatement,
} satisfies ReplyChecks

export const accountClassicReplies = {
  updateConditions: isStatusReply,
  chatLoad: recordOf({ Result: recordOf({ chatHistory: optional(listOf(isAccountMessage)) }) }),
  getTransactionHistory: recordOf({ Result: recordOf({ transactions: listOf(isTransactionRow) }) }),
} satisfies ReplyChecks
