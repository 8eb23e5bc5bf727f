import { either, isAnything, isCode, isMoney, isNumber, isText, listOf, optional, recordOf } from '@/core/wire/checks'
import type { ReplyChecks } from './common'

export interface SelfLimitField {
  key: string
  value: string
  effectiveFrom?: number
  lastModified?: number
  /** ["TEL"]: the customer agrees to share the time-out with the state's other licensees. */
  confirmations?: string[]
}

export interface SelfLimits {
  fields: SelfLimitField[]
  /** Changes that are not in effect yet. */
  effectiveFromSelfLimits?: { fields: SelfLimitField[] }[]
}

export interface SelfLimitChange {
  date: number
  message: string
  /** JSON strings of `{ limitType, oldValue, newValue, effectiveFrom? }`. */
  selfLimits: (string | null)[]
}

const isNull = (value: unknown): value is null => value === null

const isFields = listOf(recordOf<SelfLimitField>({ key: isCode, value: isText, effectiveFrom: optional(isNumber) }))

const isSelfLimits = recordOf({
  SelfLimits: recordOf<SelfLimits>({
    fields: isFields,
    effectiveFromSelfLimits: optional(listOf(recordOf({ fields: isFields }))),
  }),
})

export const saferGamblingReplies = {
  getSelfLimitsRemaining: recordOf({
    remainingDepositLimits: recordOf({
      remainingDailyLimit: optional(isMoney),
      remainingWeeklyLimit: optional(isMoney),
      remainingMonthlyLimit: optional(isMoney),
    }),
  }),
  logSelfLimitAccess: isAnything,
  logSelfLimitUpdate: isAnything,
  logRgVideoWatched: isAnything,
} satisfies ReplyChecks

export const saferGamblingClassicReplies = {
  getSelfLimits: isSelfLimits,
  updateSelfLimits: isSelfLimits,
  getSelfLimitsHistory: listOf(
    recordOf<SelfLimitChange>({ date: isNumber, selfLimits: listOf(either(isText, isNull)) }),
  ),
} satisfies ReplyChecks
