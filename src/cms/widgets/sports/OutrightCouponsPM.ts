import { makeAutoObservable, observableRef } from 'mobx'
import { Resource } from '@/base/Resource'
import { core, type EventNode } from '@/core'

export interface OutrightCouponsProps {
  sport?: string | undefined
  /** Limits the list to this competition. */
  compId?: string | undefined
  /** The containing page's route. That of a competition has its id, before the name of an inline tab. */
  route?: string
}

/** The outrights (such as the league winner) of one sport or competition. */
export class OutrightCouponsPM {
  readonly events = new Resource(fetchOutrights, { isPublic: true })

  constructor(public props: OutrightCouponsProps) {
    makeAutoObservable(this, { props: observableRef }, { autoBind: true })
  }

  get outrights(): readonly EventNode[] {
    const only = this.props.route?.split('/').findLast(Number)
    return (this.events.value ?? []).filter(({ compId, isDisplayed }) => isDisplayed && (!only || compId === only))
  }

  fetch(): void {
    void this.events.load(this.props.sport, this.props.compId)
  }

  update(props: OutrightCouponsProps): void {
    const { sport, compId } = this.props
    this.props = props
    if (props.sport !== sport || props.compId !== compId) this.fetch()
  }
}

function fetchOutrights(sport: string | undefined, compId: string | undefined): Promise<EventNode[]> {
  return core.sports.getEvents({
    filters: [
      { field: 'isInplay', value: 'false' },
      { field: 'outright', value: 'true' },
      { field: 'displayed', value: 'true' },
      ...(compId ? [{ field: 'compId' as const, value: compId }] : []),
    ],
    sort: compId ? 'eventTime' : 'compWeighting',
    ...(sport && { sports: [sport] }),
  })
}
