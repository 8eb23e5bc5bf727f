import { makeAutoObservable, runInAction } from 'mobx'
import type { PageProps } from '@/base/routeTable'
import { WIDGET_TYPES } from '@/cms/widgets/WIDGET_TYPES'
import { core, type CategoryNode, type CompetitionNode, type SportsWidget } from '@/core'
import { firstWidgets } from './CmsPagePM'

/** By competition, so that a list keeps its events when the tree changes and between visits. */
const lists = new Map<string, SportsWidget>()

/** The competitions of a country, each with a list of its events. */
export class CountryPM {
  /** The lists are from an earlier visit, and are loading again. */
  isRefreshing: boolean

  constructor(private props: PageProps<'COUNTRY'>) {
    this.isRefreshing = this.widgets.some(({ initialized }) => initialized)
    makeAutoObservable<this, 'props'>(this, { props: false })
  }

  get country(): CategoryNode | undefined {
    return core.sports.tree.categories.get(String(this.props.params.countryId ?? ''))
  }

  get widgets(): SportsWidget[] {
    const competitions = this.country?.competitions ?? []
    return competitions
      .filter(({ numEventsDisplayed, numOutrightEvents }) => numEventsDisplayed > numOutrightEvents)
      .map((competition) => this.listOf(competition))
  }

  /** Lists further down load when they near the viewport, which takes a moment longer. */
  fetch(): void {
    const due = this.widgets.filter(({ initialized }, place) => initialized || place < firstWidgets)
    void Promise.all(due.map(({ reload }) => reload())).then(() => runInAction(() => (this.isRefreshing = false)))
  }

  private listOf({ id, path, url }: CompetitionNode): SportsWidget {
    const known = lists.get(id)
    if (known) return known
    const props = { tilespan: 3, title: '', path: [path], ignoreCache: true, displayType: 'list' }
    const list = new core.cms.widgets.SportsWidget(props, WIDGET_TYPES.SPORTS, url)
    lists.set(id, list)
    return list
  }
}
