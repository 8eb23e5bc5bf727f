import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Blank } from '@/ui/controls/Blank'
import { displayTime } from '@/ui/format/displayTime'
import { Strip } from '@/ui/layout/Strip'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'

const days = 7
const dayKey = 'YYYY-MM-DD'

type SetDate = (day?: Date) => void

/** Each list's selected day, so that it survives the filter being unmounted by scrolling. */
const chosenDays = new WeakMap<SetDate, string | undefined>()

/** Filters events by today or one of the next six days. A second press clears the filter. */
export const DateFilter = observer(function DateFilter({ setDate }: { setDate: SetDate }) {
  const [chosen, setChosen] = useState(() => chosenDays.get(setDate))
  const today = displayTime().startOf('day')

  function choose(day: string | undefined, start?: Date): void {
    setChosen(day)
    chosenDays.set(setDate, day)
    setDate(start)
  }

  // At midnight the chosen day may leave the strip, and with it the button that ends the filter.
  const isPast = chosen !== undefined && chosen < today.format(dayKey)
  useEffect(() => {
    if (isPast) choose(undefined)
  })

  return (
    <ThemedView style={styles.bar}>
      <Strip contentContainerStyle={{ flexGrow: 1 }}>
        {Array.from({ length: days }, (_, offset) => {
          const day = today.add(offset, 'day')
          const key = day.format(dayKey)
          const isChosen = key === chosen
          return (
            <ThemedButton
              key={key}
              aria-pressed={isChosen}
              style={[styles.day, isChosen && styles.chosenDay]}
              onPress={() => (isChosen ? choose(undefined) : choose(key, day.toDate()))}
            >
              <ThemedText style={[styles.weekday, isChosen && styles.chosenText]}>{day.format('ddd')}</ThemedText>
              <Blank />
              <ThemedText style={[styles.date, isChosen && styles.chosenText]}>{day.format('MM/DD')}</ThemedText>
            </ThemedButton>
          )
        })}
      </Strip>
    </ThemedView>
  )
})

const styles = createStyle({
  bar: { borderBottomWidth: 1, borderBottomColor: '@sportsWidgetBorder' },
  day: { flexGrow: 1, minWidth: 56, height: 48, alignItems: 'center', justifyContent: 'center' },
  chosenDay: { backgroundColor: '@dark5' },
  weekday: { fontSize: 16, lineHeight: 20, fontWeight: '700', color: '@light2' },
  date: { fontSize: 10, lineHeight: 14, color: '@light2' },
  chosenText: { color: '@white' },
})
