/*
 * Checks the form store without any screen: fields are registered with their options, values are
 * set as a customer, a program or the server would, and then validity and messages are read back.
 * Validity and message are separate things here, since a field can be invalid long before it shows
 * why.
 */
import { FormStore, type FieldValue, type ValidationOptions } from './FormStore'

/**
 * Messages by the check that failed. A custom rule finds its own through `methodName`, as `isEven`
 * does.
 */
const error = {
  required: 'needed',
  valid: 'malformed',
  minLength: 'short',
  maxLength: 'long',
  compare: 'differs',
  isEven: 'odd',
}
const even = { method: (text: string) => Number(text) % 2 === 0, methodName: 'isEven' }
/**
 * Refuses every text and has no entry in `error`, so it produces an invalid field without a
 * message.
 */
const nameless = { method: () => false, methodName: 'nameless' }
const answered = { question: 'My First Car', answer: 'blue' }

/** The error after the customer enters the value; undefined when it is valid. */
function errorOf(value: FieldValue, options: ValidationOptions, name = 'field'): string | undefined | true {
  // A new store for each case, so that no value or rule is left from the one before.
  const form = new FormStore()
  form.registerField(name, '', { error, ...options })
  form.setAndValidateField(name, value, { error, ...options })
  const { valid, validMessage } = form.fields.get(name)!
  // `true` stands for a field that is invalid but has no message, which keeps it apart from a
  // valid one.
  return valid ? undefined : (validMessage ?? true)
}

// Several rows break two checks at once to fix their order. "1" is odd and shorter than 3, and the
// rule wins. "22" is too short and no acceptable password, and the length wins. "2" passes `even`
// and fails `nameless`, hence `true`.
test.each<[string, FieldValue, ValidationOptions, string | true | undefined]>([
  ['nothing where something is needed', '', { required: true }, 'needed'],
  ['null where something is needed', null, { required: true }, 'needed'],
  ['no is an answer', false, { required: true }, undefined],
  ['zero is an answer', 0, { required: true }, undefined],
  ['an address in capitals', 'ALEX@VELMORA.EXAMPLE', { email: true }, undefined],
  ['an address with a quoted name', '"alex m"@velmora.example', { email: true }, undefined],
  ['an address by number', 'alex@[10.0.0.1]', { email: true }, undefined],
  ['no address', '', { email: true }, undefined],
  ['an address with a blank', 'al ex@velmora.example', { email: true }, 'malformed'],
  ['an address without a country', 'alex@velmora', { email: true }, 'malformed'],
  ['two dots in an address', 'alex..m@velmora.example', { email: true }, 'malformed'],
  ['the rule comes before the length', '1', { rule: [even], minLength: 3 }, 'odd'],
  ['the first broken rule counts', '1', { rule: [even, nameless] }, 'odd'],
  ['a rule without a message', '2', { rule: [even, nameless] }, true],
  ['lengths leave an empty field alone', '', { minLength: 3 }, undefined],
  ['too short', '22', { minLength: 3, password: true }, 'short'],
  ['too long', '2222', { maxLength: 3, password: true }, 'long'],
  ['a password with signs', 'Sandbox-123', { password: true }, undefined],
  ['a password without a capital', 'sandbox-123', { password: true }, 'malformed'],
])('%s', (_, value, options, expected) => {
  expect(errorOf(value, options)).toBe(expected)
})

// An empty list passes even though the field is required. Once there are rows, each needs both a
// question and an answer.
test.each([
  [[], undefined],
  [[answered, answered], undefined],
  [[answered, { question: 'My First School', answer: '' }], 'needed'],
  [[{ question: '', answer: 'blue' }], 'needed'],
])('security questions %j', (answers, expected) => {
  expect(errorOf(answers, { required: true }, 'security')).toBe(expected)
})

test('an untouched field shows no error until the whole form is validated', () => {
  const form = new FormStore()
  form.registerField('city', undefined, { required: true, error })
  // The form already knows that the field is invalid; only the message is held back until
  // `validate`.
  expect(form.formIsValid).toBe(false)
  expect(form.fields.get('city')!.validMessage).toBeUndefined()
  form.validate()
  expect(form.fields.get('city')!.validMessage).toBe('needed')
})

describe('a password and its confirmation', () => {
  const options: Record<string, ValidationOptions> = {
    password: { password: true, error },
    repeated: { compareTo: 'password', error },
  }

  test.each([
    ['password', 'repeated'],
    ['repeated', 'password'],
  ])('revalidate each other, with %s first on screen', (...names) => {
    const form = new FormStore()
    // The fields are registered in the given order, while `messages` lists the password first in
    // both runs.
    for (const name of names) form.registerField(name, '', options[name])
    const messages = () => ['password', 'repeated'].map((name) => form.fields.get(name)!.validMessage)
    const enter = (name: string, text: string) => {
      form.setAndValidateField(name, text, options[name])
      return messages()
    }
    // The confirmation is still empty and differs, but nobody has touched it, so it shows no
    // message.
    expect(enter('password', 'Sandbox123')).toEqual([undefined, undefined])
    expect(enter('repeated', 'Sandbox12')).toEqual([undefined, 'differs'])
    // Only the password is edited here, and yet the message at the confirmation goes, because both
    // texts are now "Sandbox12".
    expect(enter('password', 'Sandbox12')).toEqual([undefined, undefined])
    expect(form.formIsValid).toBe(true)
    expect(enter('password', 'Sandbox1234')).toEqual([undefined, 'differs'])
    // An invalid password causes no error on its confirmation.
    expect(enter('password', 'Sandbox12')).toEqual([undefined, undefined])
    // The confirmation still holds "Sandbox12" and differs from "sandbox", but just the password's
    // own error is shown.
    expect(enter('password', 'sandbox')).toEqual(['malformed', undefined])
  })
})

test('an unmounted field keeps its value but is no longer validated', () => {
  const form = new FormStore()
  form.registerField('email', 'alex@velmora.example')
  // Registering returns the function that ends this one registration.
  const remove = form.registerField('state', '', { required: true, error })
  expect(form.formIsValid).toBe(false)
  remove()
  expect(form.formIsValid).toBe(true)
  // The removed field still delivers its value, though its missing answer no longer blocks the
  // form.
  expect(form.getFormValues).toEqual({ email: 'alex@velmora.example', state: '' })

  // The same field remounted as another control before the old one unmounted.
  form.registerField('state', '', { required: true, error })
  // The first registration is ended a second time, after a newer one took the name. The newer one
  // has to survive, or the required field would go unchecked.
  remove()
  expect(form.formIsValid).toBe(false)
})

test('a server error stays until the field is edited', () => {
  const form = new FormStore()
  form.registerField('phoneNumber', '555')
  form.registerField('username', 'alex')
  // The server's "phone" and "alias" reach `phoneNumber` and `username`. An error for a field that
  // is not registered, or one without a name, is ignored and creates no field.
  form.addApiErrors([
    { name: 'phone', errorType: 'invalid' },
    { name: 'alias', errorType: 'taken' },
    { name: 'street', errorType: 'unknown' },
    {},
  ])
  const refusals = () => [...form.fields.values()].map(({ apiError, valid }) => [apiError, valid])
  expect(refusals()).toEqual([
    ['invalid', false],
    ['taken', false],
  ])
  // Validating again, as happens on blur, finds nothing wrong with "alex" but must not wipe out
  // the server's error. An edit does, and only at the edited field.
  form.validateField('username')
  form.setAndValidateField('phoneNumber', '5550142')
  expect(refusals()).toEqual([
    [undefined, true],
    ['taken', false],
  ])
})

// Only texts are taken over, the empty one included. With `null`, `false` or `0` the field keeps
// "before".
test.each<[FieldValue, FieldValue]>([
  ['Little Rock', 'Little Rock'],
  ['', ''],
  [null, 'before'],
  [false, 'before'],
  [0, 'before'],
])('setting %j programmatically leaves %j', (value, expected) => {
  const form = new FormStore()
  form.registerField('city', 'before')
  form.setField('city', value)
  // A name that was never registered adds nothing to the form's values.
  form.setField('unknown', 'x')
  expect(form.getFormValues).toEqual({ city: expected })
})

test('a choice that is set programmatically completes the form', () => {
  const form = new FormStore()
  form.registerField('state', '', { required: true, error })
  // Setting the value also validates it, so the form becomes valid without an edit by the
  // customer.
  form.setField('state', 'AR')
  expect(form.formIsValid).toBe(true)
})

test('changed rules are applied to the existing value', () => {
  const form = new FormStore()
  form.registerField('industry', '')
  // The field is empty and was valid without rules; new options are checked at once, with no new
  // value needed.
  form.setOptions('industry', { required: true, error })
  expect(form.formIsValid).toBe(false)
  // Taking the options away lifts the requirement just as directly.
  form.setOptions('industry', undefined)
  expect(form.formIsValid).toBe(true)
})
