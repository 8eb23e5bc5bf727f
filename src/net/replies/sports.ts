import { listOf, mapOf, optional, read, readValue, recordOf, withDefault, type Read } from '@/core/wire/readers'
import { readEventRecord } from '@/core/wire/wire'
import type { ReplyReaders } from './common'

const readRung = recordOf({ decimal: read.number, fractional: withDefault(readValue, '') })

export type Rung = Read<typeof readRung>

const readRungs = withDefault(listOf(readRung), [])

export const sportsClassicReplies = {
  /** The ladder comes in a record of its own, or bare with an index by decimal price. */
  getRootLadder: recordOf({
    ladder: readRungs,
    decimals: withDefault(mapOf(readRung), {}),
    PriceAdjustmentDetailsResponse: optional(recordOf({ rootLadder: readRungs })),
  }),
  searchEvents: recordOf({ Events: optional(listOf(readEventRecord)) }),
} satisfies ReplyReaders
