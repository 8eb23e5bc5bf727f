import { config } from '@/core/config'
import { NoAnswerError } from '@/core/errors'
import { request } from '@/core/http'
import { is } from '@/core/wire/checks'
import { listOf, type Reader } from '@/core/wire/readers'
import { readFeedEntryRecord, readFeedRecord, readProfileRecord, type ProfileRecord } from '@/core/wire/wireSocial'
import { SocialAccount } from './SocialAccount'
import { comboBoostOf, SocialBet, type ComboBoost } from './SocialBet'
import { follows, SocialProfile } from './SocialProfile'

export interface FeedEntry {
  profile: SocialProfile
  bet?: SocialBet | undefined
  comboBoost?: ComboBoost | undefined
}

export type ProfileList = 'leaderboard' | 'recommended'

/** One object per account. They hold one viewer's follows and private profile, so each viewer gets a new directory. */
class Directory {
  readonly viewerId = config.accountId
  private readonly accounts = new Map<string, SocialAccount>()
  private readonly profiles = new Map<string, SocialProfile>()

  accountOf(id: string): SocialAccount {
    const account = this.accounts.get(id) ?? new SocialAccount(id, this.readProfiles)
    this.accounts.set(id, account)
    return account
  }

  /** Call it before the request whose records the result takes. */
  readProfiles = (): ((record: ProfileRecord) => SocialProfile) => {
    const askedAt = follows.settled
    return (record) => {
      const id = String(record.accountId)
      const profile = this.profiles.get(id) ?? new SocialProfile(id)
      this.profiles.set(id, profile)
      profile.take(record, askedAt)
      return profile
    }
  }
}

let current: Directory | undefined

/** Call it before a request, so that a late reply lands in the directory of the viewer who asked. */
function directory(): Directory {
  if (current?.viewerId !== config.accountId) current = new Directory()
  return current
}

/** One bad entry does not cost the others, but a missing list is a failure. */
function entriesOf<T>(list: unknown, reader: Reader<T>): T[] {
  const entries = Array.isArray(list) && listOf(reader)(list)
  if (!entries) throw new NoAnswerError('The reply has no list')
  return entries
}

/** Social betting. Not a member of `core`, so that it stays out of the first load. Every request rejects on failure. */
export const social = {
  /** Loads the account once; `update` refreshes it. */
  async getAccountById(id: string | number): Promise<SocialAccount> {
    const account = directory().accountOf(String(id))
    if (!account.isLoaded) await account.update()
    return account
  },

  async getCurrentAccountById(id: string | number): Promise<SocialAccount> {
    const account = directory().accountOf(String(id))
    await account.update()
    return account
  },

  /** Whether the customer's own profile is private. */
  async getPublicProfile(): Promise<boolean | undefined> {
    const { privateProfile } = await request('GET', ['social', 'profile'])
    return is.flag(privateProfile) ? privateProfile : undefined
  },

  async updateSocialProfile(body: { privateProfile: boolean }): Promise<void> {
    const { privateProfile } = await request('PUT', ['social', 'profile'], { body })
    if (privateProfile !== body.privateProfile) throw new NoAnswerError('The reply does not confirm the change')
  },

  async getProfiles(list: ProfileList): Promise<SocialProfile[]> {
    const profileOf = directory().readProfiles()
    const { profiles } = await request('GET', ['social', list])
    return entriesOf(profiles, readProfileRecord).map(profileOf)
  },

  async getFeeds() {
    const { feeds } = await request('GET', ['social', 'feeds'])
    return entriesOf(feeds, readFeedRecord).map(({ id, name }) => ({ id: String(id), name }))
  },

  /** Without a count, a page of the usual length. */
  async getFeedPage(feedId: string, from: number, count?: number): Promise<{ entries: FeedEntry[]; more: boolean }> {
    const profileOf = directory().readProfiles()
    const reply = await request('GET', ['social', 'feeds', feedId], { query: { from, count } })
    const entries = entriesOf(reply.entries, readFeedEntryRecord).map(({ profile, bet, comboBoost }) => ({
      profile: profileOf(profile),
      bet: bet ? new SocialBet(bet) : undefined,
      comboBoost: comboBoost ? comboBoostOf(comboBoost) : undefined,
    }))
    return { entries, more: reply.more === true && entries.length > 0 }
  },

  /** Drops the cached records. */
  clear(): void {
    current = undefined
  },
}
