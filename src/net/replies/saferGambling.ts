import { anything, listOf, optional, orEmpty, read, recordOf, type Read, type Reader } from '@/core/wire/readers'
import type { ReplyReaders } from './common'

const readField = recordOf({
  key: read.code,
  value: read.text,
  effectiveFrom: optional(read.time),
  lastModified: optional(read.time),
  /** ["TEL"]: the customer agrees to share the time-out with the state's other licensees. */
  confirmations: optional(listOf(read.text)),
})

export type SelfLimitField = Read<typeof readField>

export interface SelfLimits {
  inForce: SelfLimitField[]
  /** Changes that are not in effect yet. */
  pending: SelfLimitField[]
}

const readChange = recordOf({
  date: read.time,
  message: read.text,
  /** JSON strings of `{ limitType, oldValue, newValue, effectiveFrom? }`. */
  selfLimits: listOf(read.text),
})

export type SelfLimitChange = Read<typeof readChange>

/** Entries without a key or a value are skipped. Any other must be readable, since a save would drop that limit. */
const readFields: Reader<SelfLimitField[]> = (fields) => {
  const named = listOf(read.record)(fields)?.filter(({ key, value }) => key && value !== undefined && value !== null)
  const readable = listOf(readField)(named)
  return readable?.length === named?.length ? readable : undefined
}

const readSelfLimits = recordOf({
  SelfLimits: orEmpty(
    recordOf({ fields: readFields, effectiveFromSelfLimits: listOf(recordOf({ fields: readFields })) }),
  ),
})

export const selfLimitsOf = ({ SelfLimits: reply }: Read<typeof readSelfLimits>): SelfLimits => ({
  inForce: reply.fields,
  pending: reply.effectiveFromSelfLimits.flatMap(({ fields }) => fields.slice(0, 1)),
})

export const saferGamblingReplies = {
  getSelfLimitsRemaining: recordOf({
    remainingDepositLimits: recordOf({
      remainingDailyLimit: optional(read.money),
      remainingWeeklyLimit: optional(read.money),
      remainingMonthlyLimit: optional(read.money),
    }),
  }),
  logSelfLimitAccess: anything,
  logSelfLimitUpdate: anything,
  logRgVideoWatched: anything,
} satisfies ReplyReaders

export const saferGamblingClassicReplies = {
  getSelfLimits: readSelfLimits,
  updateSelfLimits: readSelfLimits,
  getSelfLimitsHistory: listOf(readChange),
} satisfies ReplyReaders
