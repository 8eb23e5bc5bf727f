import { makeAutoObservable } from 'mobx'
import { Globals } from '@/base/Globals'
import { onLongAbsence } from '@/base/lifecycle'
import { Resource } from '@/base/Resource'
import type { ParamsOf } from '@/base/routeTable'
import { betBuilderStore } from '@/betslip/betBuilderStore'
import { core, type EventNode } from '@/core'
import { SUBSCRIPTION_TYPES } from '@/net/SUBSCRIPTION_TYPES'
import { eventOf } from './eventOf'

/** Loads the page's event and subscribes to all its markets. */
export class EventDetailPM {
  /** Null when the server has no such event. */
  readonly lookup = new Resource(() => this.findEvent(), {
    isPublic: true,
    onValue: (event) => event && this.follow(event),
  })
  private readonly passedEvent: EventNode | undefined
  private readonly eventId: string

  constructor({ params }: { params: Partial<ParamsOf<'DETAILED_EVENT_VIEW'>> }) {
    // The previous list may have loaded the event already.
    this.passedEvent = eventOf(params)
    this.eventId = String(params.eventId ?? this.passedEvent?.id ?? '')
    makeAutoObservable<this, 'eventId' | 'passedEvent'>(
      this,
      { eventId: false, passedEvent: false },
      { autoBind: true },
    )
  }

  get event(): EventNode | undefined {
    return this.lookup.value ?? this.passedEvent
  }

  fetch(): void {
    if (this.event) this.follow(this.event)
    void this.lookup.load()
  }

  mount() {
    return onLongAbsence.add(this.lookup.reload)
  }

  dispose(): void {
    // An answer that comes after the page was left must not subscribe anything.
    this.lookup.cancel()
  }

  private follow(event: EventNode): void {
    event.subscribe(SUBSCRIPTION_TYPES.full)
    const mayCombine = !event.outright && !event.isRacing
    if (mayCombine && Globals.Features('eventPage.buildABet.enabled')) betBuilderStore.setEvent(event)
  }

  private async findEvent(): Promise<EventNode | null> {
    const [event] = await core.sports.getEvents({
      filters: [{ field: 'id', values: [this.eventId] }],
      options: { sort: 'eventTime' },
    })
    return event ?? this.event ?? null
  }
}
