import { sportCode } from '@/core/sports/sportCode'
import { tree } from '@/core/sports/tree'
import type { CompetitionNode } from '@/core/sports/treeNodes'
import { CmsWidgetModel } from './CmsWidgetModel'

/** The competitions of one sport, straight from the sports tree. */
export class TreeWidget extends CmsWidgetModel<'tree'> {
  readonly sport = sportCode(this.props.sport ?? '')
  readonly outrights = this.props.outrights ?? false

  /** The competitions that the page names; undefined when it names none. */
  get competitions(): CompetitionNode[] | undefined {
    return this.props.competitions?.flatMap((id) => tree.competitions.get(id) ?? [])
  }

  /** All competitions with events, or with outrights for an outright widget. */
  get leagues(): CompetitionNode[] {
    const leagues = tree.getSportByCode(this.sport)?.competitions ?? []
    return leagues.filter((league) => (this.outrights ? league.numOutrightEvents : league.numEventsDisplayed) > 0)
  }

  protected override async load(): Promise<void> {
    await tree.ready()
  }
}
