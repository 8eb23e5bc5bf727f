import type { Loadable } from '@/base/Resource'
import type { BetListTab } from '@/betslip/modal/modalSlots'
import type { BetRecord } from './betRecords'
import { cashoutStore } from './cashoutStore'
import { openBetsStore } from './openBetsStore'
import { settledBetsStore } from './settledBetsStore'

/** One of the three lists, as both the betslip's tabs and the My Bets screen show it. */
export type BetList = Loadable<readonly BetRecord[]>

/** It has a value once all of its sources have one, and has failed when any of them has. */
const listOf = (sources: Loadable<unknown>[], bets: () => readonly BetRecord[], reload: () => Promise<void>) => ({
  get value() {
    return sources.every(({ value }) => value !== undefined) ? bets() : undefined
  },
  get isLoading() {
    return sources.some(({ isLoading }) => isLoading)
  },
  get hasFailed() {
    return sources.some(({ hasFailed }) => hasFailed)
  },
  get isExpired() {
    return sources[0]?.isExpired === true
  },
  reload,
})

export const betLists: Record<BetListTab, BetList> = {
  open: listOf(
    [openBetsStore.bets],
    () => openBetsStore.displayBets,
    () => openBetsStore.fetchOpenBets(),
  ),
  cashout: listOf(
    [openBetsStore.bets, cashoutStore.calculation],
    () => openBetsStore.cashoutBets,
    () => openBetsStore.fetchOpenBets(),
  ),
  settled: listOf([settledBetsStore.bets], () => settledBetsStore.displayBets, settledBetsStore.fetchSettledBets),
}
