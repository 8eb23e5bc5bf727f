/*
 * Draws a button whose press submits a form, with the store and the submit handler taken from its
 * own props or else from the enclosing form. The same press is handed to the store, which can then
 * set it off without the button being touched.
 */
import { useContext, useLayoutEffect } from 'react'
import { Button } from '@/ui/controls/Button'
import { createStyle } from '@/ui/theme/resolveStyle'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { FormContext } from './FormContext'
import type { FormStore } from './FormStore'
import { submit, type SubmitProps } from './submit'

interface FormButtonProps extends Omit<SubmitProps, 'formStore'> {
  title: string
  /** Defaults to the enclosing Form's. */
  formStore?: FormStore
  buttonContainerStyle?: ThemedStyleProp
}

/** Submits the form if it is valid. */
export function FormButton({ title, buttonContainerStyle, ...props }: FormButtonProps) {
  const form = useContext(FormContext)
  const formStore = props.formStore ?? form.formStore
  // Fails while rendering, so a misplaced button shows up before anybody presses it.
  if (!formStore) throw new Error(`The button "${title}" belongs to no form`)
  const press = () => submit({ ...props, formStore, onSubmit: props.onSubmit ?? form.onSubmit })
  // Runs after every render because `press` is a new closure over the current props; a dependency
  // list could leave the store with an outdated one.
  useLayoutEffect(() => formStore.setButton(press))
  return (
    <Button
      label={title}
      busy={props.loading}
      disabled={props.disabled}
      onPress={press}
      style={[styles.button, buttonContainerStyle, props.disabled && styles.disabled]}
      labelStyle={styles.title}
    />
  )
}

const styles = createStyle({
  button: { borderWidth: 0, backgroundColor: '@formButtonBackground' },
  disabled: { backgroundColor: '@formDisabledButtonBackground' },
  title: { color: '@formButtonText' },
})
