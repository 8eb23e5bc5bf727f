/*
 * Loads outrights for a sport or competition and keeps them with their loading and error state.
 * Changed props lead either to a new request or merely to a new filtering of the events already
 * held.
 */
import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { core, type EventNode } from '@/core'
import { devWarn } from '@/platform/devWarn'

export interface OutrightCouponsProps {
  sport?: string | undefined
  /** Limits the list to this competition. */
  compId?: string | undefined
  /** The containing page's route. It may end with a competition id. */
  route?: string
}

/** The outrights (such as the league winner) of one sport or competition. */
export class OutrightCouponsPM {
  events: readonly EventNode[] = []
  loading = true
  hasFailed = false
  /** A late answer never replaces a newer one. */
  private requests = 0

  constructor(public props: OutrightCouponsProps) {
    makeAutoObservable<this, 'requests'>(
      this,
      { props: observableRef, events: observableRef, requests: false },
      { autoBind: true },
    )
  }

  get outrights(): readonly EventNode[] {
    const last = this.props.route?.split('/').at(-1) ?? ''
    // A route ending in "/123" keeps only events of competition "123". An empty or non-numeric
    // last part gives 0 or NaN, and then all events stay.
    return Number(last) ? this.events.filter(({ compId }) => compId === last) : this.events
  }

  fetch(): void {
    void this.load()
  }

  update(props: OutrightCouponsProps): void {
    const { sport, compId } = this.props
    this.props = props
    // A changed route needs no request, since outrights is computed from the observable props.
    if (props.sport !== sport || props.compId !== compId) void this.load()
  }

  async load(): Promise<void> {
    // If request 2 starts while 1 is pending, the answer to 1 finds the counter at 2 and is
    // dropped; loading stays true until 2 ends.
    const request = ++this.requests
    const { sport, compId } = this.props
    this.loading = true
    this.hasFailed = false
    let events: EventNode[] | undefined
    try {
      events = await core.sports.getEvents({
        filters: [
          { field: 'isInplay', value: 'false' },
          { field: 'outright', value: 'true' },
          { field: 'displayed', value: 'true' },
          ...(compId ? [{ field: 'compId' as const, value: compId }] : []),
        ],
        sort: compId ? 'eventTime' : 'compWeighting',
        ...(sport && { sports: [sport] }),
      })
    } catch (error) {
      devWarn('Outrights could not be loaded', error)
    }
    if (request !== this.requests) return
    // Code after an await is outside the action that load started in, so it needs its own.
    runInAction(() => {
      this.loading = false
      this.hasFailed = !events
      // After a failure the earlier events stay.
      if (events) this.events = events
    })
  }
}
