/*
 * Shows the form fields together with their validation in one form whose submit always ends in a
 * refusal. Pressing the button on a valid form calls `refuse`, which puts an error into state;
 * `Form` passes it to the store, and the phone field shows it until it is edited.
 */
import { useState } from 'react'
import { showAlert } from '@/ui/overlays/showAlert'
import { ThemedView } from '@/ui/theme/themed'
import { FormDatePicker } from './date/FormDatePicker'
import { FormInput } from './fields/FormInput'
import { FormRadioGroup } from './fields/FormRadioGroup'
import { FormSelection } from './fields/FormSelection'
import { FormSwitch } from './fields/FormSwitch'
import { Form } from './Form'
import { FormButton } from './FormButton'
import { FormStore, type FieldRefusal } from './FormStore'
import { FormView } from './FormView'

const needed = (text: string) => ({ required: true, error: { required: text } })

/**
 * Keys are field names, and `compareTo` names another field in the same way. `postCode` is not
 * required: left empty it passes, but "7220" has four characters and gets the `minLength` text.
 * `acceptTC` needs a rule of its own because `false` counts as an answer to `required`; `Boolean`
 * turns it down, and `methodName` picks the message.
 */
const validation = {
  phoneNumber: needed('Please provide a phone number'),
  city: needed('Please enter a valid city'),
  state: needed('Please enter a valid state'),
  postCode: { minLength: 5, maxLength: 5, error: { minLength: 'Enter 5 digits', maxLength: 'Enter 5 digits' } },
  dob: needed('Please enter Date of birth'),
  gender: needed('Please choose one'),
  password: {
    required: true,
    password: true,
    error: { required: 'Please provide a password', valid: 'At least 8 characters' },
  },
  confirmPassword: { compareTo: 'password', error: { compare: "Password and Confirmation don't match" } },
  acceptTC: { rule: [{ method: Boolean, methodName: 'accepted' }], error: { accepted: 'Terms must be selected' } },
}

/** A form with every kind of field, for the component gallery. */
export function FormSamples() {
  // The initializer function makes one store for the life of the component. A new store on a later
  // render would lose what has been entered.
  const [formStore] = useState(() => new FormStore())
  const [refusals, setRefusals] = useState<FieldRefusal[]>()
  const refuse = () => {
    // A new array on each press makes `Form` report the refusal again after a retry. The server's
    // name "phone" belongs to the field `phoneNumber`.
    setRefusals([{ name: 'phone', errorType: 'error.registration.cellphone.number.already.exist' }])
    showAlert('Refused', 'The operator refuses the phone number every time.', [{ text: 'OK' }])
  }
  return (
    <Form formStore={formStore} validation={validation} apiErrors={refusals} onSubmit={refuse}>
      <FormView>
        <FormInput name="phoneNumber" label="Phone Number" required keyboardType="phone-pad" />
        <FormInput name="street" label="Street Address" placeholder="Enter Street Address" hasDisclaimer />
        <FormInput name="city" label="City" required allowSpaces />
        <ThemedView style={{ flexDirection: 'row', gap: 12 }}>
          <ThemedView style={{ flex: 1 }}>
            <FormSelection name="state" label="State" required placeholder="Enter state" items={states} />
          </ThemedView>
          <ThemedView style={{ flex: 1 }}>
            <FormInput name="postCode" label="ZIP Code" keyboardType="numeric" />
          </ThemedView>
        </ThemedView>
        <FormDatePicker name="dob" label="D.O.B" required minDate="1920-01-01" maxDate="2008-12-31" hasDisclaimer />
        <FormRadioGroup name="gender" label="Gender" required formHorizontal items={genders} />
        <FormInput name="password" label="Password" required password />
        <FormInput name="confirmPassword" label="Confirm Password" required password />
        <FormSwitch
          name="acceptTC"
          required
          label={[{ text: 'I accept the' }, { text: 'Terms and Conditions', onPress: () => {} }]}
        />
      </FormView>
      <FormButton title="CONTINUE" />
    </Form>
  )
}

/**
 * Declared below the component that uses it, which works because it is read only on rendering,
 * when the module has long been evaluated.
 */
const states = [
  { label: 'Arkansas', value: 'AR' },
  { label: 'New Jersey', value: 'NJ' },
]
const genders = [
  { label: 'Male', value: 'male' },
  { label: 'Female', value: 'female' },
]
