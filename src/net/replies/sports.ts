import { anything, listOf, optional, recordOf } from '@/core/wire/readers'
import { readEventRecord } from '@/core/wire/wire'
import type { ReplyReaders } from './common'

export const sportsClassicReplies = {
  /** The price ladder reads either form and skips bad rungs. */
  getRootLadder: recordOf({
    ladder: anything,
    decimals: anything,
    PriceAdjustmentDetailsResponse: optional(recordOf({ rootLadder: anything })),
  }),
  searchEvents: recordOf({ Events: optional(listOf(readEventRecord)) }),
} satisfies ReplyReaders
