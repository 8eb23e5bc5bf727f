import { listOf, recordOf, is } from '@/core/wire/checks'
import type { ReplyChecks } from './common'

export const casinoReplies = {
  getCasinoGameUrl: recordOf({ url: is.code }),
  getOperatorId: recordOf({ apiOperatorId: is.code }),
  /** Plain text. */
  getLocalToken: is.code,
  closeRealityCheck: is.anything,
  getRecentlyPlayedGames: listOf(recordOf({ gameId: is.text })),
} satisfies ReplyChecks
