import {
  either,
  isAnything,
  isId,
  isMoney,
  isNumber,
  isRecord,
  isText,
  isTime,
  listOf,
  optional,
  recordOf,
  trusted,
  type Checked,
} from '@/core/wire/checks'
import { isStatusReply, type ReplyChecks } from './common'
import { isAccountMessage } from './session'

const text = optional(isText)
const isReference = either(isNumber, isText)

const isTransactionRow = recordOf({
  id: isReference,
  type: isText,
  /** Shared by the rows of one bet, deposit or withdrawal. */
  linkRef: optional(isReference),
  linkedTransactionId: optional(isReference),
  transactionId: optional(isReference),
  reference: optional(isReference),
  /** 0: none, or part of `transactionId`. */
  betId: optional(isNumber),
  amount: isMoney,
  balance: isMoney,
  /** After the movement. */
  balanceInfo: optional(recordOf({ withdrawal: isMoney, reserve: isMoney })),
  /** A text, or a JSON string whose `message` is the text. */
  description: text,
  /** A record, or its JSON string. */
  additionalInfo: isAnything,
  fundsType: trusted<string>(),
  fundType: trusted<string>(),
  processed: trusted<boolean>(),
  rgsId: isAnything,
  extPlayId: isAnything,
  gameId: isAnything,
  resultType: text,
  transactionTime: optional(isTime),
  date: optional(isTime),
})

export type TransactionRow = Checked<typeof isTransactionRow>

const isGamingSession = recordOf({
  sessionId: isReference,
  startTime: isTime,
  /** Absent while the session lasts. */
  endTime: optional(isTime),
  openingBalance: isMoney,
  closingBalance: isMoney,
  deposited: isMoney,
  withdrawn: isMoney,
  wagered: isMoney,
  won: isMoney,
})

export type GamingSession = Checked<typeof isGamingSession>

const isStatementBets = optional(
  recordOf({ numberOfBets: isNumber, numberOfBetsWon: isNumber, amountPlayed: isMoney, amountWon: isMoney }),
)

const isWinLossStatement = recordOf({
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

export type WinLossStatement = Checked<typeof isWinLossStatement>

/** Rows from a legacy platform; their members depend on the requested kind. */
const isPastRows = recordOf({
  count: optional(isNumber),
  properties: listOf(
    (row): row is { id: number | string } & Record<string, unknown> =>
      isRecord(row) && (isId(row.id) || isText(row.id)),
  ),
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
