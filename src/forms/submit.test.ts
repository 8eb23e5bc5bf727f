/*
 * Runs submit on a real FormStore and checks whether onSubmit gets called. The cases start from a
 * store as it stands on the second registration step, then vary a value or a prop. The alert is
 * mocked, so a refused submit can be recognised by that call.
 */
import { showAlert } from '@/ui/overlays/showAlert'
import { isFieldDisplayed } from './formSlots'
import { FormStore } from './FormStore'
import { submit, type SubmitProps } from './submit'

jest.mock('@/ui/overlays/showAlert')

const needed = { required: true, error: { required: 'needed' } }

/** Completes and unmounts the first step, then mounts the second. */
function onSecondStep(values: Record<string, string>) {
  // A name missing from the values gets 'x', which meets the required rule. An empty string is
  // kept, as ?? replaces only null and undefined.
  const formStore = new FormStore()
  // registerField returns the function that unregisters the field; formField uses it as an
  // effect's cleanup.
  const leave = ['username', 'password', 'confirmPassword'].map((name) =>
    formStore.registerField(name, values[name] ?? 'x', needed),
  )
  // The records have to outlive this, since a submit on step 2 still needs valid ones for the
  // first step.
  for (const remove of leave) remove()
  for (const name of ['name', 'surname', 'dob', 'email']) formStore.registerField(name, values[name] ?? 'x', needed)
  return formStore
}

// On step 3 the fields without a record block the submit. On step 6, the last, only a record known
// to be invalid does. Without a step, formIsValid alone decides.
test.each<[string, Record<string, string>, Partial<SubmitProps>, boolean]>([
  ['both steps are done', {}, { currentStep: 2 }, true],
  ['a field of this step is missing', { surname: '' }, { currentStep: 2 }, false],
  ['a field of the step before is missing', { username: '' }, { currentStep: 2 }, false],
  ['a field that nobody has seen is missing', {}, { currentStep: 3 }, false],
  ['the last step sends what the first one lacks', { username: '' }, { currentStep: 6 }, false],
  ['the last step takes the steps before as they are', {}, { currentStep: 6 }, true],
  ['a form without steps skips unmounted fields', { username: '' }, {}, true],
  ['nothing is checked', { surname: '' }, { skipValidation: true }, true],
  ['it is being sent already', {}, { loading: true }, false],
])('submitting when %s', (_, values, props, isSent) => {
  const onSubmit = jest.fn()
  submit({ formStore: onSecondStep(values), onSubmit, ...props })
  expect(onSubmit).toHaveBeenCalledTimes(isSent ? 1 : 0)
})

test('a field that the server does not ask for blocks no step', () => {
  // The slot is shared by the tests, so it is filled again at the end. Answering true then works
  // like undefined, because submit leaves out a field only on false.
  isFieldDisplayed.fill((name) => name !== 'username')
  const onSubmit = jest.fn()
  submit({ formStore: onSecondStep({ username: '' }), onSubmit, currentStep: 2 })
  expect(onSubmit).toHaveBeenCalled()
  isFieldDisplayed.fill(() => true)
})

test('a press on an incomplete form runs onClick, shows every error and alerts', () => {
  const [onClick, formStore] = [jest.fn(), onSecondStep({ surname: '' })]
  submit({ formStore, onClick })
  expect(onClick).toHaveBeenCalled()
  expect(formStore.fields.get('surname')!.validMessage).toBe('needed')
  expect(showAlert).toHaveBeenLastCalledWith('Error', expect.any(String), [{ text: 'OK' }], true)
})

test('a value that the server refused can be resubmitted unchanged', () => {
  const [onSubmit, formStore] = [jest.fn(), onSecondStep({})]
  // Makes the form invalid without changing a value, so it is the validation within submit that
  // has to lift the error.
  formStore.addApiErrors([{ name: 'email', errorType: 'refused' }])
  expect(formStore.formIsValid).toBe(false)
  submit({ formStore, onSubmit })
  expect(onSubmit).toHaveBeenCalled()
})
