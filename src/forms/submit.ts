import { showAlert } from '@/ui/overlays/showAlert'
import { isFieldDisplayed } from './formSlots'
import type { FormStore } from './FormStore'
import { optField, registrationSteps } from './registrationSteps'

export interface SubmitProps {
  formStore: FormStore
  /** The registration step; fields of later steps are ignored. */
  currentStep?: number
  skipValidation?: boolean
  disabled?: boolean
  loading?: boolean
  /** Runs on every press, valid or not. */
  onClick?: () => unknown
  onSubmit?: () => unknown
}

/** Submits the form's values, or reports what is missing. */
export function submit(props: SubmitProps): void {
  const { formStore, onClick, onSubmit } = props
  // Guards against a double submit.
  if (props.disabled || props.loading) return
  onClick?.()
  // Shows all errors. Earlier server errors don't block: the server checks again.
  if (!props.skipValidation) formStore.validate()
  if (props.skipValidation || isComplete(props)) return void onSubmit?.()
  // The alert returns the focus to the field.
  formStore.focusFirstInvalid()
  showAlert('Error', 'Please complete or correct all the mandatory fields', [{ text: 'OK' }], true)
}

function isComplete({ formStore, currentStep }: SubmitProps): boolean {
  if (!currentStep) return formStore.formIsValid
  const { regSteps, MAX_STEP } = registrationSteps
  const passed = regSteps.slice(0, currentStep).flatMap(({ fields }) => fields)
  const asked = passed.filter((name) => isFieldDisplayed(name) !== false).map((name) => formStore.fields.get(name))
  if (currentStep < MAX_STEP) return asked.every((record) => record?.valid)
  // The final submit includes the fields of earlier steps.
  const all = [...asked, formStore.fields.get(optField)]
  return formStore.formIsValid && all.every((record) => record?.valid !== false)
}
