import { makeAutoObservable } from 'mobx'
import type { PageProps } from '@/base/routeTable'
import { WIDGET_TYPES } from '@/cms/widgets/WIDGET_TYPES'
import { core, type CategoryNode, type CompetitionNode, type SportsWidget } from '@/core'
import { firstWidgets } from './CmsPagePM'

/** The competitions of a country, each with a list of its events. */
export class CountryPM {
  /** Cached per competition, so that a list keeps its events when the tree changes. */
  private lists = new Map<string, SportsWidget>()

  constructor(private props: PageProps<'COUNTRY'>) {
    makeAutoObservable<this, 'lists' | 'props'>(this, { props: false, lists: false })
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
    for (const widget of this.widgets.slice(0, firstWidgets)) void widget.initialize()
  }

  private listOf({ id, path, url }: CompetitionNode): SportsWidget {
    const known = this.lists.get(id)
    if (known) return known
    const props = { tilespan: 3, title: '', path: [path], ignoreCache: true, displayType: 'list' }
    const list = new core.cms.widgets.SportsWidget(props, WIDGET_TYPES.SPORTS, url)
    this.lists.set(id, list)
    return list
  }
}
