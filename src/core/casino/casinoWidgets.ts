import { computed, makeObservable, observable } from 'mobx'
import { CmsWidgetModel } from '@/core/cms/CmsWidgetModel'
import { Repeat } from '@/core/Repeat'
import type { CasinoGameInfo } from '@/core/wire/wireCasino'
import type { WidgetProps } from '@/core/wire/wireCms'
import { casino } from './casino'

// A page holds only the settings of these widgets, since their code is not in the first load. Their views build the
// models from those settings, with an empty route.

/** All widgets share the catalogue, so the retry of one fills the others too. */
const repeat = new Repeat(() => casino.init().catch(() => {}))

class CatalogueWidget<T extends 'casino' | 'heroWidget'> extends CmsWidgetModel<T> {
  override readonly repeat = repeat

  get isReady(): boolean {
    return casino.casinoGames.isLoaded
  }

  protected override async load(): Promise<void> {
    if (!casino.casinoGames.count) await casino.init()
  }
}

export class CasinoWidget extends CatalogueWidget<'casino'> {
  /** Replaces the casino's search text for this widget, so that its results can be drawn ahead. */
  upcomingFilter: string | undefined = undefined

  constructor(props: WidgetProps<'casino'>, type: string, route: string) {
    super(props, type, route)
    makeObservable<this, 'chosen' | 'filter'>(this, {
      upcomingFilter: observable,
      filter: computed,
      chosen: computed,
      games: computed,
    })
  }

  /** In catalogue order, narrowed by the casino's search. */
  get games(): CasinoGameInfo[] {
    return casino.casinoGames.search(this.chosen, this.filter)
  }

  private get filter(): string {
    return this.upcomingFilter ?? casino.searchFilter
  }

  private get chosen(): CasinoGameInfo[] {
    const { widgetType, gameIds, category } = this.props
    const { casinoGames } = casino
    if (widgetType === 'recently') return casinoGames.recentlyPlayed
    if (!gameIds && !category) return casinoGames.flatGames
    const ids = new Set(gameIds ?? casinoGames.idsOf(category ?? ''))
    return casinoGames.flatGames.filter(({ id }) => ids.has(id))
  }
}

export class DoubleRowWidget extends CasinoWidget {}

export class HeroWidget extends CatalogueWidget<'heroWidget'> {
  get game(): CasinoGameInfo | undefined {
    return casino.casinoGames.flatGames.find(({ id }) => id === this.props.gameId)
  }
}
