/*
 * Works out what a competition header shows from two sources: the route's params, which win, and
 * the node in the sports tree, which fills the gaps. Both are read afresh by the getters, so an
 * observing view follows a change of params through `update` as well as a tree that loads later.
 */
import { action, makeObservable, observableRef } from 'mobx'
import { Globals } from '@/base/Globals'
import type { PageProps } from '@/base/routeTable'
import { core, type CompetitionNode } from '@/core'

export type CompetitionHeaderProps = PageProps<'RACING_COMPETITION'>

/** The competition above a page: its names, its tabs and the other competitions of its sport. */
export class CompetitionTabsPM {
  /**
   * Observed by reference: replacing the whole object notifies views, while changing a field
   * inside it would not.
   */
  params: CompetitionHeaderProps['params']

  constructor({ params }: CompetitionHeaderProps) {
    this.params = params
    makeObservable(this, { params: observableRef, update: action })
  }

  update({ params }: CompetitionHeaderProps): void {
    this.params = params
  }

  /**
   * The tree's map is keyed by strings, so a numeric `compId` must be converted or the lookup
   * would miss.
   */
  private get competition(): CompetitionNode | undefined {
    return core.sports.tree.competitions.get(String(this.params.compId))
  }

  /**
   * A route's 'tennis' becomes 'TENNIS', because `competitions` compares this value strictly with
   * the tree's own.
   */
  get sport(): string {
    return this.params.sport?.toUpperCase() ?? this.competition?.sport ?? 'SOCCER'
  }

  get compName(): string {
    return this.params.compName ?? this.competition?.name ?? ''
  }

  get catName(): string {
    return this.params.catName ?? this.competition?.parent.name ?? ''
  }

  /** Both show while the sports tree does not know the competition. */
  get tabs() {
    const { competition, sport } = this
    const { compId } = this.params
    const events = { pageTitle: 'Events', open: () => this.goToComp(compId) }
    const futures = {
      pageTitle: Globals.translate('widgets.outrights.title'),
      open: () => Globals.navigate('COUPONS_VIEW', { sport }),
    }
    // Outright events are included in the displayed count, so Events needs a surplus. Counts of 5
    // and 2 give both tabs, 5 and 5 only futures, 0 and 0 none.
    if (!competition) return [events, futures]
    const { numEventsDisplayed, numOutrightEvents } = competition
    return [...(numEventsDisplayed > numOutrightEvents ? [events] : []), ...(numOutrightEvents ? [futures] : [])]
  }

  get competitions(): CompetitionNode[] {
    return core.sports.tree.Competitions.filter(({ sport }) => sport === this.sport)
  }

  /**
   * An id the tree does not know still navigates, only without names.
   */
  goToComp(compId: string | number): void {
    const { sport } = this
    const chosen = core.sports.tree.competitions.get(String(compId))
    const params = { sport, compId, compName: chosen?.name, catName: chosen?.parent.name }
    Globals.navigate('Competition', params, undefined, `comp_${sport}_${compId}`)
  }
}
