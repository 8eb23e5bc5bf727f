import {
  anything,
  listOf,
  numberOrZero,
  optional,
  orEmpty,
  read,
  readValue,
  recordOf,
  textOrEmpty,
  type Read,
} from '@/core/wire/readers'
import { orNoBody, readOutcome, readStatusReply, type ReplyReaders } from './common'
import { readAccountMessage } from './session'

const readTransactionRow = recordOf({
  id: optional(readValue),
  type: textOrEmpty,
  /** Shared by the rows of one bet, deposit or withdrawal. */
  linkRef: optional(readValue),
  linkedTransactionId: optional(readValue),
  transactionId: optional(readValue),
  reference: optional(readValue),
  /** 0: none, or part of `transactionId`. */
  betId: optional.number,
  amount: read.money,
  balance: optional.money,
  /** After the movement. */
  balanceInfo: optional(recordOf({ withdrawal: read.money, reserve: numberOrZero })),
  /** A text, or a JSON string whose `message` is the text. */
  description: optional.text,
  /** A record, or its JSON string. */
  additionalInfo: anything,
  rgsId: anything,
  extPlayId: anything,
  gameId: anything,
  resultType: optional.text,
  transactionTime: optional.time,
  date: optional.time,
  fundsType: optional.text,
  fundType: optional.text,
  processed: optional.flag,
})

export type TransactionRow = Read<typeof readTransactionRow>

const readGamingSession = recordOf({
  sessionId: readValue,
  startTime: optional.time,
  /** Absent while the session lasts. */
  endTime: optional.time,
  openingBalance: optional(readValue),
  closingBalance: optional(readValue),
  deposited: optional(readValue),
  withdrawn: optional(readValue),
  wagered: optional(readValue),
  won: optional(readValue),
})

export type GamingSession = Read<typeof readGamingSession>

const readStatementBets = optional(
  recordOf({
    numberOfBets: optional.number,
    numberOfBetsWon: optional.number,
    amountPlayed: optional.number,
    amountWon: optional.number,
  }),
)

/** What is missing leaves its cell empty. */
const readWinLossStatement = recordOf({
  firstName: optional.text,
  lastName: optional.text,
  userName: optional.text,
  email: optional.text,
  /** A day has no zone, and is no time. */
  startDate: optional(readValue),
  endDate: optional(readValue),
  startingPeriodBalance: optional.number,
  endingPeriodBalance: optional.number,
  amountDeposited: optional.number,
  amountWithdrawn: optional.number,
  sportsbookBets: readStatementBets,
  casinoBets: readStatementBets,
  totalBets: readStatementBets,
})

export type WinLossStatement = Read<typeof readWinLossStatement>

/** Rows from a legacy platform; their members depend on the requested kind. */
const readPastRows = recordOf({ count: optional.number, properties: listOf(read.record) })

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
