import { anything, listOf, optional, read, recordOf } from '@/core/wire/readers'
import type { ReplyReaders } from './common'

export const socialReplies = {
  getSocialCombo: recordOf({ selectionIds: optional(listOf(read.id)), earliestEventTime: optional.time }),
  getChatToken: recordOf({ userId: read.code, accessToken: read.code }),
  updateSocialProfileImage: anything,
} satisfies ReplyReaders

export const socialClassicReplies = {
  getSelectionEvents: recordOf({ Events: optional(recordOf({ event: listOf(recordOf({ id: read.id })) })) }),
} satisfies ReplyReaders
