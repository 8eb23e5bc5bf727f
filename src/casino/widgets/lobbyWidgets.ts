import { CasinoFilterBarWidget } from '@/casino/filterBar/CasinoFilterBarWidget'
import { CasinoSearchAllBar } from '@/casino/search/CasinoSearchAllBar'
import type { WidgetOnPage } from '@/cms/widgets/widgetRegistry'
import { CasinoWidget } from '@/core/casino/casinoWidgets'
import { CasinoWidgetPM } from './CasinoWidgetPM'
import { casinoWidgetRows } from './casinoWidgetRows'
import { DoubleRowWidget } from './DoubleRowWidget'
import { HeroWidget } from './HeroWidget'

/** A games widget is many rows of its page, so its model lives with the widget and not with a view. */
const models = new WeakMap<object, CasinoWidgetPM>()

function games(key: string, { widget }: WidgetOnPage<'casino'>) {
  const pm = models.get(widget) ?? new CasinoWidgetPM(new CasinoWidget(widget.props, widget.type, ''))
  models.set(widget, pm)
  return casinoWidgetRows(key, pm)
}

/** What the casino adds to content pages. */
export const lobbyWidgets = {
  games,
  hero: HeroWidget,
  doubleRow: DoubleRowWidget,
  filterBar: CasinoFilterBarWidget,
  searchAllBar: CasinoSearchAllBar,
}
