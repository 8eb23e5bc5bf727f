/*
 * Renders one line with the current time and its zone in brackets. The time and the label are
 * found separately, so an override of the label changes the text in brackets but not the hour
 * shown.
 */
import { observer } from 'mobx-react-lite'
import type { ColorValue } from 'react-native'
import { Globals } from '@/base/Globals'
import { core } from '@/core'
import { device } from '@/platform/device'
import { displayTime } from '@/ui/format/displayTime'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'

/** The zone label from the features, else the device's. */
function zoneLabel(): string {
  const [override] = Object.values(Globals.Features('timeZoneOverride') ?? {})
  // With `||` an empty override also falls through to the next source.
  return override || Globals.Features('fixTimeZone') || (new Intl.DateTimeFormat().resolvedOptions().timeZone ?? '')
}

interface HeaderClockProps {
  color?: ColorValue
  marginBottom?: number
}

/** The time of day, to the second. */
export const HeaderClock = observer(function HeaderClock({ color, marginBottom }: HeaderClockProps) {
  // The value is not used. Reading it makes the observer render again as the ticker advances,
  // which `Date.now()` alone can't do.
  void core.ticker._elapsedTime
  // Without an argument `displayTime` would take the server's time.
  const time = displayTime(Date.now()).format(Globals.Features('dateTimeFormat'))
  return (
    <ThemedView style={[styles.container, { marginBottom: marginBottom ?? (device.isIos ? 34 : 0) }]}>
      <ThemedText numberOfLines={1} style={[styles.text, color !== undefined && { color }]}>
        {time} ({zoneLabel()})
      </ThemedText>
    </ThemedView>
  )
})

const styles = createStyle({
  container: { width: '100%', alignItems: 'center', backgroundColor: '@headerLiveTimeBackground' },
  text: { fontSize: 10, lineHeight: 14, color: '@headerLiveTime' },
})
