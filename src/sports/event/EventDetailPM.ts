import { makeAutoObservable, observableRef, reaction, runInAction } from 'mobx'
import { appStore, AppStateTypes, type PageProps } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { betBuilderStore } from '@/betslip/betBuilderStore'
import { core, type EventNode } from '@/core'
import { SUBSCRIPTION_TYPES } from '@/net/SUBSCRIPTION_TYPES'
import { devWarn } from '@/platform/devWarn'
import { eventOf } from './eventOf'

/** Loads the page's event and subscribes to all its markets. */
export class EventDetailPM {
  event: EventNode | undefined
  isLoading = true
  hasFailed = false
  private readonly eventId: string
  private loads = 0
  private forget = () => {}

  constructor({ params }: PageProps) {
    // The previous list may have loaded the event already.
    this.event = eventOf(params)
    this.eventId = String(params.eventId ?? this.event?.id ?? '')
    makeAutoObservable<this, 'eventId' | 'loads' | 'forget'>(
      this,
      { event: observableRef, eventId: false, loads: false, forget: false },
      { autoBind: true },
    )
  }

  /** Loads now, and again when the app returns from the background. */
  fetch(): void {
    this.dispose()
    let wasAway = false
    this.forget = reaction(
      () => appStore.appState,
      (state) => {
        if (state === AppStateTypes.background) wasAway = true
        else if (state === AppStateTypes.active && wasAway) {
          wasAway = false
          void this.load()
        }
      },
    )
    this.event?.subscribe(SUBSCRIPTION_TYPES.full)
    void this.load()
  }

  async load(): Promise<void> {
    const load = ++this.loads
    this.isLoading = true
    this.hasFailed = false
    try {
      const [event] = await core.sports.getEvents({
        filters: [{ field: 'id', values: [this.eventId] }],
        options: { sort: 'eventTime' },
      })
      // The page was left or reloaded: a stale reply must not subscribe.
      if (load !== this.loads) return
      runInAction(() => (this.event = event ?? this.event))
      this.event?.subscribe(SUBSCRIPTION_TYPES.full)
      if (this.event && Globals.Features('eventPage.buildABet.enabled')) betBuilderStore.setEvent(this.event)
    } catch (error) {
      if (load !== this.loads) return
      devWarn('An event could not be loaded', error)
      runInAction(() => (this.hasFailed = true))
    } finally {
      if (load === this.loads) runInAction(() => (this.isLoading = false))
    }
  }

  dispose(): void {
    this.loads += 1
    this.forget()
  }
}
