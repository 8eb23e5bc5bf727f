import { makeAutoObservable, reaction } from 'mobx'
import { onLongAbsence } from '@/base/lifecycle'
import { Resource } from '@/base/Resource'
import { session } from '@/core/session'
import { social } from '@/core/social/social'
import type { SocialBet } from '@/core/social/SocialBet'

/** Shared by the models: the page unmounts the widget while scrolling, and it must come back at its old height. */
const ownAccount = new Resource(social.getCurrentAccountById)

export class ChatRoomWidgetPM {
  readonly account = ownAccount
  /** The entries that show their legs. */
  openSocialBetsIds: string[] = []

  constructor() {
    makeAutoObservable(this, { account: false }, { autoBind: true })
  }

  get getValidSocialBets(): readonly SocialBet[] {
    return this.account.value?.socialBetsByComboId ?? []
  }

  mount() {
    const load = () => (session.accountId ? this.account.load(session.accountId) : undefined)
    const stops = [reaction(() => session.accountId, load, { fireImmediately: true }), onLongAbsence.add(load)]
    return () => stops.forEach((stop) => stop())
  }

  onClickMore(id: string): void {
    const others = this.openSocialBetsIds.filter((each) => each !== id)
    this.openSocialBetsIds = others.length < this.openSocialBetsIds.length ? others : [...others, id]
  }
}
