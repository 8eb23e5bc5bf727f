import {
  flagOrFalse,
  listOf,
  mapOf,
  optional,
  orEmpty,
  read,
  recordOf,
  withDefault,
  type Read,
} from '@/core/wire/readers'
import { readPlacedBet } from './bets'
import { orNoBody, readStatus, type ReplyReaders } from './common'
import { readCashoutOffer } from './pushes'

const readCashoutOutcome = recordOf({
  status: read.code,
  cashedOutAmount: optional.money,
  calculatedOfferAmount: optional.money,
  rejectionCode: optional.text,
})

export type CashoutOutcome = Read<typeof readCashoutOutcome>

/** Any reply that is no refusal confirms the request. */
const readAccepted = orNoBody(recordOf({ status: withDefault(readStatus, 'SUCCESS') }))

/** Without bets, the list or the whole record may be missing. */
const readBetList = recordOf({ Bets: orEmpty(recordOf({ bet: listOf(readPlacedBet) })) })

export const myBetsReplies = {
  calculateCashout: recordOf({
    CalculateCashoutResponse: orEmpty(recordOf({ cashoutResult: listOf(readCashoutOffer) })),
  }),
  cashoutBet: readCashoutOutcome,
  autoCashout: readAccepted,
  resetAutoCashout: readAccepted,
  /** By bet id. */
  validateBetswapOpenBets: mapOf(recordOf({ isValid: flagOrFalse })),
} satisfies ReplyReaders

export const myBetsClassicReplies = {
  getOpenBets: readBetList,
  getClosedBets: readBetList,
} satisfies ReplyReaders
