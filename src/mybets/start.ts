/*
 * Connects the bets to the rest of the app: it registers the loader of the betslip's tabs, starts
 * prices and subscriptions, routes two kinds of pushes to their stores and has the stores reset at
 * logout.
 */
import { onLogout } from '@/base/lifecycle'
import { loadBetList } from '@/betslip/modal/modalSlots'
import { accountStreamingEvents } from '@/net/eventNames'
import { priceLadder } from '@/net/priceLadder'
import { subscriptionManager } from '@/net/subscriptionManager'
import { WebSocketEventEmitter } from '@/net/WebSocketEventEmitter'
import { cashoutStore } from './stores/cashoutStore'
import { openBetsStore } from './stores/openBetsStore'
import { settledBetsStore } from './stores/settledBetsStore'

export function start(): void {
  // The import runs inside the callback, so the tabs' code is loaded only when one is asked for.
  loadBetList.fill(async (tab) => (await import('./history/BetTabs')).betTabs[tab])

  // Not in net's start: the first page subscribes and shows its prices through the core, and loads faster without them.
  subscriptionManager.start()
  // Not awaited, so the listeners below are in place before the ladder arrives.
  void priceLadder.load()
  const bus = WebSocketEventEmitter.getInstance()
  bus.on(accountStreamingEvents.OPEN_BETS, openBetsStore.takeCount)
  bus.on(accountStreamingEvents.CALCULATE_CASHOUT, cashoutStore.takeOffers)

  onLogout.add(openBetsStore.resetStore)
  onLogout.add(settledBetsStore.resetStore)
  onLogout.add(cashoutStore.reset)
}
