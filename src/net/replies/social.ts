import { isAnything, isCode, isId, isTime, listOf, optional, recordOf } from '@/core/wire/checks'
import type { ReplyChecks } from './common'

export const socialReplies = {
  getSocialCombo: recordOf({ selectionIds: optional(listOf(isId)), earliestEventTime: optional(isTime) }),
  getChatToken: recordOf({ userId: isCode, accessToken: isCode }),
  updateSocialProfileImage: isAnything,
} satisfies ReplyChecks

export const socialClassicReplies = {
  getSelectionEvents: recordOf({ Events: optional(recordOf({ event: listOf(recordOf({ id: isId })) })) }),
} satisfies ReplyChecks
