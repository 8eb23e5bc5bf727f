import { isFlag, isId, isNumber, isText, listOf, optional, recordOf, type Checked } from './checks'

// The records of the `/core/social` requests. The selections of shared bets travel in each reply's `events`.

export const isProfileRecord = recordOf({
  accountId: isId,
  alias: isText,
  position: optional(isNumber),
  followersCount: optional(isNumber),
  openBetsCount: optional(isNumber),
  recommended: optional(isFlag),
  loggedInAccountFollowing: optional(isFlag),
})

export const isSocialBetRecord = recordOf({
  comboId: isId,
  type: isText,
  parts: listOf(
    recordOf({ partNo: isNumber, selectionId: isId, selectionName: isText, marketName: isText, eventName: isText }),
  ),
  _openBet: recordOf({ id: isId, accountId: isId, comboRebetAccounts: optional(listOf(isId)), totalPrice: isNumber }),
})

export const isComboBoostRecord = recordOf({
  id: isId,
  comboId: isId,
  boostPcnt: optional(isNumber),
  fixedPrice: optional(isNumber),
  claimed: optional(isNumber),
  maxBetCount: optional(isNumber),
  minumumStakeAmount: optional(isNumber),
})

export const isFeedEntryRecord = recordOf({
  profile: isProfileRecord,
  bet: optional(isSocialBetRecord),
  comboBoost: optional(isComboBoostRecord),
})

export const isFeedRecord = recordOf({ id: isId, name: isText })

/** The reply also has `bets` and `comboBoosts`, whose entries are checked one by one. */
export const isAccountRecord = recordOf({
  accountId: isId,
  alias: optional(isText),
  profileImageName: optional(isText),
  profile: optional(isProfileRecord),
})

export type ProfileRecord = Checked<typeof isProfileRecord>
export type SocialBetRecord = Checked<typeof isSocialBetRecord>
export type ComboBoostRecord = Checked<typeof isComboBoostRecord>
export type FeedEntryRecord = Checked<typeof isFeedEntryRecord>
