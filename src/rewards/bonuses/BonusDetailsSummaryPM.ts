import { makeAutoObservable, observableRef } from 'mobx'
import { Resource } from '@/base/Resource'
import type { Entitlement } from '@/betslip/bonuses/Entitlement'
import { bonusSummary, eventPaths, type BonusSummary } from './bonusSummary'
import { placeName } from './placeName'

export interface BonusDetailsSummaryProps {
  entitlement: Entitlement
  /** Hides the amount and how to qualify. */
  minimal?: boolean
}

export class BonusDetailsSummaryPM {
  /** Of the events that the bonus is for. */
  private readonly places = new Resource(
    async (paths: readonly string[]) =>
      new Map(await Promise.all(paths.map(async (path) => [path, await placeName(path)] as const))),
    { isPublic: true, repeatWhileObserved: true },
  )

  constructor(private props: BonusDetailsSummaryProps) {
    makeAutoObservable<this, 'places' | 'props'>(this, { places: false, props: observableRef }, { autoBind: true })
  }

  get summary(): BonusSummary {
    return bonusSummary(this.props.entitlement.data, this.places.value)
  }

  update(props: BonusDetailsSummaryProps): void {
    this.props = props
    const paths = eventPaths(props.entitlement.bonus)
    if (paths.length) void this.places.loadOnce(paths)
  }
}
