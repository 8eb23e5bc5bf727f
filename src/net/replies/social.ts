import { isAnything, isId, isNumber, listOf, recordOf } from '@/core/wire/checks'
import type { ReplyChecks } from './common'

export const socialReplies = {
  getSocialCombo: recordOf({ selectionIds: listOf(isId), earliestEventTime: isNumber }),
  updateSocialProfileImage: isAnything,
} satisfies ReplyChecks

export const socialClassicReplies = {
  getSelectionEvents: recordOf({ Events: recordOf({ event: listOf(recordOf({ id: isId })) }) }),
} satisfies ReplyChecks
