/*
 * Chooses what a racing widget shows below its title and sport tabs: a skeleton while loading, a
 * message with a retry when there is nothing to show, or else the highlights strip or the
 * schedule. What counts as nothing depends on the layout, so the test for races follows the same
 * choice as the rendering.
 */
import { observer } from 'mobx-react-lite'
import type { SportsWidget } from '@/core'
import { EmptyContentMessage } from '@/sports/lists/EmptyContentMessage'
import { EventsSkeleton } from '@/sports/lists/EventsSkeleton'
import { ListTitle } from '@/sports/lists/ListTitle'
import { SportSelector } from '@/sports/lists/SportSelector'
import { SportsWidgetPM } from '@/sports/lists/SportsWidgetPM'
import { raceDays } from './raceDays'
import { RacingDays } from './RacingDays'
import { RacingHighlights } from './RacingHighlights'

/** A sports widget's races: horizontal cards, or each day's schedule. */
export const RacingWidget = observer(function RacingWidget({ widget }: { widget: SportsWidget }) {
  const { props, events, sports, showTabs, selectedSportCode, onChange } = widget
  const { isDisplayHighLights, displayType, emptyMessage } = new SportsWidgetPM(widget)
  // Sport tabs and day tabs exclude each other. With sport tabs a race five days ahead is listed;
  // with day tabs it belongs to no tab, so if it is the only one the empty message shows.
  const showSportsTabs = showTabs && sports.length > 0
  // The widget keeps finished races and those of any day, which not every layout shows.
  const hasRaces = isDisplayHighLights
    ? events.some(({ isDisplayed }) => isDisplayed)
    : showSportsTabs
      ? events.length > 0
      : raceDays(events).some((day) => day.events.length)
  // Loading is tested first, so a list that is still empty is not reported as having no races.
  return (
    <>
      {props.title ? <ListTitle text={props.title} /> : null}
      {showSportsTabs && (
        <SportSelector type={props.tabsType} sports={sports} activeSport={selectedSportCode} onSportChange={onChange} />
      )}
      {widget._loading ? (
        <EventsSkeleton />
      ) : !hasRaces ? (
        <EmptyContentMessage message={emptyMessage} small onRetry={widget.reload} />
      ) : isDisplayHighLights ? (
        <RacingHighlights events={events} displayType={displayType} />
      ) : (
        <RacingDays events={events} showFilter={!showSportsTabs} pages={widget} />
      )}
    </>
  )
})
