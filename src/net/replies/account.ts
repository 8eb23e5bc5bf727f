import { anything, either, listOf, optional, withDefault, read, recordOf, type Read } from '@/core/wire/readers'
import { readStatusReply, type ReplyReaders } from './common'
import { readAccountMessage } from './session'

const text = optional(read.text)
const readReference = either(read.number, read.text)

const readTransactionRow = recordOf({
  id: readReference,
  type: read.text,
  /** Shared by the rows of one bet, deposit or withdrawal. */
  linkRef: optional(readReference),
  linkedTransactionId: optional(readReference),
  transactionId: optional(readReference),
  reference: optional(readReference),
  /** 0: none, or part of `transactionId`. */
  betId: optional(read.number),
  amount: read.money,
  balance: read.money,
  /** After the movement. */
  balanceInfo: optional(recordOf({ withdrawal: read.money, reserve: read.money })),
  /** A text, or a JSON string whose `message` is the text. */
  description: text,
  /** A record, or its JSON string. */
  additionalInfo: anything,
  rgsId: anything,
  extPlayId: anything,
  gameId: anything,
  resultType: text,
  transactionTime: optional(read.time),
  date: optional(read.time),
  fundsType: withDefault(read.text, ''),
  fundType: withDefault(read.text, ''),
  processed: optional(read.flag),
})

export type TransactionRow = Read<typeof readTransactionRow>

const readGamingSession = recordOf({
  sessionId: readReference,
  startTime: read.time,
  /** Absent while the session lasts. */
  endTime: optional(read.time),
  openingBalance: read.money,
  closingBalance: read.money,
  deposited: read.money,
  withdrawn: read.money,
  wagered: read.money,
  won: read.money,
})

export type GamingSession = Read<typeof readGamingSession>

const readStatementBets = optional(
  recordOf({
    numberOfBets: read.number,
    numberOfBetsWon: read.number,
    amountPlayed: read.money,
    amountWon: read.money,
  }),
)

const readWinLossStatement = recordOf({
  firstName: text,
  lastName: text,
  userName: text,
  email: text,
  startDate: text,
  endDate: text,
  startingPeriodBalance: read.money,
  endingPeriodBalance: read.money,
  amountDeposited: read.money,
  amountWithdrawn: read.money,
  sportsbookBets: readStatementBets,
  casinoBets: readStatementBets,
  totalBets: readStatementBets,
})

export type WinLossStatement = Read<typeof readWinLossStatement>

/** Rows from a legacy platform; their members depend on the requested kind. */
const readPastRows = recordOf({
  count: optional(read.number),
  properties: listOf(read.record),
})

export const accountReplies = {
  toggleStrongAuthentication: readStatusReply,
  enableTwoFa: readStatusReply,
  closePunterAccount: readStatusReply,
  markMessagesAsRead: anything,
  getTransactionHistory: recordOf({ properties: listOf(readTransactionRow) }),
  getMigratedTransactions: readPastRows,
  getHistoricalTransactions: readPastRows,
  getSessionHistory: recordOf({ sessions: optional(listOf(readGamingSession)) }),
  betHistoryExport: readWinLossStatement,
} satisfies ReplyReaders

export const accountClassicReplies = {
  updateConditions: readStatusReply,
  chatLoad: recordOf({ Result: recordOf({ chatHistory: optional(listOf(readAccountMessage)) }) }),
  getTransactionHistory: recordOf({ Result: recordOf({ transactions: listOf(readTransactionRow) }) }),
} satisfies ReplyReaders
