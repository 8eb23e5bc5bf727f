import { showAlert } from '@/ui/overlays/showAlert'
import { isFieldDisplayed } from './formSlots'
import type { FormStore } from './FormStore'
import { optField, registrationSteps } from './registrationSteps'

export interface SubmitProps {
  formStore: FormStore
  /** Of the registration: fields of later steps do not count yet. */
  currentStep?: number
  skipValidation?: boolean
  disabled?: boolean
  loading?: boolean
  /** Runs with every press, whatever the form holds. */
  onClick?: () => unknown
  onSubmit?: () => unknown
}

/** Hands on what the form holds, or says what is missing. */
export function submit(props: SubmitProps): void {
  const { formStore, onClick, onSubmit } = props
  // A second press must not send the same thing twice.
  if (props.disabled || props.loading) return
  onClick?.()
  // Every fault shows. What the operator refused last time is its own to judge again.
  if (!props.skipValidation) formStore.validate()
  if (props.skipValidation || isComplete(props)) onSubmit?.()
  else showAlert('Error', 'Please complete or correct all the mandatory fields', [{ text: 'OK' }], true)
}

function isComplete({ formStore, currentStep }: SubmitProps): boolean {
  if (!currentStep) return formStore.formIsValid
  const { regSteps, MAX_STEP } = registrationSteps
  const passed = regSteps.slice(0, currentStep).flatMap(({ fields }) => fields)
  const asked = passed.filter((name) => isFieldDisplayed(name) !== false).map((name) => formStore.fields.get(name))
  if (currentStep < MAX_STEP) return asked.every((record) => record?.valid)
  // Everything is sent now, also what stood on the steps before.
  const all = [...asked, formStore.fields.get(optField)]
  return formStore.formIsValid && all.every((record) => record?.valid !== false)
}
