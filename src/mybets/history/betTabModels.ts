import { followOpenBets } from '@/mybets/stores/followOpenBets'
import { openBetsStore } from '@/mybets/stores/openBetsStore'
import { settledBetsStore } from '@/mybets/stores/settledBetsStore'
import { accountStreamingEvents } from '@/net/eventNames'
import { WebSocketEventEmitter } from '@/net/WebSocketEventEmitter'

/** For the open and the cash-out tab, which show the same bets. */
export class OpenBetsPM {
  private stopFollowing: (() => void) | undefined

  fetch = (): Promise<void> => openBetsStore.fetchOpenBets()

  mount(): void {
    this.stopFollowing = followOpenBets(this.fetch)
  }

  dispose(): void {
    this.stopFollowing?.()
  }
}

const refetchPause = 5000

export class SettledBetsPM {
  private canYouUpdate = true
  private disposers: (() => void)[] = []

  fetch = (): Promise<void> => settledBetsStore.fetchSettledBets()

  mount(): void {
    const bus = WebSocketEventEmitter.getInstance()
    const { ACCOUNT_BALANCE_UPDATE, OPEN_BETS } = accountStreamingEvents
    this.disposers = [bus.on(ACCOUNT_BALANCE_UPDATE, this.onAccountEvent), bus.on(OPEN_BETS, this.onAccountEvent)]
  }

  dispose(): void {
    for (const dispose of this.disposers.splice(0)) dispose()
    this.canYouUpdate = true
  }

  /** A settlement sends several pushes, and the list can be long: one fetch, then a pause. */
  private onAccountEvent = (): void => {
    if (this.canYouUpdate) void this.fetch()
    this.canYouUpdate = false
    const timer = setTimeout(() => (this.canYouUpdate = true), refetchPause)
    this.disposers.push(() => clearTimeout(timer))
  }
}
