import { listOf, optional, recordOf, trusted, is } from '@/core/wire/checks'
import { isEventRecord } from '@/core/wire/wire'
import type { ReplyChecks } from './common'

export const sportsClassicReplies = {
  /** The price ladder reads either form and skips bad rungs. */
  getRootLadder: recordOf({
    PriceAdjustmentDetailsResponse: trusted<{ rootLadder?: unknown } | undefined>(),
    ladder: is.anything,
    decimals: is.anything,
  }),
  searchEvents: recordOf({ Events: optional(listOf(isEventRecord)) }),
} satisfies ReplyChecks
