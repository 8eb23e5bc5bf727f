/*
 * Draws one league's outright markets under a strip of tabs for the other leagues in the widget.
 * The widget model owns the selection: a tab press goes to its setSelected, and the observer draws
 * again with the newly selected competition. LeagueOutrightsView gets that competition's sport and
 * id, and an OutrightCouponsPM loads the events for them. A widget without paths first gets the
 * current sport as its path, in an effect, so the view has to be mounted for that to happen.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { tabsWidgetStyles } from '@/cms/widgets/tabs/tabsWidgetStyles'
import { oneRow } from '@/cms/widgets/widgetRenderer'
import { core, type CompetitionNode, type LeagueScheduleWidget } from '@/core'
import { IconsTabs } from '@/sports/lists/IconsTabs'
import { ListTitle } from '@/sports/lists/ListTitle'
import { OutrightMarkets } from '@/sports/outright/OutrightScreen'
import { presenter } from '@/ui/binding/presenter'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { OutrightCouponsPM } from './OutrightCouponsPM'
import { OutrightsState } from './OutrightCouponsView'

/** One league's outrights with all their markets, and tabs for the other leagues. */
export const LeagueScheduleWidgetView = observer(function LeagueScheduleWidgetView({
  widget,
}: {
  widget: LeagueScheduleWidget
}) {
  const { paths, selected, competitions, setSelected, props } = widget
  // Does nothing once paths is set, so a configured path isn't overwritten. A sport code that the
  // tree doesn't know leaves the widget as it is.
  useEffect(() => {
    const sport = missingSport(widget)
    if (sport) widget.setPath([sport.id])
  }, [widget, paths])

  const emptyMessage = props.emptyContentMessage ? (
    <ThemedText style={styles.empty}>{props.emptyContentMessage}</ThemedText>
  ) : null
  // Needs a selected competition as well as a list of them; otherwise even the title and the tabs
  // are left out.
  if (!selected || !competitions.length) return emptyMessage
  return (
    <ThemedView style={styles.widget}>
      {props.title ? (
        <ListTitle
          text={props.title}
          isHighlighted={widget.isHighlighted}
          size={Variables.LeagueSchedule.title.fontSize}
        />
      ) : null}
      {competitions.some(({ id }) => id !== selected.id) && (
        <LeagueTabs competitions={competitions} activeLeague={selected.id} changeLeague={setSelected} />
      )}
      {selected.numOutrightEvents > 0 ? (
        <LeagueOutrightsView sport={selected.sport} compId={selected.id} />
      ) : (
        emptyMessage
      )}
    </ThemedView>
  )
})

/** The sport that a widget without paths is about to get. */
const missingSport = ({ paths }: LeagueScheduleWidget) =>
  paths ? undefined : core.sports.tree.getSportByCode(appStore.sport)

/**
 * A widget that still lacks its path counts as having something to show, because the effect that
 * sets the path runs in the mounted view. Without that last condition, a widget with neither
 * competitions nor a message would have nothing to start it.
 */
export const leagueScheduleRows = oneRow(
  LeagueScheduleWidgetView,
  ({ widget }) => widget.competitions.length || widget.props.emptyContentMessage || missingSport(widget),
)

interface LeagueTabsProps {
  competitions: readonly CompetitionNode[]
  activeLeague: string
  changeLeague: (id: string) => void
}

/**
 * A competition's id serves as both the id and the code of its tab. The id that comes back on a
 * press is turned into a string, the type that changeLeague takes.
 */
const LeagueTabs = observer(function LeagueTabs({ competitions, activeLeague, changeLeague }: LeagueTabsProps) {
  return (
    <ThemedView style={tabsWidgetStyles.bar}>
      <IconsTabs
        tabs={competitions.map(({ id, name }) => ({ id, code: id, name }))}
        selected={activeLeague}
        onClick={(id) => changeLeague(String(id))}
        useSeperator={Boolean(Globals.Features('widgets.tabs.separator'))}
        tabStyles={[tabsWidgetStyles.tab, tabsWidgetStyles.flexTab, styles.tab]}
        selectedTabStyles={[tabsWidgetStyles.selectedTab, styles.selectedTab]}
        labelStyles={[tabsWidgetStyles.label, styles.league]}
      />
    </ThemedView>
  )
})

/**
 * No route is passed to the model here, so pm.outrights narrows the events by isDisplayed alone.
 * The filter on compId keeps another league's events out, and isEmpty follows the filtered list,
 * not the loaded one.
 */
const LeagueOutrightsView = presenter(OutrightCouponsPM, function LeagueOutrightsView({ pm, compId }) {
  const outrights = pm.outrights.filter((event) => event.compId === compId)
  return (
    <OutrightsState pm={pm} isEmpty={!outrights.length}>
      {outrights.map((outright) => (
        <ThemedView key={outright.id} style={styles.markets}>
          <ThemedText accessibilityRole="header" style={styles.outright}>
            {outright.name}
          </ThemedText>
          <OutrightMarkets outright={outright} />
        </ThemedView>
      ))}
    </OutrightsState>
  )
})

const styles = createStyle({
  widget: { backgroundColor: '@leagueScheduleWidgetBackground' },
  tab: { backgroundColor: '@sportsTabsNoIcon' },
  selectedTab: { backgroundColor: '@sportsTabsSelected' },
  markets: { backgroundColor: '@outrightBackground' },
  league: { color: '@sportsTabsColor' },
  outright: { marginHorizontal: 12, marginVertical: 8, fontSize: 14, lineHeight: 20, fontWeight: '600', color: '@bc1' },
  empty: { padding: 16, fontSize: 14, lineHeight: 20, textAlign: 'center', color: '@noEventsFoundText' },
})
