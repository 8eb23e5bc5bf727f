/*
 * Keeps the customer's open bets beside a separate count of them that arrives on the account
 * stream. A load runs through `bets`, whose `onValue` hook gives the list to the cash-out store,
 * and that store then calculates the offers. `cashoutBets` joins both stores by bet id, and
 * `matcher` supplies the test for the chosen dates.
 */
import { actionBound, computed, makeObservable, observable, override } from 'mobx'
import { Resource } from '@/base/Resource'
import type { EventPayloads } from '@/net/WebSocketEventEmitter'
import { BetListStore } from './BetListStore'
import type { OpenBet } from './betRecords'
import { getOpenBets } from './betRequests'
import { cashoutStore } from './cashoutStore'

class OpenBetsStore extends BetListStore<OpenBet> {
  readonly bets = new Resource(getOpenBets, { onValue: cashoutStore.takeBets })
  /** The account stream announces it, also while the list is not loaded. */
  openBetsCount = 0

  constructor() {
    super()
    makeObservable(this, {
      openBetsCount: observable,
      cashoutBets: computed,
      takeCount: actionBound,
      resetStore: override,
    })
  }

  get openBets(): readonly OpenBet[] {
    // An empty array means either that no bets are open or that no list is loaded; `bets.value`
    // tells the two apart.
    return this.bets.value ?? []
  }

  /** Every bet with a cash-out offer, whatever the period and the page. */
  get cashoutBets(): readonly OpenBet[] {
    return this.openBets.filter(({ id }) => cashoutStore.cashoutBets.get(id)?.wasOffered)
  }

  /** Never rejects. */
  fetchOpenBets = async (withCashout = true): Promise<void> => {
    const bets = await this.bets.load()
    if (bets && withCashout) await cashoutStore.calculateCashOutBets(bets)
  }

  takeCount({ OpenbetsCount: count }: EventPayloads['streaming:openBets']): void {
    // A message without a total keeps the last count. A total of 0 is taken over, because `??`
    // passes over only null and undefined.
    this.openBetsCount = count?.total ?? this.openBetsCount
  }

  override resetStore(): void {
    super.resetStore()
    this.openBetsCount = 0
  }

  protected matcher() {
    const { fromDate, toDate } = this.dateRange
    const [from, to] = [fromDate.startOf('day').valueOf(), toDate.endOf('day').valueOf()]
    // Both limits belong to the period, which covers whole days. A bet without a time passes
    // whatever the period.
    return ({ betTime }: OpenBet) => betTime === undefined || (betTime >= from && betTime <= to)
  }
}

export const openBetsStore = new OpenBetsStore()
