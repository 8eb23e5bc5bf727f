import { makeAutoObservable, observableRef } from 'mobx'
import { Resource } from '@/base/Resource'
import type { PageProps } from '@/base/routeTable'
import { isNotFound } from '@/core/errors'
import { social } from '@/core/social/social'
import type { SocialBet } from '@/core/social/SocialBet'

type Props = PageProps<'SocialProfile'>

export class SocialProfilePM {
  /** Null for a profile that is private or does not exist. */
  readonly account = new Resource((accountId: string) =>
    social.getCurrentAccountById(accountId).catch((error: unknown) => {
      if (isNotFound(error)) return null
      throw error
    }),
  )

  constructor(private props: Props) {
    makeAutoObservable<this, 'props'>(this, { props: observableRef, account: false }, { autoBind: true })
  }

  get accountId(): string {
    return String(this.props.params.accountId)
  }

  /** The bet that a link names comes first. */
  get socialBets(): SocialBet[] {
    const bets = this.account.value?.socialBetsByComboId ?? []
    const linked = bets.filter(({ _openBet }) => _openBet.id === String(this.props.params.betId))
    return [...new Set([...linked, ...bets])]
  }

  async fetch(): Promise<void> {
    await this.account.load(this.accountId)
  }

  update(props: Props): void {
    const shownId = this.accountId
    this.props = props
    if (this.accountId !== shownId) void this.fetch()
  }
}
