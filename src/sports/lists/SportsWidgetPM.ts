import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { core, type CompetitionNode, type SportsWidget } from '@/core'
import { removeSpacesCamelCaseString } from '@/ui/format/texts'

const highlights = new Set(['h1', 'h2', 'h3', 'h4', 'h5', 'h6'])

/** A sports widget's view model. Plain getters, so that observers track the live model. */
export class SportsWidgetPM {
  constructor(readonly widget: SportsWidget) {}

  get title(): string {
    const { title = '' } = this.widget.props
    return title && Globals.translate(`widget.tab.${removeSpacesCamelCaseString(title)}`, title)
  }

  get displayType(): string {
    return this.widget.props.displayType ?? 'tabs'
  }

  get isDisplayHighLights(): boolean {
    return highlights.has(this.displayType)
  }

  get isRacing(): boolean {
    return core.sports.isRacingSport(this.widget.selectedSportCode)
  }

  /** A list without a message vanishes when empty, unless it has tabs or days: a choice among them needs an answer. */
  get emptyMessage(): string | undefined {
    const { emptyContentMessage, showTabs, showDateFilter } = this.widget.props
    return emptyContentMessage || (showTabs || showDateFilter ? Globals.translate('page.empty_hint') : undefined)
  }

  /** The list's only competition, to link to; undefined on that competition's own page. */
  get linkedCompetition(): CompetitionNode | undefined {
    const { competition, horizontalDisplay } = this.widget
    if (horizontalDisplay || String(appStore.params.compId) === competition?.id) return undefined
    return competition
  }
}
