import { makeAutoObservable, runInAction } from 'mobx'
import { config } from '@/core/config'
import { request } from '@/core/http'
import { is } from '@/core/wire/checks'
import { readProfileRecord, type ProfileRecord } from '@/core/wire/wireSocial'
import { writable } from '@/core/writable'
import { devWarn } from '@/platform/devWarn'

/** How often the server has told the outcome of a follow or unfollow. */
export const follows = writable({ settled: 0 })

/** A customer as the logged-in one sees them. One object per account, so that every list shows a follow at once. */
export class SocialProfile {
  alias = ''
  /** The place on the leaderboard. */
  position = 0
  followersCount = 0
  openBetsCount = 0
  recommended = false
  private isFollowedOnServer = false
  /** The count of `follows` at this profile's last one. */
  private changedAt = 0
  /** What the customer last asked for, until the server has answered. */
  private requested: boolean | undefined = undefined
  private readonly viewerId = config.accountId

  constructor(readonly accountId: string) {
    makeAutoObservable<this, 'viewerId' | 'changedAt'>(
      this,
      { accountId: false, viewerId: false, changedAt: false },
      { autoBind: true },
    )
  }

  /** Turns at once, and back when the request fails. */
  get loggedInAccountFollowing(): boolean {
    return this.requested ?? this.isFollowedOnServer
  }

  /** `askedAt`: the count of `follows` when the record was asked for. One from before a follow doesn't know of it. */
  take(record: ProfileRecord, askedAt: number): void {
    this.alias = record.alias
    // Only the leaderboard tells places.
    this.position = record.position ?? this.position
    this.openBetsCount = record.openBetsCount ?? 0
    this.recommended = record.recommended ?? false
    if (askedAt < this.changedAt) return
    this.followersCount = record.followersCount ?? 0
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
    if (!profile) return
    runInAction(() => {
      this.take(profile, follows.settled)
      this.changedAt = ++follows.settled
    })
  }

  private async send(isFollowing: boolean): Promise<void> {
    const { followersCount } = await request(isFollowing ? 'PUT' : 'DELETE', ['social', 'follows', this.accountId])
    runInAction(() => {
      this.isFollowedOnServer = isFollowing
      this.changedAt = ++follows.settled
      if (is.number(followersCount)) this.followersCount = followersCount
    })
  }
}
