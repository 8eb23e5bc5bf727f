/*
 * Runs the phone versions of the list and date pickers against a real form store. Both tests check
 * that the store and `onChange` learn of a choice only when it is final: on pressing an item in
 * the list, but on pressing Confirm for a date.
 */
import { render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { FormSelection } from '@/forms/fields/FormSelection'
import { Form } from '@/forms/Form'
import { FormStore } from '@/forms/FormStore'
import { FormDatePicker } from './FormDatePicker'

// Phones use sheets where the web uses native controls.
jest.mock('@/ui/controls/fields/Picker', () => jest.requireActual('@/ui/controls/fields/Picker.tsx'))
// The full file name rules out the `.web` variant.
jest.mock('./DateBox', () => jest.requireActual('./DateBox.tsx'))

const user = userEvent.setup()
/**
 * Waits for the button, as a sheet may still be opening.
 */
const press = async (name: string | RegExp) => user.click(await screen.findByRole('button', { name }))

test('opening a list and dismissing it selects nothing', async () => {
  const [formStore, onChange] = [new FormStore(), jest.fn()]
  const items = ['Arkansas', 'Texas'].map((label) => ({ label, value: label }))
  render(<FormSelection name="state" label="State" formStore={formStore} items={items} onChange={onChange} />)
  const open = async () => user.click(await screen.findByRole('combobox', { name: 'State' }))
  await open()
  await press('Cancel')
  expect(onChange).not.toHaveBeenCalled()
  expect(formStore.textOf('state')).toBe('')
  await open()
  await user.click(screen.getByRole('radio', { name: 'Texas' }))
  expect(onChange.mock.calls).toEqual([['Texas']])
  expect(formStore.textOf('state')).toBe('Texas')
})

test('a date is set only when confirmed', async () => {
  const [formStore, onChange] = [new FormStore(), jest.fn()]
  render(
    <Form formStore={formStore}>
      <FormDatePicker name="dob" label="Birthday" value="05/01/1990" maxDate="2005-12-26" onChange={onChange} />
    </Form>,
  )
  // The same day is picked in both rounds. The second round finds the old date still in the store,
  // which proves that Cancel discarded the first pick.
  for (const answer of ['Cancel', 'Confirm']) {
    await press('Birthday')
    await press('May 17, 1990')
    expect(formStore.textOf('dob')).toBe('05/01/1990')
    await press(answer)
  }
  // One call in all, so the cancelled round reported nothing.
  expect(onChange.mock.calls).toEqual([['05/17/1990']])
  expect(formStore.textOf('dob')).toBe('05/17/1990')
})
