import type { Loadable } from '@/base/Resource'
import type { BetListTab } from '@/betslip/modal/modalSlots'
import { Repeat } from '@/core/Repeat'
import type { BetRecord } from './betRecords'
import { cashoutStore } from './cashoutStore'
import { openBetsStore } from './openBetsStore'
import { settledBetsStore } from './settledBetsStore'

/** One of the three lists, as both the betslip's tabs and the My Bets screen show it. */
export type BetList = Loadable<readonly BetRecord[]>

/** It has a value once all of its sources have one, and has failed when any of them has. */
const listOf = (sources: Loadable<unknown>[], bets: () => readonly BetRecord[], reload: () => Promise<unknown>) => ({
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
  repeat: new Repeat(() => cashoutStore.isBusy() || reload()),
})

async function reloadOpenBets(): Promise<void> {
  const bets = await openBetsStore.bets.reload()
  if (bets) await cashoutStore.calculateCashOutBets(bets)
}

export const betLists: Record<BetListTab, BetList> = {
  open: listOf([openBetsStore.bets], () => openBetsStore.displayBets, reloadOpenBets),
  cashout: listOf([openBetsStore.bets, cashoutStore.calculation], () => openBetsStore.cashoutBets, reloadOpenBets),
  settled: listOf([settledBetsStore.bets], () => settledBetsStore.displayBets, settledBetsStore.bets.reload),
}
