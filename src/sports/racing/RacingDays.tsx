/*
 * Lists races as buttons with their start times, grouped by country and meeting, either one day at
 * a time behind tabs or all days together. The events are split by raceDays, the chosen day's
 * races are grouped by racesByCountry, and each meeting becomes a row of RaceTime buttons that
 * subscribe to their own events. The showFilter prop decides more than the tabs: with it the
 * country headings carry the date, without it the buttons carry the weekday.
 */
import { observer } from 'mobx-react-lite'
import { useContext, useEffect, useState } from 'react'
import type { EventNode } from '@/core'
import { IconsTabs } from '@/sports/lists/IconsTabs'
import { openRace } from '@/sports/lists/openSport'
import { PageContext } from '@/ui/binding/PageContext'
import { LoadMore, type Pages } from '@/ui/feedback/LoadMore'
import { displayTime } from '@/ui/format/displayTime'
import { FlagIcon } from '@/ui/icons/FlagIcon'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { raceDays, racesByCountry, type Meeting } from './raceDays'

interface Props {
  /**
   * Must come by start time, because the check for loading more takes the last one as the latest.
   */
  events: readonly EventNode[]
  /** Shows a tab per day; else the races of all days together. */
  showFilter?: boolean
  /** Where the events come from, if there may be more of them. */
  pages?: Pages
}

/** The meetings of a day, country by country. */
export const RacingDays = observer(function RacingDays({ events, showFilter = true, pages }: Props) {
  // Undefined until a tab is pressed, which shows the first day that has races.
  const [chosen, setChosen] = useState<number>()
  // A day without races gets no tab, so the first tab may be tomorrow's.
  const days = raceDays(events).filter((day) => day.events.length)
  // The selected day may have no races left.
  const shown = days.find(({ value }) => value === chosen) ?? days[0]
  // Without the tabs the events bypass raceDays, so races later than the day after tomorrow are
  // listed too. With tabs and no day left, the list is empty.
  const races = showFilter ? (shown?.events ?? []) : events
  // Number() turns the pressed tab's id back into the number that the strict comparison above
  // needs. As an example for loading more: if the last event loaded is tomorrow's, today is
  // complete, so only tomorrow's tab offers more. With no events, at(-1) is undefined, which the
  // races never include, so nothing is offered.
  return (
    <ThemedView>
      {showFilter && (
        <ThemedView style={styles.days}>
          <IconsTabs
            tabs={days.map(({ value, name }) => ({ id: value, code: value, name }))}
            selected={shown?.value}
            onClick={(value) => setChosen(Number(value))}
            tabStyles={styles.day}
            selectedTabStyles={styles.shownDay}
            labelStyles={styles.dayName}
          />
        </ThemedView>
      )}
      {racesByCountry(races, showFilter).map(({ key, flag, title, comps }) => (
        <ThemedView key={key} style={styles.country}>
          <ThemedView style={styles.heading}>
            <FlagIcon country={flag} size={16} />
            <ThemedText accessibilityRole="header" style={styles.countryName}>
              {title}
            </ThemedText>
          </ThemedView>
          {comps.map((meeting) => (
            <RaceTimesList key={meeting.key} meeting={meeting} showDay={!showFilter} />
          ))}
        </ThemedView>
      ))}
      {/* The races come by time, so only the day of the last one may lack some. */}
      {pages && races.includes(events.at(-1)!) && <LoadMore of={pages} />}
    </ThemedView>
  )
})

/** One meeting's races by start time. `showDay` tells those of several days apart. */
function RaceTimesList({ meeting: { title, events }, showDay }: { meeting: Meeting; showDay: boolean }) {
  // The events arrive already sorted by racesByCountry. Its title is the course name for a single
  // day and the competition's name for all days.
  return (
    <ThemedView style={styles.meeting}>
      <ThemedText numberOfLines={1} style={styles.meetingName}>
        {title}
      </ThemedText>
      <ThemedView style={styles.times}>
        {events.map((event) => (
          <RaceTime key={event.id} event={event} showDay={showDay} />
        ))}
      </ThemedView>
    </ThemedView>
  )
}

/**
 * Observes its own event, so a race that finishes changes its button without a new render of the
 * meeting.
 */
const RaceTime = observer(function RaceTime({ event, showDay }: { event: EventNode; showDay: boolean }) {
  const isOnScreen = useContext(PageContext)
  useEffect(() => {
    // No market types: the button shows only the race's state, no price.
    if (isOnScreen) event.subscribe('market', [])
  }, [event, isOnScreen])
  // A race that is no longer displayed keeps its place in the row, greyed and with a flag, but
  // cannot be pressed.
  const { isDisplayed } = event
  const start = displayTime(event.eventTime)
  const time = start.format('HH:mm')
  // Empty hides the second line and also drops out of the label below.
  const day = showDay ? start.format('ddd') : ''
  // The button shows only a time, as the course stands in the heading above. The label adds the
  // course, as in "14:10 Tue Meadow Park", so that it makes sense when read out alone.
  return (
    <ThemedButton
      accessibilityLabel={[time, day, event.catName].filter(Boolean).join(' ')}
      disabled={!isDisplayed}
      style={[styles.time, !isDisplayed && styles.past]}
      onPress={() => openRace(event)}
    >
      <ThemedView style={styles.start}>
        <ThemedText style={[styles.timeText, !isDisplayed && styles.pastText]}>{time}</ThemedText>
        {day !== '' && <ThemedText style={styles.weekday}>{day}</ThemedText>}
      </ThemedView>
      {!isDisplayed && <ThemedEntypoIcon name="flag" size={12} style={styles.pastText} />}
    </ThemedButton>
  )
})

/**
 * The transparent border of an unselected tab reserves the 2 pixels of the selected one, so that
 * choosing a day changes a colour and moves nothing. Time and weekday take 18 and 14 of the
 * button's height of 44, so both lines fit.
 */
const styles = createStyle({
  days: { borderBottomWidth: 1, borderBottomColor: '@dark4' },
  day: { flexGrow: 1, width: 'auto', height: 44, margin: 0, borderBottomWidth: 2, borderBottomColor: 'transparent' },
  shownDay: { borderBottomColor: '@tabsHeaderButtonActive' },
  dayName: { fontSize: 14, lineHeight: 18, fontWeight: '700' },
  country: { margin: 8, marginBottom: 0, borderRadius: 6, overflow: 'hidden', backgroundColor: '@dark1' },
  heading: {
    height: 36,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    backgroundColor: '@dark3',
  },
  countryName: { fontSize: 14, lineHeight: 18, fontWeight: '700', color: '@white' },
  meeting: { paddingHorizontal: 12, paddingVertical: 10 },
  meetingName: { marginBottom: 6, fontSize: 14, lineHeight: 18, fontWeight: '600', color: '@bc1' },
  times: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  time: {
    minWidth: 62,
    height: 44,
    paddingHorizontal: 8,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    borderRadius: 6,
    backgroundColor: '@dark5',
  },
  timeText: { fontSize: 14, lineHeight: 18, fontWeight: '600', color: '@white' },
  start: { alignItems: 'center' },
  weekday: { fontSize: 10, lineHeight: 14, color: '@light2' },
  past: { backgroundColor: '@dark3' },
  pastText: { fontWeight: '400', color: '@light3' },
})
