import {
  anything,
  readValue,
  listOf,
  optional,
  orEmpty,
  withDefault,
  read,
  recordOf,
  type Read,
} from '@/core/wire/readers'
import { orNoBody, readOutcome, readStatusReply, type ReplyReaders } from './common'
import { readAccountMessage } from './session'

const text = optional(read.text)

const readTransactionRow = recordOf({
  id: readValue,
  type: withDefault(read.text, ''),
  /** Shared by the rows of one bet, deposit or withdrawal. */
  linkRef: optional(readValue),
  linkedTransactionId: optional(readValue),
  transactionId: optional(readValue),
  reference: optional(readValue),
  /** 0: none, or part of `transactionId`. */
  betId: optional(read.number),
  amount: read.money,
  balance: optional(read.money),
  /** After the movement. */
  balanceInfo: optional(recordOf({ withdrawal: read.money, reserve: withDefault(read.money, 0) })),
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
  fundsType: text,
  fundType: text,
  processed: optional(read.flag),
})

export type TransactionRow = Read<typeof readTransactionRow>

const readGamingSession = recordOf({
  sessionId: readValue,
  startTime: optional(read.time),
  /** Absent while the session lasts. */
  endTime: optional(read.time),
  openingBalance: optional(readValue),
  closingBalance: optional(readValue),
  deposited: optional(readValue),
  withdrawn: optional(readValue),
  wagered: optional(readValue),
  won: optional(readValue),
})

export type GamingSession = Read<typeof readGamingSession>

const number = optional(read.number)
const readStatementBets = optional(
  recordOf({ numberOfBets: number, numberOfBetsWon: number, amountPlayed: number, amountWon: number }),
)

/** What is missing leaves its cell empty. */
const readWinLossStatement = recordOf({
  firstName: text,
  lastName: text,
  userName: text,
  email: text,
  /** A day has no zone, and is no time. */
  startDate: optional(readValue),
  endDate: optional(readValue),
  startingPeriodBalance: number,
  endingPeriodBalance: number,
  amountDeposited: number,
  amountWithdrawn: number,
  sportsbookBets: readStatementBets,
  casinoBets: readStatementBets,
  totalBets: readStatementBets,
})

export type WinLossStatement = Read<typeof readWinLossStatement>

/** Rows from a legacy platform; their members depend on the requested kind. */
const readPastRows = recordOf({ count: optional(read.number), properties: listOf(read.record) })

export const accountReplies = {
  toggleStrongAuthentication: readStatusReply,
  enableTwoFa: readStatusReply,
  /** Whatever is no refusal confirms it. */
  closePunterAccount: orNoBody(
    recordOf({
      status: (status): string => (/ERROR|FAIL|REFUSED|REJECTED/i.test(String(status)) ? 'ERROR' : 'SUCCESS'),
    }),
  ),
  markMessagesAsRead: anything,
  getTransactionHistory: recordOf({ properties: listOf(readTransactionRow) }),
  getMigratedTransactions: readPastRows,
  getHistoricalTransactions: readPastRows,
  getSessionHistory: recordOf({ sessions: listOf(readGamingSession) }),
  betHistoryExport: readWinLossStatement,
} satisfies ReplyReaders

export const accountClassicReplies = {
  updateConditions: readOutcome,
  chatLoad: recordOf({ Result: orEmpty(recordOf({ chatHistory: listOf(readAccountMessage) })) }),
  getTransactionHistory: recordOf({ Result: orEmpty(recordOf({ transactions: listOf(readTransactionRow) })) }),
} satisfies ReplyReaders
