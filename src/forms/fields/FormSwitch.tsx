/*
 * Draws a boolean field as a switch beside a label that can contain links. The label is first
 * brought to one shape, a list of parts, which gives both the switch's accessible name and the
 * visible text. LinkedText turns the parts that have a handler into links. An optional fixed link,
 * the required marker and the colon follow them.
 */
import { Fragment } from 'react'
import { Globals } from '@/base/Globals'
import { formField, type FieldProps } from '@/forms/formField'
import { isHidden } from '@/forms/isHidden'
import { openOutside } from '@/platform/links/openOutside'
import { Switch } from '@/ui/controls/Switch'
import { TextLink } from '@/ui/controls/TextLink'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { FieldShell, RequiredMarker } from './FieldParts'

/** A label fragment, optionally a link. */
export interface LabelPart {
  /**
   * Parts are joined by a space, so the text needs none at its ends.
   */
  text: string
  onPress?: () => void
}

/**
 * The inherited label is taken out because it allows only a string, and an interface can't widen a
 * property that it extends.
 */
export interface FormSwitchProps extends Omit<FieldProps<boolean>, 'label'> {
  label: string | readonly LabelPart[]
  /**
   * Adds a closing link to this address; ignored with inlineLabel.
   */
  hyperlink?: string
  /** The label sits right next to the switch. */
  inlineLabel?: boolean
  /**
   * Adds the translated note below the switch, or nothing if the translation is empty.
   */
  additionalText?: boolean
  /** Links are white instead of the link colour. */
  plainLinks?: boolean
}

/**
 * The label is kept out of the props that go to the shell, since it is drawn beside the switch
 * here.
 */
export const FormSwitch = formField<FormSwitchProps>(function FormSwitch({ field, id, label, hyperlink, ...props }) {
  if (isHidden(props.name)) return null
  // A plain string becomes a single part without a handler, so the code below handles lists only.
  const parts = typeof label === 'string' ? [{ text: label }] : label
  const note = props.additionalText ? Globals.translate('register.acceptNotPEPAcceptedAsterisk') : ''
  // A field without a value shows as off, but that alone writes no false to the form.
  return (
    <FieldShell {...props} field={field} id={id}>
      <ThemedView style={styles.row}>
        <Switch
          accessibilityLabel={parts.map(({ text }) => text).join(' ')}
          value={Boolean(field.value)}
          onValueChange={(isOn) => field.change(isOn)}
          disabled={props.disabled}
        />
        <ThemedText
          style={[
            styles.label,
            props.inlineLabel && styles.inline,
            props.labelColor ? { color: props.labelColor } : null,
          ]}
        >
          {parts.map(({ text, onPress }, index) => (
            <Fragment key={index}>
              {index > 0 && ' '}
              <LinkedText onPress={onPress} isPlain={props.plainLinks}>
                {text}
              </LinkedText>
            </Fragment>
          ))}
          {hyperlink && !props.inlineLabel ? (
            <>
              {' '}
              <LinkedText onPress={() => openOutside(hyperlink)}>here.</LinkedText>
            </>
          ) : null}
          <RequiredMarker required={props.required} />
          {props.showColon && ':'}
        </ThemedText>
      </ThemedView>
      {note ? <ThemedText style={styles.note}>{note}</ThemedText> : null}
    </FieldShell>
  )
})

/**
 * Belongs inside a ThemedText: without a handler it returns the bare string, which React Native
 * accepts only within a text element.
 */
function LinkedText({ children, onPress, isPlain }: { children: string; onPress?: () => void; isPlain?: boolean }) {
  if (!onPress) return children
  return (
    <TextLink onPress={onPress} style={[styles.link, isPlain && [styles.plainLink, Variables.RegistrationFields.link]]}>
      {children}
    </TextLink>
  )
}

const styles = createStyle({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  label: { flex: 1, fontSize: 14, lineHeight: 20, color: '@formInputLabelColor' },
  inline: { flex: 0, flexShrink: 1 },
  link: { fontWeight: '600', textDecorationLine: 'underline', color: '@goldText' },
  plainLink: { color: '@white' },
  note: { marginTop: 4, fontSize: 10, fontStyle: 'italic', color: '@light2' },
})
