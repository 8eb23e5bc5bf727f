import { isCode, isCurrency, isMoney, recordOf, type Check } from '@/core/wire/checks'

// In all reply types, times are epoch milliseconds unless a comment says otherwise.

export interface Money {
  currency: string
  amount: number
}

/** "SUCCESS" on success. */
export interface StatusReply {
  status: string
}

export const isMoneyRecord = recordOf<Money>({ currency: isCurrency, amount: isMoney })

export const isStatusReply = recordOf<StatusReply>({ status: isCode })

/** From the classic API; "OK" on success. */
export const isWrappedStatus = recordOf({ Response: isStatusReply })

/** By request name: the check that its reply must pass. The sandbox's answers are typed by the same tables. */
export type ReplyChecks = Readonly<Record<string, Check<unknown>>>

/** Has no call signature, so that whoever sends the request is told to add a check of its name in `net/replies`. */
export interface RequestWithoutReplyCheck {}
