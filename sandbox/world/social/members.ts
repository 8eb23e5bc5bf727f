import type { Account } from '@sandbox/world/accounts/Account'

/** Somebody with a social profile: a customer, or a simulated fan who has no account. */
export interface Member {
  id: number
  /** Never the login name. */
  alias: string
  picture: string | undefined
  account: Account | undefined
  isPrivate: boolean
  recommended: boolean
  /** Followers who are not members themselves. */
  audience: number
  following: Set<Member>
  /** How many simulated bets the member keeps on show. */
  tips: number
}

export interface MemberRow extends Partial<Pick<Member, 'picture' | 'recommended' | 'tips'>> {
  alias: string
  audience: number
  username?: string
}

/** The demo community. Other customers appear in its lists with their first bet. */
export const memberRows: readonly MemberRow[] = [
  { alias: 'SharpShooter', username: 'sam', audience: 1_840, picture: 'gold.png', recommended: true, tips: 7 },
  { alias: 'JerseyParlay', username: 'jo', audience: 1_215, picture: 'teal.png', recommended: true, tips: 7 },
  { alias: 'OvertimeOlivia', audience: 932, picture: 'purple.png', tips: 8 },
  { alias: 'PuckLuck', audience: 611, picture: 'blue.png', recommended: true, tips: 8 },
  { alias: 'FourthAndLong', audience: 478, tips: 8 },
  { alias: 'BuzzerBeater', audience: 254, picture: 'red.png', recommended: true, tips: 8 },
  { alias: 'UnderdogUma', audience: 187, picture: 'green.png', recommended: true, tips: 8 },
  { alias: 'RookieRay', audience: 12, recommended: true },
  { alias: 'HarborAce', username: 'alex', audience: 36, picture: 'brown.png' },
]
