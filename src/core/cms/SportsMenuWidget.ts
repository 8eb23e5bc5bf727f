import { sportCode } from '@/core/sports/sportCode'
import { tree } from '@/core/sports/tree'
import { CmsWidgetModel } from './CmsWidgetModel'

/** The sports that the page names, else all in the tree. */
export class SportsMenuWidget extends CmsWidgetModel<'sportsMenu'> {
  get sports() {
    const codes = this.props.sports?.map(sportCode) ?? tree.Sports.map(({ code }) => code)
    return codes.flatMap((code) => {
      const sport = tree.getSportByCode(code)
      return sport ? { code, isLive: sport.numEventsInplay > 0 } : []
    })
  }

  protected override async load(): Promise<void> {
    await tree.ready()
  }
}
