import { recordOf, type Check, type Checked, is } from '@/core/wire/checks'

// In all reply types, times are epoch milliseconds unless a comment says otherwise.

/** "SUCCESS" on success. */
export const isStatusReply = recordOf({ status: is.code })

export type StatusReply = Checked<typeof isStatusReply>

/** From the classic API; "OK" on success. */
export const isWrappedStatus = recordOf({ Response: isStatusReply })

/** By request name: the check that its reply must pass. The sandbox's answers are typed by the same tables. */
export type ReplyChecks = Readonly<Record<string, Check<unknown>>>

/** Has no call signature, so that whoever sends the request is told to add a check of its name in `net/replies`. */
export interface RequestWithoutReplyCheck {}
