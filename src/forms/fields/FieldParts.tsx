import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import type { ColorValue } from 'react-native'
import { Globals } from '@/base/Globals'
import type { BoundField } from '@/forms/BoundField'
import { FieldError } from '@/ui/controls/fields/TextField'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { themed } from '@/ui/theme/themedComponent'
import { FieldLabelText } from './FieldLabelText'

const Label = themed(FieldLabelText)

/** Never wraps onto a line of its own. */
export function RequiredMarker({ required }: { required?: boolean }) {
  return required ? <ThemedText style={styles.required}>{'\u00a0*'}</ThemedText> : null
}

export function FieldDisclaimer({ translationTerm }: { translationTerm: string }) {
  return (
    <ThemedView style={styles.disclaimer}>
      <ThemedEntypoIcon name="info-with-circle" size={14} style={styles.disclaimerIcon} />
      <ThemedText style={styles.disclaimerText}>{translationTerm}</ThemedText>
    </ThemedView>
  )
}

interface FieldShellProps {
  field: BoundField
  /** The control's id. */
  id: string
  label?: string
  labelColor?: ColorValue
  errorColor?: ColorValue
  required?: boolean
  showColon?: boolean
  /** Shown even for brands that put labels inside the fields. */
  keepsLabel?: boolean
  disclaimer?: string
  /** Draws the disclaimer in the owner's way. */
  renderDisclaimer?: (text: string) => ReactNode
  /** Replaces the field's own error. */
  message?: string
  children: ReactNode
}

/** The label above a control and the messages below it. */
export const FieldShell = observer(function FieldShell({
  field,
  id,
  label,
  disclaimer,
  renderDisclaimer = (text) => <FieldDisclaimer translationTerm={text} />,
  message = field.message,
  children,
  ...props
}: FieldShellProps) {
  const refusal = field.refusal
  return (
    <ThemedView style={styles.field}>
      {label && (props.keepsLabel || !Globals.Features('registration.noLabel')) ? (
        <Label htmlFor={id} style={[styles.label, props.labelColor ? { color: props.labelColor } : null]}>
          {label}
          <RequiredMarker required={props.required} />
          {props.showColon && ':'}
        </Label>
      ) : null}
      {children}
      <ThemedView id={messageId(id)}>
        {message ? <FieldError text={message} color={props.errorColor} /> : null}
        {refusal ? <FieldError text={refusal} color={props.errorColor} /> : null}
        {disclaimer ? renderDisclaimer(disclaimer) : null}
      </ThemedView>
    </ThemedView>
  )
})

/** The id of a control's hint and error messages. */
export const messageId = (id: string) => `${id}-message`

const styles = createStyle({
  field: { marginBottom: 16 },
  label: {
    marginBottom: 6,
    fontSize: 12,
    lineHeight: 16,
    fontWeight: '@formInputLabelFontWeight',
    color: '@formInputLabelColor',
  },
  // As tall as a label, to align with a neighbouring field.
  required: { fontSize: 12, lineHeight: 16, color: '@formRequiredText' },
  disclaimer: { flexDirection: 'row', gap: 5, marginTop: 6 },
  disclaimerIcon: { color: '@fieldDisclaimerIconColor' },
  disclaimerText: { flexShrink: 1, fontSize: 12, lineHeight: 16, color: '@fieldDisclaimerTextColor' },
})
