/*
 * Renders forms with their real fields, drives them by typing, tabbing and choosing, and compares
 * what the screen shows with what the store holds and what the owner is told. Fields reach the
 * store through the enclosing form or through their own `formStore` prop. Controls are mostly
 * found by label or role, so a control that loses its accessible name fails these tests too.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { makeAutoObservable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Globals } from '@/base/Globals'
import { alertQueue } from '@/ui/overlays/alertQueue'
import { FormDatePicker } from './date/FormDatePicker'
import { FormInput } from './fields/FormInput'
import { FormRadioGroup } from './fields/FormRadioGroup'
import { FormSelection } from './fields/FormSelection'
import { FormSwitch } from './fields/FormSwitch'
import { Form } from './Form'
import { FormButton } from './FormButton'
import { FormStore, type FieldRefusal, type SecurityAnswer } from './FormStore'
import { FormSecurityQuestions } from './security/FormSecurityQuestions'

const needed = { required: true, error: { required: 'needed' } }
const user = userEvent.setup()
const field = (name: string) => screen.getByLabelText<HTMLInputElement>(name)

let formStore: FormStore
// A store keeps values and errors, so one shared between tests would carry them over.
beforeEach(() => {
  formStore = new FormStore()
})

test('the return key moves through the fields in screen order and submits at the end', async () => {
  const onSubmit = jest.fn()
  // City can be left out at first, so that it mounts after the fields that surround it.
  const fields = (withCity: boolean) => (
    <Form formStore={formStore} onSubmit={onSubmit}>
      <FormInput name="street" label="Street" />
      {withCity && <FormInput name="city" label="City" />}
      <FormInput name="country" label="Country" disabled />
      <FormInput name="postCode" label="ZIP" />
      <FormButton title="Send" />
    </Form>
  )
  const { rerender } = render(fields(false))
  // City now registers last but stands second on screen. An order by registration would send the
  // return key from Street to ZIP.
  rerender(fields(true))
  await user.type(field('Street'), 'Riverside Drive{Enter}')
  // The property path compares the document's focused element with the field itself.
  expect(field('City')).toHaveProperty('ownerDocument.activeElement', field('City'))
  // Return in City skips the disabled Country, so the digits land in ZIP without a click.
  await user.keyboard('Little Rock{Enter}72201')
  expect(onSubmit).not.toHaveBeenCalled()
  await user.keyboard('{Enter}')
  expect(onSubmit).toHaveBeenCalledTimes(1)
  expect(formStore.getFormValues).toMatchObject({ street: 'Riverside Drive', city: 'Little Rock', postCode: '72201' })
})

test('an incomplete form shows the error at the field and is not submitted', async () => {
  const onSubmit = jest.fn()
  render(
    <Form formStore={formStore} validation={{ city: needed }} onSubmit={onSubmit}>
      <FormInput name="city" label="City" />
      <FormButton title="Send" />
    </Form>,
  )
  // The required field is empty from the start, but its message waits for the attempt to submit.
  expect(screen.queryByText('needed')).toBeNull()
  fireEvent.click(screen.getByRole('button', { name: 'Send' }))
  expect(onSubmit).not.toHaveBeenCalled()
  expect(alertQueue.current?.message).toBe('Please complete or correct all the mandatory fields')
  act(() => alertQueue.answer())
  // The message is looked up through `aria-describedby`, so a text on screen that is not tied to
  // its field would fail here.
  const fault = document.getElementById(field('City').getAttribute('aria-describedby')!)
  expect(fault?.textContent).toBe('needed')
  expect(field('City').getAttribute('aria-invalid')).toBe('true')
})

/** An owner that keeps digits only, as the registration does for some fields. */
class Owner {
  phone = ''
  constructor() {
    // `autoBind` lets `owner.enter` be passed as a bare callback. It is also an action, so
    // observers run after both writes and do not see the uncleaned text.
    makeAutoObservable(this, {}, { autoBind: true })
  }
  enter(text: string) {
    // The raw text is written first so that MobX notices a change. With "50" stored and "50a"
    // typed, writing only the cleaned "50" would change nothing, the view would not render again
    // and the field could keep the "a".
    this.phone = text
    this.phone = text.replace(/\D/g, '')
  }
}

test("an owner's correction is what the field shows and the form submits", async () => {
  const owner = new Owner()
  const View = observer(() => (
    <FormInput name="phone" label="Phone" formStore={formStore} value={owner.phone} onChange={owner.enter} />
  ))
  render(<View />)
  await user.type(field('Phone'), '50a1 5')
  expect([owner.phone, field('Phone').value, formStore.textOf('phone')]).toEqual(['5015', '5015', '5015'])
  act(() => owner.enter('777'))
  expect([field('Phone').value, formStore.textOf('phone')]).toEqual(['777', '777'])
  // The owner still says "777" here, but its value has not changed since, so it does not overrule
  // what the store was given.
  act(() => formStore.setField('phone', '888'))
  expect(field('Phone').value).toBe('888')
})

// The spaces at both ends are kept only with `allowSpaces` or `password`; the one inside the text
// always stays.
test.each([
  [{}, 'New York'],
  [{ allowSpaces: true }, ' New York '],
  [{ password: true }, ' New York '],
])('whitespace around a text with %j', async (props, kept) => {
  const onChange = jest.fn()
  render(<FormInput name="text" label="Text" formStore={formStore} onChange={onChange} {...props} />)
  await user.type(field('Text'), ' New York ')
  // The box itself is not trimmed while typing. Otherwise "New " would shrink to "New" and the
  // next letters would make it "NewYork".
  expect(field('Text').value).toBe(' New York ')
  expect(formStore.textOf('text')).toBe(kept)
  expect(onChange).toHaveBeenLastCalledWith(kept)
})

test('a new form of the same owner starts empty', async () => {
  const view = () => <FormInput name="city" label="City" formStore={formStore} />
  const { rerender } = render(view())
  await user.type(field('City'), 'Little Rock')
  // The component stays mounted and gets another store, so text it remembers from the first one
  // must not show up again.
  formStore = new FormStore()
  rerender(view())
  expect(field('City').value).toBe('')
  await user.type(field('City'), 'Conway')
  expect([field('City').value, formStore.textOf('city')]).toEqual(['Conway', 'Conway'])
})

test('a refused field gets the focus, and the same refusal shows again after a retry', async () => {
  // Set during render, so that the test can hand in refusals from outside the component.
  let refuse: (refusals: FieldRefusal[]) => void
  function View() {
    const [refusals, setRefusals] = useState<FieldRefusal[]>([])
    refuse = setRefusals
    return (
      <Form formStore={formStore} apiErrors={refusals}>
        <FormInput name="username" label="Username" />
      </Form>
    )
  }
  render(<View />)
  const isWrong = () => field('Username').getAttribute('aria-invalid')
  for (const name of ['alex', 'alexa']) {
    // Each round passes a new array with equal content. `Form` compares arrays by identity, so the
    // second one counts as a new refusal. The server's name "alias" ends up at the field
    // `username`.
    act(() => refuse([{ name: 'alias', errorType: 'error.registration.duplicate.username' }]))
    expect(isWrong()).toBe('true')
    expect(field('Username')).toHaveProperty('ownerDocument.activeElement', field('Username'))
    await user.tab()
    await user.clear(field('Username'))
    await user.type(field('Username'), name)
    // Editing takes the refusal away, so the error seen in the second round can only come from the
    // second refusal.
    expect(isWrong()).toBe('false')
  }
})

test('every changed choice reaches the form and its owner; an unchanged one does not', async () => {
  const onChangeSpy = jest.fn()
  // The disabled item is there to be left out: the select offers the placeholder and the two other
  // states.
  const items = [
    { label: 'Arkansas', value: 'AR' },
    { label: 'Nowhere', value: 'XX', disabled: true },
    { label: 'Texas', value: 'TX' },
  ]
  render(
    <Form formStore={formStore}>
      <FormSelection name="state" label="State" placeholder="Enter state" items={items} onChange={onChangeSpy} />
      <FormRadioGroup name="game" label="Game" items={items.slice(0, 1)} onChange={onChangeSpy} />
      <FormSwitch name="terms" label="Terms" value onChange={onChangeSpy} />
      <FormDatePicker name="dob" label="Birthday" value="1990-05-01" maxDate="2020-01-01" onChange={onChangeSpy} />
    </Form>,
  )
  const state = await screen.findByLabelText<HTMLSelectElement>('State')
  expect([...state.options].map(({ text }) => text)).toEqual(['Enter state', 'Arkansas', 'Texas'])
  // Initial values reach the store without a call to the owner. The date arrives as "1990-05-01"
  // and is stored in the customer's pattern as "05/01/1990".
  expect(formStore.getFormValues).toEqual({ state: '', game: '', terms: true, dob: '05/01/1990' })

  await user.selectOptions(state, 'Texas')
  await user.click(screen.getByRole('radio', { name: 'Arkansas' }))
  // A second click on the chosen radio changes nothing, so "AR" appears only once among the calls
  // below.
  await user.click(screen.getByRole('radio', { name: 'Arkansas' }))
  await user.click(screen.getByRole('switch', { name: 'Terms' }))
  // The browser's date input speaks year first; the owner and the store get "12/31/1991".
  fireEvent.change(field('Birthday'), { target: { value: '1991-12-31' } })
  expect(onChangeSpy.mock.calls).toEqual([['TX'], ['AR'], [false], ['12/31/1991']])
  expect(formStore.getFormValues).toEqual({ state: 'TX', game: 'AR', terms: false, dob: '12/31/1991' })

  // A partly typed year is no valid birthday.
  fireEvent.change(field('Birthday'), { target: { value: '2199-12-31' } })
  // The year 2199 lies beyond `maxDate`, so the form holds an empty date, while the box keeps the
  // digits for the customer to go on typing.
  expect(field('Birthday').value).toBe('2199-12-31')
  expect(formStore.textOf('dob')).toBe('')
})

test('security answers are one value of the form', async () => {
  const onChangeSpy = jest.fn<void, [readonly SecurityAnswer[]]>()
  const value = [
    { question: 'First Car', answer: 'blue' },
    { question: 'First School', answer: 'east' },
  ]
  render(
    <Form formStore={formStore} validation={{ security: needed }}>
      <FormSecurityQuestions name="security" required editOnly value={value} onChange={onChangeSpy} />
    </Form>,
  )
  expect(formStore.formIsValid).toBe(true)
  // One empty answer makes the whole list invalid, since the form treats it as a single value.
  await user.clear(field('First Car'))
  expect(formStore.fields.get('security')!.valid).toBe(false)
  await user.type(field('First Car'), 'red')
  // The owner gets the complete list on each edit, with the untouched second answer still in it.
  expect(onChangeSpy).toHaveBeenLastCalledWith([{ question: 'First Car', answer: 'red' }, value[1]])
  expect(formStore.formIsValid).toBe(true)
})

test('each security question can be used once, and changing it clears the answer', async () => {
  const codes = { segment: '', locale: '', channelCode: '', channelId: 6 }
  // Texts are resolved to their keys without the prefix, so the questions can be told apart as
  // "question_1", "question_2" and so on.
  Globals.install({ codes, texts: (key) => key.replace('register.security.', ''), language: '', oddsType: '' })
  render(<FormSecurityQuestions name="security" required formStore={formStore} />)
  const questions = () => screen.getAllByRole<HTMLSelectElement>('combobox')
  const answers = () => screen.getAllByRole<HTMLInputElement>('textbox')
  await screen.findAllByRole('combobox')
  // Without a value, each row starts with a different question already chosen.
  expect(questions().map(({ selectedOptions }) => selectedOptions[0]!.text)).toEqual(['question_1', 'question_2'])
  // A question taken by the other row is not on offer in this one.
  expect([...questions()[0]!.options].map(({ text }) => text)).not.toContain('question_2')

  await user.type(answers()[0]!, 'blue')
  await user.type(answers()[1]!, 'east')
  expect(formStore.formIsValid).toBe(true)
  // Only the row whose question changes loses its answer: "blue" goes, "east" stays, and the gap
  // makes the form invalid again.
  await user.selectOptions(questions()[0]!, 'question_7')
  expect(answers().map(({ value }) => value)).toEqual(['', 'east'])
  expect(formStore.formIsValid).toBe(false)
  expect(formStore.getFormValues.security).toEqual([
    { question: 'question_7', answer: '' },
    { question: 'question_2', answer: 'east' },
  ])
})
