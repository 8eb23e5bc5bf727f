import {
  either,
  isAnything,
  isId,
  isMoney,
  isNumber,
  isText,
  isTime,
  listOf,
  optional,
  recordOf,
} from '@/core/wire/checks'
import { isStatusReply, type ReplyChecks } from './common'
import { isAccountMessage } from './session'

type Reference = string | number

export interface TransactionRow {
  id: Reference
  type: string
  /** Shared by the rows of one bet, deposit or withdrawal. */
  linkRef?: Reference
  linkedTransactionId?: Reference
  transactionId?: Reference
  reference?: Reference
  /** 0: none, or part of `transactionId`. */
  betId?: number
  amount: number
  balance: number
  /** After the movement. */
  balanceInfo?: { withdrawal: number; reserve: number }
  /** A text, or a JSON string whose `message` is the text. */
  description?: string
  /** A record, or its JSON string. */
  additionalInfo?: unknown
  fundsType: string
  fundType: string
  processed: boolean
  rgsId?: unknown
  extPlayId?: unknown
  gameId?: unknown
  resultType?: string
  transactionTime?: number
  date?: number
}

export interface GamingSession {
  sessionId: Reference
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
interface PastRows {
  count?: number
  properties?: ({ id: number | string } & Record<string, unknown>)[]
}

const text = optional(isText)
const isReference = either(isNumber, isText)

const isTransactionRow = recordOf<TransactionRow>({
  id: isReference,
  type: isText,
  linkRef: optional(isReference),
  transactionId: optional(isReference),
  linkedTransactionId: optional(isReference),
  reference: optional(isReference),
  betId: optional(isNumber),
  amount: isMoney,
  balance: isMoney,
  balanceInfo: optional(recordOf({ withdrawal: isMoney, reserve: isMoney })),
  description: text,
  resultType: text,
  transactionTime: optional(isTime),
  date: optional(isTime),
  rgsId: isAnything,
  extPlayId: isAnything,
  gameId: isAnything,
})

const isGamingSession = recordOf<GamingSession>({
  sessionId: isReference,
  startTime: isTime,
  endTime: optional(isTime),
  openingBalance: isMoney,
  closingBalance: isMoney,
  deposited: isMoney,
  withdrawn: isMoney,
  wagered: isMoney,
  won: isMoney,
})

const isStatementBets = optional(
  recordOf<StatementBets>({
    numberOfBets: isNumber,
    numberOfBetsWon: isNumber,
    amountPlayed: isMoney,
    amountWon: isMoney,
  }),
)

const isWinLossStatement = recordOf<WinLossStatement>({
  firstName: text,
  lastName: text,
  userName: text,
  email: text,
  startDate: text,
  endDate: text,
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
  getSessionHistory: recordOf({ sessions: optional(listOf(isGamingSession)) }),
  betHistoryExport: isWinLossStatement,
} satisfies ReplyChecks

export const accountClassicReplies = {
  updateConditions: isStatusReply,
  chatLoad: recordOf({ Result: recordOf({ chatHistory: optional(listOf(isAccountMessage)) }) }),
  getTransactionHistory: recordOf({ Result: recordOf({ transactions: listOf(isTransactionRow) }) }),
} satisfies ReplyChecks
