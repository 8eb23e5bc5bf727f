import { either, listOf, optional, recordOf, trusted, validEntries, type Checked, is } from '@/core/wire/checks'
import type { ReplyChecks } from './common'

const isNull = (value: unknown): value is null => value === null

const isField = recordOf({
  key: is.code,
  value: is.text,
  effectiveFrom: optional(is.time),
  lastModified: optional(is.time),
  ...trusted<{
    /** ["TEL"]: the customer agrees to share the time-out with the state's other licensees. */
    confirmations?: string[]
  }>(),
})

export type SelfLimitField = Checked<typeof isField>

export interface SelfLimits {
  inForce: SelfLimitField[]
  /** Changes that are not in effect yet. */
  pending: SelfLimitField[]
}

const isChange = recordOf({
  date: is.time,
  message: is.text,
  /** JSON strings of `{ limitType, oldValue, newValue, effectiveFrom? }`. */
  selfLimits: listOf(either(is.text, isNull)),
})

export type SelfLimitChange = Checked<typeof isChange>

/** Such entries are skipped. Any other unreadable one fails the reply, since a save would drop that limit. */
const isBlank = (entry: unknown): entry is null =>
  entry === null || (is.record(entry) && (!entry.key || entry.value == null))

const isFields = listOf(either(isField, isBlank))
const isPendingList = optional(listOf(recordOf({ fields: isFields })))

const isSelfLimits = recordOf({
  SelfLimits: recordOf({ fields: optional(isFields), effectiveFromSelfLimits: isPendingList }),
})

/** A save leaves at least one limit behind, so a reply without the list confirms nothing. */
const isSavedSelfLimits = recordOf({
  SelfLimits: recordOf({ fields: isFields, effectiveFromSelfLimits: isPendingList }),
})

export function readSelfLimits({ SelfLimits: reply }: Checked<typeof isSelfLimits>): SelfLimits {
  const pending = reply.effectiveFromSelfLimits?.map(({ fields }) => fields[0])
  return { inForce: validEntries(reply.fields, isField), pending: validEntries(pending, isField) }
}

export const saferGamblingReplies = {
  getSelfLimitsRemaining: recordOf({
    remainingDepositLimits: recordOf({
      remainingDailyLimit: optional(is.money),
      remainingWeeklyLimit: optional(is.money),
      remainingMonthlyLimit: optional(is.money),
    }),
  }),
  logSelfLimitAccess: is.anything,
  logSelfLimitUpdate: is.anything,
  logRgVideoWatched: is.anything,
} satisfies ReplyChecks

export const saferGamblingClassicReplies = {
  getSelfLimits: isSelfLimits,
  updateSelfLimits: isSavedSelfLimits,
  getSelfLimitsHistory: listOf(isChange),
} satisfies ReplyChecks
