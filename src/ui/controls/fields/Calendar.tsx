/*
 * Draws a grid of days, months or years and reports the day that is pressed. The selection belongs
 * to the owner: a press goes out through `onDateChange`, and the grid lights up differently once
 * the owner passes new selected dates back in. The component itself holds just the month on show
 * and the zoom level. Pressing the heading of the days leads to the years; picking a year leads to
 * its months, and picking a month returns to the days. Each zoom level describes its title, paging
 * step and cells in one table, and the same rendering code serves all three.
 */
import dayjs, { type Dayjs } from 'dayjs'
import { useState } from 'react'
import { Text, View, type ColorValue } from 'react-native'
import { IconButton } from '@/ui/controls/IconButton'
import { Touchable } from '@/ui/controls/Touchable'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { themed } from '@/ui/theme/themedComponent'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'

const Box = themed(View)
const Label = themed(Text)
const Press = themed(Touchable)

export type Day = Dayjs | Date | number | string
export type DayKind = 'START_DATE' | 'END_DATE'

interface CalendarProps {
  /** Two presses select a range: start day, then end day. */
  allowRangeSelection?: boolean
  selectedStartDate?: Day | null
  /**
   * In range mode, a start without an end means that the next press may finish the range.
   */
  selectedEndDate?: Day | null
  /** A start is reported as the start of its day, an end as the end of its day. */
  onDateChange: (date: Dayjs, kind: DayKind) => void
  selectedDayColor?: ColorValue
  selectedDayTextColor?: ColorValue
  /**
   * The limits are inclusive and compared by day. They disable cells but do not stop paging beyond
   * them.
   */
  minDate?: Day
  maxDate?: Day
  style?: ThemedStyleProp
}

/** Pressing the heading zooms out to months, then years, so that a birthday takes only a few presses. */
type Scale = 'days' | 'months' | 'years'

interface Cell {
  key: string
  label: string
  /** For screen readers, when the label alone is not enough. */
  name?: string
  /**
   * First and last day that the cell covers, both inclusive; a day cell has the same value in
   * both.
   */
  from: Dayjs
  to: Dayjs
  onPress: () => void
}

/**
 * Fills five rows of four `wide` cells, and is also the paging step in the years view.
 */
const yearsShown = 20

export function Calendar(props: CalendarProps) {
  const { allowRangeSelection, selectedDayColor, selectedDayTextColor, onDateChange, style } = props
  const start = props.selectedStartDate ? dayjs(props.selectedStartDate) : undefined
  const end = props.selectedEndDate ? dayjs(props.selectedEndDate) : undefined
  const min = props.minDate === undefined ? undefined : dayjs(props.minDate)
  const max = props.maxDate === undefined ? undefined : dayjs(props.maxDate)
  // Read once, so later changes of the selection do not turn the page. With no selection and a
  // `maxDate` of May 10, 2006, the calendar opens on May 2006 instead of a page with every day
  // disabled. The value stays on the first of a month through all later changes, which the blank
  // cells before day 1 rely on.
  const [month, setMonth] = useState(() => (end ?? start ?? (max?.isBefore(dayjs()) ? max : dayjs())).startOf('month'))
  const [view, setView] = useState<Scale>('days')

  const chooseDay = (day: Dayjs) => {
    // The same day may be pressed twice for a range of one day. A day before the start begins a
    // new range, and so does a press when both ends are already set.
    if (allowRangeSelection && start && !end && !day.isBefore(start, 'day')) onDateChange(day.endOf('day'), 'END_DATE')
    else onDateChange(day.startOf('day'), 'START_DATE')
  }
  const isChosen = ({ from }: Cell) =>
    view === 'days' &&
    start !== undefined &&
    (from.isSame(start, 'day') || (end !== undefined && from.isAfter(start, 'day') && !from.isAfter(end, 'day')))
  // A cell is offered if any part of it lies within the limits. With a `minDate` of March 10,
  // 2024, the March cell stays enabled because it ends on the 31st, while the day cell of March 9
  // is disabled.
  const isOffered = ({ from, to }: Cell) => !(min && to.isBefore(min, 'day')) && !(max && from.isAfter(max, 'day'))

  // Aligns the page to a multiple of 20: for 2024 the remainder is 4, so the page shows 2020 to
  // 2039.
  const firstYear = month.year() - (month.year() % yearsShown)
  // `cells` is a function so that just the view on show builds its cells.
  const views: Record<Scale, { title: string; step: [number, 'month' | 'year']; next: Scale; cells: () => Cell[] }> = {
    days: {
      title: month.format('MMMM YYYY'),
      step: [1, 'month'],
      next: 'years',
      cells: () =>
        Array.from({ length: month.daysInMonth() }, (_, index) => {
          const day = month.date(index + 1)
          const name = day.format('MMMM D, YYYY')
          return { key: name, label: String(index + 1), name, from: day, to: day, onPress: () => chooseDay(day) }
        }),
    },
    months: {
      title: month.format('YYYY'),
      step: [1, 'year'],
      next: 'years',
      cells: () =>
        Array.from({ length: 12 }, (_, index) => {
          const from = month.month(index)
          const onPress = () => {
            setMonth(from)
            setView('days')
          }
          return { key: String(index), label: from.format('MMM'), from, to: from.endOf('month'), onPress }
        }),
    },
    years: {
      title: `${firstYear} - ${firstYear + yearsShown - 1}`,
      step: [yearsShown, 'year'],
      next: 'days',
      cells: () =>
        Array.from({ length: yearsShown }, (_, index) => {
          // Without `startOf`, the cell would begin in the month on show: with June on show and a
          // `maxDate` in March 2024, the year 2024 would be disabled.
          const from = month.year(firstYear + index).startOf('year')
          const onPress = () => {
            // Puts back the month that `startOf('year')` reset to January, so that changing the
            // year keeps the month.
            setMonth(from.month(month.month()))
            setView('months')
          }
          return { key: String(index), label: from.format('YYYY'), from, to: from.endOf('year'), onPress }
        }),
    },
  }
  const { title, step, next, cells } = views[view]
  const size = view === 'days' ? styles.day : styles.wide

  return (
    <Box style={[styles.calendar, style]}>
      <Box style={styles.heading}>
        <Turn back onPress={() => setMonth(month.subtract(...step))} />
        <Press onPress={() => setView(next)} style={styles.title}>
          <Label style={styles.titleText}>{title}</Label>
        </Press>
        <Turn onPress={() => setMonth(month.add(...step))} />
      </Box>
      <Box style={styles.cells}>
        {view === 'days' && (
          <>
            {weekdays.map((name) => (
              <Label key={name} style={[styles.day, styles.weekday]}>
                {name}
              </Label>
            ))}
            {Array.from({ length: month.day() }, (_, index) => (
              <Box key={`before ${index}`} style={styles.day} />
            ))}
          </>
        )}
        {cells().map((cell) => {
          const chosen = isChosen(cell)
          const offered = isOffered(cell)
          return (
            <Press
              key={cell.key}
              accessibilityLabel={cell.name}
              accessibilityState={{ selected: chosen, disabled: !offered }}
              aria-pressed={chosen}
              disabled={!offered}
              onPress={cell.onPress}
              style={[size, chosen && { backgroundColor: selectedDayColor ?? desiredSkinTheme.bc1 }]}
            >
              <Label
                style={[
                  styles.text,
                  !offered && styles.notOffered,
                  chosen && { color: selectedDayTextColor ?? 'black', fontWeight: '700' },
                ]}
              >
                {cell.label}
              </Label>
            </Press>
          )
        })}
      </Box>
    </Box>
  )
}

/**
 * Starts on Sunday because `day()` counts from Sunday as 0, and that count gives the number of
 * blanks. March 2024 begins on a Friday, so five blanks put day 1 under "Fr".
 */
const weekdays = ['Su', 'Mo', 'Tu', 'We', 'Th', 'Fr', 'Sa']

function Turn({ back, onPress }: { back?: boolean; onPress: () => void }) {
  return (
    <IconButton
      icon={back ? 'chevron-left' : 'chevron-right'}
      label={back ? 'Earlier' : 'Later'}
      size={20}
      onPress={onPress}
    />
  )
}

const styles = createStyle({
  calendar: { padding: 8, borderRadius: 6, backgroundColor: '@dark1' },
  heading: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, height: 44, alignItems: 'center', justifyContent: 'center' },
  titleText: { fontSize: 16, fontWeight: '700', color: '@white' },
  // As tall as the longest month, so that paging causes no layout shift.
  cells: { minHeight: 7 * 44, flexDirection: 'row', flexWrap: 'wrap', alignContent: 'flex-start' },
  day: { width: `${100 / 7}%`, height: 44, alignItems: 'center', justifyContent: 'center' },
  wide: { width: '25%', height: 52, alignItems: 'center', justifyContent: 'center' },
  weekday: { lineHeight: 44, fontSize: 12, textAlign: 'center', color: '@light2' },
  text: { fontSize: 14, color: '@white' },
  notOffered: { color: '@light3', opacity: 0.5 },
})
