import { makeAutoObservable, runInAction } from 'mobx'
import { config } from '@/core/config'
import { request } from '@/core/http'
import { is } from '@/core/wire/checks'
import { readProfileRecord, type ProfileRecord } from '@/core/wire/wireSocial'
import { devWarn } from '@/platform/devWarn'

/** A customer as the logged-in one sees them. One object per account, so that every list shows a follow at once. */
export class SocialProfile {
  alias = ''
  /** The place on the leaderboard. */
  position = 0
  followersCount = 0
  openBetsCount = 0
  recommended = false
  private isFollowedOnServer = false
  /** What the customer last asked for, until the server has answered. */
  private requested: boolean | undefined = undefined
  private readonly viewerId = config.accountId

  constructor(readonly accountId: string) {
    makeAutoObservable<this, 'viewerId'>(this, { accountId: false, viewerId: false }, { autoBind: true })
  }

  /** Turns at once, and back when the request fails. */
  get loggedInAccountFollowing(): boolean {
    return this.requested ?? this.isFollowedOnServer
  }

  take(record: ProfileRecord): void {
    this.alias = record.alias
    this.position = record.position ?? 0
    this.followersCount = record.followersCount ?? 0
    this.openBetsCount = record.openBetsCount ?? 0
    this.recommended = record.recommended ?? false
    this.isFollowedOnServer = record.loggedInAccountFollowing ?? false
  }

  /** Both resolve with false when the server hasn't taken it. */
  follow = (): Promise<boolean> => this.setFollowing(true)
  unFollow = (): Promise<boolean> => this.setFollowing(false)

  /** One request at a time, so that quick presses can't overtake each other. */
  private async setFollowing(isFollowing: boolean): Promise<boolean> {
    const isRunning = this.requested !== undefined
    this.requested = isFollowing
    // The first press reports how both end.
    if (isRunning) return true
    try {
      while (this.requested !== this.isFollowedOnServer && this.viewerId === config.accountId)
        await this.send(this.requested)
    } catch (error) {
      devWarn('The outcome of a follow is unknown', error)
      // Only the reply may have been lost.
      await this.reload().catch(() => {})
    }
    const isSaved = this.requested === this.isFollowedOnServer
    runInAction(() => (this.requested = undefined))
    return isSaved
  }

  private async reload(): Promise<void> {
    const { profile: record } = await request('GET', ['social', 'accounts', this.accountId])
    const profile = readProfileRecord(record)
    if (profile) runInAction(() => this.take(profile))
  }

  private async send(isFollowing: boolean): Promise<void> {
    const { followersCount } = await request(isFollowing ? 'PUT' : 'DELETE', ['social', 'follows', this.accountId])
    runInAction(() => {
      this.isFollowedOnServer = isFollowing
      if (is.number(followersCount)) this.followersCount = followersCount
    })
  }
}
