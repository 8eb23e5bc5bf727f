import { either, listOf, optional, recordOf, trusted, type Checked, is } from '@/core/wire/checks'
import { isStatusReply, type ReplyChecks } from './common'
import { isAccountMessage } from './session'

const text = optional(is.text)
const isReference = either(is.number, is.text)

const isTransactionRow = recordOf({
  id: isReference,
  type: is.text,
  /** Shared by the rows of one bet, deposit or withdrawal. */
  linkRef: optional(isReference),
  linkedTransactionId: optional(isReference),
  transactionId: optional(isReference),
  reference: optional(isReference),
  /** 0: none, or part of `transactionId`. */
  betId: optional(is.number),
  amount: is.money,
  balance: is.money,
  /** After the movement. */
  balanceInfo: optional(recordOf({ withdrawal: is.money, reserve: is.money })),
  /** A text, or a JSON string whose `message` is the text. */
  description: text,
  /** A record, or its JSON string. */
  additionalInfo: is.anything,
  rgsId: is.anything,
  extPlayId: is.anything,
  gameId: is.anything,
  resultType: text,
  transactionTime: optional(is.time),
  date: optional(is.time),
  ...trusted<{ fundsType: string; fundType: string; processed: boolean }>(),
})

export type TransactionRow = Checked<typeof isTransactionRow>

const isGamingSession = recordOf({
  sessionId: isReference,
  startTime: is.time,
  /** Absent while the session lasts. */
  endTime: optional(is.time),
  openingBalance: is.money,
  closingBalance: is.money,
  deposited: is.money,
  withdrawn: is.money,
  wagered: is.money,
  won: is.money,
})

export type GamingSession = Checked<typeof isGamingSession>

const isStatementBets = optional(
  recordOf({ numberOfBets: is.number, numberOfBetsWon: is.number, amountPlayed: is.money, amountWon: is.money }),
)

const isWinLossStatement = recordOf({
  firstName: text,
  lastName: text,
  userName: text,
  email: text,
  startDate: text,
  endDate: text,
  startingPeriodBalance: is.money,
  endingPeriodBalance: is.money,
  amountDeposited: is.money,
  amountWithdrawn: is.money,
  sportsbookBets: isStatementBets,
  casinoBets: isStatementBets,
  totalBets: isStatementBets,
})

export type WinLossStatement = Checked<typeof isWinLossStatement>

/** Rows from a legacy platform; their members depend on the requested kind. */
const isPastRows = recordOf({
  count: optional(is.number),
  properties: listOf(
    (row): row is { id: number | string } & Record<string, unknown> =>
      is.record(row) && (is.id(row.id) || is.text(row.id)),
  ),
})

export const accountReplies = {
  toggleStrongAuthentication: isStatusReply,
  enableTwoFa: isStatusReply,
  closePunterAccount: isStatusReply,
  markMessagesAsRead: is.anything,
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
