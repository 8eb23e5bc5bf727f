import { isAnything, isCode, isText, listOf, recordOf } from '@/core/wire/checks'
import type { ReplyChecks } from './common'

export const casinoReplies = {
  getCasinoGameUrl: recordOf({ url: isCode }),
  getOperatorId: recordOf({ apiOperatorId: isCode }),
  /** Plain text. */
  getLocalToken: isCode,
  closeRealityCheck: isAnything,
  getRecentlyPlayedGames: listOf(recordOf({ gameId: isText })),
} satisfies ReplyChecks
