// The records of the `/core/social` requests. The selections of shared bets travel in each reply's `events`.

import { anything, listOf, optional, read, recordOf, type Read } from './readers'

export const readProfileRecord = recordOf({
  accountId: read.id,
  alias: read.text,
  position: optional.number,
  followersCount: optional.number,
  openBetsCount: optional.number,
  recommended: optional.flag,
  loggedInAccountFollowing: optional.flag,
})

const readParts = listOf(
  recordOf({
    selectionId: read.id,
    selectionName: read.text,
    marketName: read.text,
    eventName: read.text,
  }),
)

const readSocialBetRecord = recordOf({
  /** Without one, the bet has neither a chat room nor a boost. */
  comboId: optional.id,
  /** "MULTIPLE", "SYSTEM_3", "TRIXIE" and so on. */
  type: read.code,
  /** All of them: with a leg less it would be another bet. */
  parts: (value): Read<typeof readParts> | undefined => {
    const parts = readParts(value)
    return parts?.length && parts.length === (value as unknown[]).length ? parts : undefined
  },
  _openBet: recordOf({
    id: read.id,
    accountId: optional.id,
    comboRebetAccounts: optional(listOf(read.id)),
    /** Not used: prices move, so the app calculates the current one. */
    totalPrice: anything,
  }),
})

const readComboBoostRecord = recordOf({
  id: read.id,
  comboId: read.id,
  boostPcnt: optional.number,
  fixedPrice: optional.number,
  claimed: optional.number,
  maxBetCount: optional.number,
  minumumStakeAmount: optional.number,
})

export const readFeedEntryRecord = recordOf({
  profile: readProfileRecord,
  bet: optional(readSocialBetRecord),
  comboBoost: optional(readComboBoostRecord),
})

export const readFeedRecord = recordOf({ id: read.id, name: read.text })

export const readAccountRecord = recordOf({
  accountId: read.id,
  alias: optional.text,
  profileImageName: optional.text,
  profile: optional(readProfileRecord),
  bets: listOf(readSocialBetRecord),
  comboBoosts: listOf(readComboBoostRecord),
})

export type ProfileRecord = Read<typeof readProfileRecord>
export type SocialBetRecord = Read<typeof readSocialBetRecord>
export type ComboBoostRecord = Read<typeof readComboBoostRecord>
export type FeedEntryRecord = Read<typeof readFeedEntryRecord>
