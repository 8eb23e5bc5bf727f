/*
 * Holds the selected tab and derives from it which shared list is shown and fetched. The bets live
 * in the stores, so this model keeps no copy, and while mounted it has its list fetched again as
 * the open bets change.
 */
import { makeAutoObservable } from 'mobx'
import { Globals } from '@/base/Globals'
import { today } from '@/base/today'
import type { BetListTab } from '@/betslip/modal/modalSlots'
import { betLists, type BetList } from '@/mybets/stores/betLists'
import type { BetRecord } from '@/mybets/stores/betRecords'
import { followOpenBets } from '@/mybets/stores/followOpenBets'
import { openBetsStore } from '@/mybets/stores/openBetsStore'
import { settledBetsStore } from '@/mybets/stores/settledBetsStore'

/** Settled bets are shown until this many whole days after they were placed. */
const shownDays = 4

export class MyBetsPM {
  tab: BetListTab = 'open'

  constructor() {
    // Binding matters here: fetch and archivedTransactions are handed over as bare functions.
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get list(): BetList {
    return betLists[this.tab]
  }

  get betData(): readonly BetRecord[] {
    const bets = this.list.value ?? []
    // The difference is cut to whole days: 94 hours are 3 days and stay, 98 hours are 4 and go.
    return this.tab === 'settled' ? bets.filter(({ betTime }) => today().diff(betTime, 'day') < shownDays) : bets
  }

  /** Only the cash-out tab needs the values. */
  fetch(): Promise<void> {
    if (this.tab === 'settled') return settledBetsStore.fetchSettledBets()
    return openBetsStore.fetchOpenBets(this.tab === 'cashout')
  }

  mount() {
    return followOpenBets(this.fetch)
  }

  setTab(tab: BetListTab): void {
    if (tab === this.tab) return
    this.tab = tab
    void this.fetch()
  }

  archivedTransactions(): void {
    Globals.navigate('HISTORICAL_TRANSACTIONS')
  }
}
