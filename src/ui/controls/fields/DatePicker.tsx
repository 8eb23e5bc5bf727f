/*
 * Shows a date string in a field and lets the user replace it through a calendar in a modal layer.
 * The string is parsed to mark the current day in the calendar. A pressed day is held here as a
 * draft and reaches the owner, formatted as a string again, when it is confirmed. Cancelling or
 * dismissing the layer drops the draft.
 */
import dayjs, { type Dayjs } from 'dayjs'
import customParseFormat from 'dayjs/plugin/customParseFormat'
import { useState } from 'react'
import { Text, View, type StyleProp, type ViewStyle } from 'react-native'
import { Touchable } from '@/ui/controls/Touchable'
import { Icon } from '@/ui/icons/Icon'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { themed } from '@/ui/theme/themedComponent'
import { Calendar, type Day } from './Calendar'
import { FieldFrame, type FieldFrameProps } from './FieldFrame'

// Without this plugin dayjs ignores the format argument, and the strict parsing below would not
// work.
dayjs.extend(customParseFormat)

const Box = themed(View)
const Label = themed(Text)
const Press = themed(Touchable)

interface DatePickerProps {
  /** The date as a string in `format`; empty when unset. */
  date?: string
  /**
   * Used both to read `date` and to write the reported value, so the owner can pass the reported
   * string straight back.
   */
  format?: string
  onDateChange: (date: string) => void
  /**
   * Limits what the calendar offers; the `date` passed in is not checked against it.
   */
  minDate?: Day
  maxDate?: Day
  placeholder?: string
  disabled?: boolean
  /** Marks the field as invalid; the message is shown elsewhere. */
  wrong?: boolean
  confirmBtnText?: string
  cancelBtnText?: string
  accessibilityLabel?: string
  /** A disabled field has no icon. */
  icon?: 'plain' | 'branded' | 'none'
  style?: StyleProp<ViewStyle>
  frameStyle?: FieldFrameProps['style']
}

/** A date field that opens a calendar. */
export function DatePicker(props: DatePickerProps) {
  const { date = '', format = 'MM/DD/YYYY', placeholder = format, disabled, accessibilityLabel, icon } = props
  const [open, setOpen] = useState(false)
  // The draft day. It is set directly by the calendar, whose second argument, the kind, can be
  // ignored: without range selection every press is reported as a start.
  const [chosen, setChosen] = useState<Dayjs>()
  // Strict parsing needs an exact match: with MM/DD/YYYY, "03/04/2024" is accepted and "3/4/2024"
  // is not. Text that fails is still shown in the field, but no day is marked in the calendar.
  const written = dayjs(date, format, true)
  const held = written.isValid() ? written : undefined
  // Clearing the draft makes the next opening start from the owner's date again.
  const close = () => {
    setOpen(false)
    setChosen(undefined)
  }
  const confirm = () => {
    // Confirming without having pressed a day reports nothing and just closes.
    if (chosen) props.onDateChange(chosen.format(format))
    close()
  }
  return (
    <Touchable
      accessibilityLabel={accessibilityLabel}
      accessibilityValue={{ text: date || placeholder }}
      disabled={disabled}
      onPress={() => setOpen(true)}
      style={props.style}
    >
      <FieldFrame
        state={disabled ? 'disabled' : props.wrong ? 'wrong' : open ? 'writing' : 'idle'}
        style={props.frameStyle}
      >
        <Label style={[styles.value, (disabled || !date) && styles.faint]}>{date || placeholder}</Label>
        {!disabled && icon !== 'none' && (
          <Icon
            name="calendar"
            size={20}
            color={desiredSkinTheme[icon === 'branded' ? 'goldText' : 'light2']}
            style={atEnd}
          />
        )}
      </FieldFrame>
      <ModalLayer
        visible={open}
        backdrop="shade"
        animationType="none"
        accessibilityLabel={accessibilityLabel}
        onRequestClose={close}
      >
        <Box style={styles.middle}>
          <Box style={styles.sheet}>
            <Calendar
              selectedStartDate={chosen ?? held}
              minDate={props.minDate}
              maxDate={props.maxDate}
              onDateChange={setChosen}
            />
            <Box style={styles.answers}>
              <Press onPress={close} style={styles.answer}>
                <Label style={styles.cancel}>{props.cancelBtnText ?? 'Cancel'}</Label>
              </Press>
              <Press onPress={confirm} style={styles.answer}>
                <Label style={styles.confirm}>{props.confirmBtnText ?? 'Confirm'}</Label>
              </Press>
            </Box>
          </Box>
        </Box>
      </ModalLayer>
    </Touchable>
  )
}

const atEnd = { marginHorizontal: 12 }

/**
 * `middle` covers the layer but takes no presses itself, so a press beside the sheet goes to
 * whatever lies behind it.
 */
const styles = createStyle({
  value: { flex: 1, paddingLeft: 14, fontSize: 16, color: '@formDatePickerDateText' },
  faint: { color: '@formDatePickerPlaceHolderColor' },
  middle: { flex: 1, justifyContent: 'center', padding: 12, pointerEvents: 'box-none' },
  sheet: { borderRadius: 6, backgroundColor: '@dark1' },
  answers: { flexDirection: 'row' },
  answer: { flex: 1, height: 48, alignItems: 'center', justifyContent: 'center' },
  cancel: { fontSize: 16, fontWeight: '600', color: '@formDatePickerCancelText' },
  confirm: { fontSize: 16, fontWeight: '600', color: '@formDatePickerConfirmText' },
})
