import { makeObservable, observable, observableRef, runInAction } from 'mobx'
import { tree } from '@/core/sports/tree'
import type { CompetitionNode } from '@/core/sports/treeNodes'
import { CmsWidgetModel } from './CmsWidgetModel'

/** The leagues below some nodes of the tree that have outrights, one of them chosen. */
export class LeagueScheduleWidget extends CmsWidgetModel<'leagueSchedule'> {
  /** Ids from the sport down. Nothing until the page or the widget's view names some. */
  paths: readonly string[] | undefined = this.props.paths
  private chosen = ''

  constructor(...given: ConstructorParameters<typeof CmsWidgetModel<'leagueSchedule'>>) {
    super(...given)
    makeObservable<this, 'chosen'>(this, { paths: observableRef, chosen: observable })
  }

  get isHighlighted(): boolean {
    return this.props.isHighlighted ?? false
  }

  get competitions(): CompetitionNode[] {
    const { paths = [] } = this
    return tree.Competitions.filter(
      ({ path, numOutrightEvents }) =>
        numOutrightEvents > 0 && paths.some((beginning) => `${path}:`.startsWith(`${beginning}:`)),
    )
  }

  get selected(): CompetitionNode | undefined {
    return tree.competitions.get(this.chosen) ?? this.competitions[0]
  }

  setPath = (ids: readonly string[]): void => {
    runInAction(() => (this.paths = ids))
  }

  setSelected = (competitionId: string | number): void => {
    runInAction(() => (this.chosen = String(competitionId)))
  }

  protected override async load(): Promise<void> {
    await tree.ready()
  }
}
