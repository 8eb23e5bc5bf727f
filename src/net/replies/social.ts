import { listOf, optional, recordOf, is } from '@/core/wire/checks'
import type { ReplyChecks } from './common'

export const socialReplies = {
  getSocialCombo: recordOf({ selectionIds: optional(listOf(is.id)), earliestEventTime: optional(is.time) }),
  getChatToken: recordOf({ userId: is.code, accessToken: is.code }),
  updateSocialProfileImage: is.anything,
} satisfies ReplyChecks

export const socialClassicReplies = {
  getSelectionEvents: recordOf({ Events: optional(recordOf({ event: listOf(recordOf({ id: is.id })) })) }),
} satisfies ReplyChecks
