import { followOpenBets } from '@/mybets/stores/followOpenBets'
import { openBetsStore } from '@/mybets/stores/openBetsStore'
import { settledBetsStore } from '@/mybets/stores/settledBetsStore'
import { accountStreamingEvents } from '@/net/eventNames'
import { WebSocketEventEmitter } from '@/net/WebSocketEventEmitter'

/** For the open and the cash-out tab, which show the same bets. */
export class OpenBetsPM {
  fetch = (): Promise<void> => openBetsStore.fetchOpenBets()

  mount = () => followOpenBets(this.fetch)
}

const refetchPause = 5000

export class SettledBetsPM {
  private canYouUpdate = true

  fetch = (): Promise<void> => settledBetsStore.fetchSettledBets()

  mount() {
    const bus = WebSocketEventEmitter.getInstance()
    const { ACCOUNT_BALANCE_UPDATE, OPEN_BETS } = accountStreamingEvents
    const removers = [ACCOUNT_BALANCE_UPDATE, OPEN_BETS].map((name) => bus.on(name, this.onAccountEvent))
    return () => {
      for (const remove of removers) remove()
      this.canYouUpdate = true
    }
  }

  /** A settlement sends several pushes, and the list can be long: one fetch, then a pause. */
  private onAccountEvent = (): void => {
    if (this.canYouUpdate) void this.fetch()
    this.canYouUpdate = false
    setTimeout(() => (this.canYouUpdate = true), refetchPause)
  }
}
