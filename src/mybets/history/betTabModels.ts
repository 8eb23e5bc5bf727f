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
  private pause: ReturnType<typeof setTimeout> | undefined
  private isOutdated = false

  fetch = (): Promise<void> => settledBetsStore.fetchSettledBets()

  mount() {
    const bus = WebSocketEventEmitter.getInstance()
    const { ACCOUNT_BALANCE_UPDATE, OPEN_BETS } = accountStreamingEvents
    const removers = [ACCOUNT_BALANCE_UPDATE, OPEN_BETS].map((name) => bus.on(name, this.onAccountEvent))
    return () => {
      for (const remove of removers) remove()
      clearTimeout(this.pause)
      this.pause = undefined
    }
  }

  /** A settlement sends several pushes, and the list can be long: one fetch, then a pause, and one for what came in it. */
  private onAccountEvent = (): void => {
    this.isOutdated = true
    if (!this.pause) this.refetch()
  }

  private refetch = (): void => {
    this.pause = undefined
    if (!this.isOutdated) return
    const { isLoading, value } = settledBetsStore.bets
    // A second load beside one that hangs would put its failure off, and a failed one repeats itself.
    if (value && !isLoading) {
      this.isOutdated = false
      void this.fetch()
    }
    this.pause = setTimeout(this.refetch, refetchPause)
  }
}
