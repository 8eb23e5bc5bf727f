import { numberOrZero, optional, read, recordOf, textOrEmpty, type Read } from '@/core/wire/readers'
// What the account stream pushes. Part of the first load, unlike the replies of the features that it concerns.

export const readCashoutOffer = recordOf({
  betId: read.id,
  /** "OK", or why there is no offer now. */
  status: textOrEmpty,
  cashoutValue: numberOrZero,
})

export type CashoutOffer = Read<typeof readCashoutOffer>

export const readDepositCompletion = recordOf({
  /** "SUCCESS", "CANCELLED", "ERROR", "FAILURE" or "FAILED". */
  description: textOrEmpty,
  depositId: textOrEmpty,
  errorCode: textOrEmpty,
})

export type DepositCompletion = Read<typeof readDepositCompletion>

export const readWithdrawalCompletion = recordOf({
  recipientAccountId: optional.id,
  /** "WITHDRAWAL_APPROVED", or another status. */
  status: textOrEmpty,
})

export type WithdrawalCompletion = Read<typeof readWithdrawalCompletion>
