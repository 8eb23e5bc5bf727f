import { listOf, optional, recordOf, trusted, is } from '@/core/wire/checks'
import { isEventRecord } from '@/core/wire/wire'
import type { ReplyChecks } from './common'

export const sportsClassicReplies = {
  /** The price ladder reads either form and skips bad rungs. */
  getRootLadder: recordOf({
    ladder: is.anything,
    decimals: is.anything,
    ...trusted<{ PriceAdjustmentDetailsResponse?: { rootLadder?: unknown } }>(),
  }),
  searchEvents: recordOf({ Events: optional(listOf(isEventRecord)) }),
} satisfies ReplyChecks
