import { makeAutoObservable, observableRef, reaction, runInAction } from 'mobx'
import { core, type EventNode } from '../core'
import { devWarn } from '../platform/devWarn'

const hour = 3_600_000
/** Events that start within this time stand below those in play. */
const soon = 24 * hour
const longest = 50

/** Games in play and those that start soon. */
export class LiveEventsScreenPM {
  events: EventNode[] = []
  hasFailed = false
  isLoading = false
  private forget = () => {}

  constructor() {
    makeAutoObservable<this, 'forget'>(this, { events: observableRef, forget: false }, { autoBind: true })
  }

  get isWaiting(): boolean {
    return this.isLoading && !this.events.length && !this.hasFailed
  }

  /** Loads now, and again when a game goes in play or ends, and when the stream is back after a break. */
  fetch(): void {
    this.dispose()
    this.forget = reaction(
      () => [core.sportWS.isConnected(), core.sports.tree.numEventsInplayDisplayed],
      ([isConnected]) => isConnected && void this.load(),
      { delay: 1000 },
    )
    void this.load()
  }

  async load(): Promise<void> {
    if (this.isLoading) return
    this.isLoading = true
    const now = Date.now()
    const games = { field: 'outright', value: false } as const
    try {
      const lists = await Promise.all([
        core.sports.getEvents({
          filters: [games, { field: 'isInplay', value: true }],
          slice: { from: 0, to: longest },
        }),
        core.sports.getEvents({
          filters: [games, { field: 'isInplay', value: false }, { field: 'eventTime', values: [now, now + soon] }],
          slice: { from: 0, to: longest },
        }),
      ])
      runInAction(() => {
        this.events = lists.flat()
        this.hasFailed = false
      })
    } catch (error) {
      devWarn('The list of games could not be loaded', error)
      runInAction(() => (this.hasFailed = true))
    } finally {
      runInAction(() => (this.isLoading = false))
    }
  }

  dispose(): void {
    this.forget()
  }
}
