import { listOf, optional, recordOf, type Checked, is } from './checks'

// The records of the `/core/social` requests. The selections of shared bets travel in each reply's `events`.

export const isProfileRecord = recordOf({
  accountId: is.id,
  alias: is.text,
  position: optional(is.number),
  followersCount: optional(is.number),
  openBetsCount: optional(is.number),
  recommended: optional(is.flag),
  loggedInAccountFollowing: optional(is.flag),
})

export const isSocialBetRecord = recordOf({
  comboId: is.id,
  type: is.text,
  parts: listOf(
    recordOf({
      partNo: is.number,
      selectionId: is.id,
      selectionName: is.text,
      marketName: is.text,
      eventName: is.text,
    }),
  ),
  _openBet: recordOf({
    id: is.id,
    accountId: is.id,
    comboRebetAccounts: optional(listOf(is.id)),
    totalPrice: is.number,
  }),
})

export const isComboBoostRecord = recordOf({
  id: is.id,
  comboId: is.id,
  boostPcnt: optional(is.number),
  fixedPrice: optional(is.number),
  claimed: optional(is.number),
  maxBetCount: optional(is.number),
  minumumStakeAmount: optional(is.number),
})

export const isFeedEntryRecord = recordOf({
  profile: isProfileRecord,
  bet: optional(isSocialBetRecord),
  comboBoost: optional(isComboBoostRecord),
})

export const isFeedRecord = recordOf({ id: is.id, name: is.text })

/** The reply also has `bets` and `comboBoosts`, whose entries are checked one by one. */
export const isAccountRecord = recordOf({
  accountId: is.id,
  alias: optional(is.text),
  profileImageName: optional(is.text),
  profile: optional(isProfileRecord),
})

export type ProfileRecord = Checked<typeof isProfileRecord>
export type SocialBetRecord = Checked<typeof isSocialBetRecord>
export type ComboBoostRecord = Checked<typeof isComboBoostRecord>
export type FeedEntryRecord = Checked<typeof isFeedEntryRecord>
