import { makeObservable, observable, observableRef, runInAction } from 'mobx'
import { NoAnswerError } from '@/core/errors'
import { request } from '@/core/http'
import { readAccountRecord, type ProfileRecord } from '@/core/wire/wireSocial'
import { comboBoostOf, SocialBet, type ComboBoost } from './SocialBet'
import type { SocialProfile } from './SocialProfile'

/** A customer's public page. */
export class SocialAccount {
  alias: string | undefined = undefined
  profileImageName: string | undefined = undefined
  profile: SocialProfile | undefined = undefined
  /** One bet for each combination. */
  socialBetsByComboId: readonly SocialBet[] = []
  comboBoosts: readonly ComboBoost[] = []
  isLoaded = false
  private loading: Promise<void> | undefined = undefined

  constructor(
    readonly accountId: string,
    private readonly readProfiles: () => (record: ProfileRecord) => SocialProfile,
  ) {
    makeObservable(this, {
      alias: observable,
      profileImageName: observable,
      profile: observable,
      socialBetsByComboId: observableRef,
      comboBoosts: observableRef,
      isLoaded: observable,
    })
  }

  /** Calls in flight share one request. Rejects when it fails, with 404 for somebody else's private profile. */
  update = (): Promise<void> => {
    this.loading ??= this.load().finally(() => (this.loading = undefined))
    return this.loading
  }

  private async load(): Promise<void> {
    const profileOf = this.readProfiles()
    const reply = readAccountRecord(await request('GET', ['social', 'accounts', this.accountId]))
    if (!reply) throw new NoAnswerError('The reply is not a social account')
    runInAction(() => {
      this.alias = reply.alias ?? undefined
      this.profileImageName = reply.profileImageName ?? undefined
      this.profile = reply.profile ? profileOf(reply.profile) : undefined
      this.socialBetsByComboId = reply.bets.map((bet) => new SocialBet(bet))
      this.comboBoosts = reply.comboBoosts.map(comboBoostOf)
      this.isLoaded = true
    })
  }
}
