/*
 * Shows the chosen period in a button and opens a modal calendar to change it. All state lives in
 * `DateRangePickerPM`; the view reads its values and passes presses on to its methods. The first
 * day pressed is kept as pending, which leaves the calendar without an end date, so that the next
 * press can complete the range. Completing it stores the range, closes the layer and reports to
 * the owner. "Lifetime" takes the same last steps without any day being pressed.
 */
import { Globals } from '@/base/Globals'
import { presenter } from '@/ui/binding/presenter'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'
import { themed } from '@/ui/theme/themedComponent'
import { Calendar } from './Calendar'
import { DateRangePickerPM } from './DateRangePickerPM'

/**
 * Lists the two colour props that are given theme tokens below, as they lie outside `style`.
 */
const ThemedDateRangePicker = themed(Calendar, ['selectedDayColor', 'selectedDayTextColor'])

/** The period field of the history screens. A press opens a calendar. */
export const DateRangePicker = presenter(
  DateRangePickerPM,
  function DateRangePicker({ pm, small, minDate, maxDate, lifetimeRangeSupport }) {
    // Names both the layer and, after the current period, the button. That period comes from the
    // committed range, so it stays unchanged while a first day is pending. "Lifetime" also depends
    // on `minDate`, because `dayjs(undefined)` means the current moment and the range would have
    // no real beginning.
    const title = Globals.translate('date_range.choose')
    return (
      <>
        <ThemedButton
          accessibilityLabel={`${pm.selectedDateRangeDispalyValue}, ${title}`}
          hitSlop={small ? { top: 7, bottom: 7 } : { top: 2, bottom: 2 }}
          onPress={pm.onDatePickerClick}
          style={[styles.field, small && styles.smallField]}
        >
          <ThemedView style={[styles.iconBox, small && styles.smallIconBox]}>
            <ThemedEntypoIcon name="calendar" size={small ? 16 : 20} style={styles.icon} />
          </ThemedView>
          <ThemedText style={[styles.value, small ? styles.smallValue : styles.wideValue]}>
            {pm.selectedDateRangeDispalyValue}
          </ThemedText>
        </ThemedButton>
        <ModalLayer
          visible={pm.showDatePicker}
          backdrop="shade"
          animationType="fade"
          accessibilityLabel={title}
          onRequestClose={pm.onCloseDateRangePickerModal}
        >
          <ThemedScrollView style={styles.sheet}>
            <ThemedView style={styles.controls}>
              <Control label={Globals.translate('forms.close')} onPress={pm.onCloseDateRangePickerModal} />
              {lifetimeRangeSupport && minDate !== undefined && (
                <Control label={Globals.translate('date_range.lifetime')} onPress={pm.onLifetimeDateRange} />
              )}
            </ThemedView>
            <ThemedDateRangePicker
              allowRangeSelection
              selectedStartDate={pm.selectedFromDate}
              selectedEndDate={pm.selectedToDate}
              selectedDayColor="@selectedDateRangeBackground"
              selectedDayTextColor="@selectedDayText"
              minDate={minDate}
              maxDate={maxDate}
              onDateChange={pm.onDateChange}
            />
          </ThemedScrollView>
        </ModalLayer>
      </>
    )
  },
)

/**
 * The visible label doubles as the button's accessible name, by which the tests find "Close" and
 * "Lifetime".
 */
function Control({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <ThemedButton onPress={onPress} style={styles.control}>
      <ThemedText style={styles.controlText}>{label}</ThemedText>
    </ThemedButton>
  )
}

/**
 * The field heights belong with the `hitSlop` values above: 40 + 2 + 2 and 30 + 7 + 7 both give a
 * touch height of 44, so change them together. `flexGrow: 0` keeps the sheet as tall as its
 * content, where a scroll view would otherwise fill the space.
 */
const styles = createStyle({
  field: {
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: '@dark7',
    borderRadius: 6,
    backgroundColor: '@dateRangeBackground',
  },
  smallField: { height: 30, alignSelf: 'flex-start' },
  iconBox: { width: 40, alignItems: 'center' },
  smallIconBox: { width: 30 },
  icon: { color: '@dateRangeIconColor' },
  value: { fontWeight: '600', color: '@dateRangeText' },
  wideValue: { flex: 1, fontSize: 14 },
  smallValue: { minWidth: 175, paddingRight: 8, fontSize: 12 },
  sheet: { flexGrow: 0, margin: 8, marginTop: 40, borderRadius: 6, backgroundColor: '@dark1' },
  // The brand's text for these controls is dark.
  controls: { flexDirection: 'row', justifyContent: 'space-between', backgroundColor: '@light1' },
  control: { height: 48, paddingHorizontal: 20, justifyContent: 'center' },
  controlText: { fontSize: 14, fontWeight: '600', color: '@dateRangeControlsText' },
})
