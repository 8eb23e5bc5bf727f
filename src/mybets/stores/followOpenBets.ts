import { reaction } from 'mobx'
import { oncePerBurst } from '@/base/oncePerBurst'
import { accountStreamingEvents } from '@/net/eventNames'
import { WebSocketEventEmitter } from '@/net/WebSocketEventEmitter'
import { cashoutStore } from './cashoutStore'
import { openBetsStore } from './openBetsStore'

/** Bets of one game settle together, and their pushes make one reload. */
const burst = 250

/**
 * Calls `reload` when the account stream shows that the open bets on screen are out of date: one was placed, settled
 * or cashed out elsewhere. Returns a disposer.
 */
export function followOpenBets(reload: () => unknown): () => void {
  const bus = WebSocketEventEmitter.getInstance()
  const schedule = oncePerBurst(check, burst)
  let hasChanged = false

  function onChange() {
    hasChanged = true
    schedule()
  }

  function check() {
    const { isLoading, hasFailed, value } = openBetsStore.bets
    // A second load beside one that hangs would put its failure off.
    if (cashoutStore.isBusy() || isLoading) return schedule()
    // The message that nothing could be loaded repeats the load by itself. Another one would put the skeleton back.
    if (hasFailed && !value) hasChanged = false
    const stillOpen = value?.filter(({ id }) => !cashoutStore.isFullyCashedOut(id))
    if (hasChanged || (stillOpen && stillOpen.length !== openBetsStore.openBetsCount)) reload()
    hasChanged = false
  }

  // A list that is read across a cash-out may lack the bet, and with it the outcome. It is read again afterwards.
  function dropAnswers() {
    const { bets } = openBetsStore
    const { calculation } = cashoutStore
    if (!calculation.value || !(bets.isLoading || calculation.isLoading)) return
    bets.cancel()
    calculation.cancel()
    onChange()
  }

  const listeners = [
    reaction(() => cashoutStore.pendingCashout.size, dropAnswers),
    bus.on(accountStreamingEvents.OPEN_BETS, schedule),
    bus.on(accountStreamingEvents.BET_UPDATE, onChange),
    // A partial cash-out on another device is announced by nothing else. Our own reloads by itself.
    bus.on(accountStreamingEvents.ACCOUNT_BALANCE_UPDATE, () => cashoutStore.isBusy() || onChange()),
  ]
  return () => {
    schedule.cancel()
    for (const remove of listeners) remove()
  }
}
