import { listOf, optional, recordOf } from '@/core/wire/checks'
import { isEventRecord } from '@/core/wire/wire'
import type { ReplyChecks } from './common'

export const sportsClassicReplies = {
  /** The price ladder reads either form and skips bad rungs. */
  getRootLadder: recordOf<{
    PriceAdjustmentDetailsResponse?: { rootLadder?: unknown }
    ladder?: unknown
    decimals?: unknown
  }>({}),
  searchEvents: recordOf({ Events: optional(listOf(isEventRecord)) }),
} satisfies ReplyChecks
