/*
 * Checks which edits of the amount reach `onChange`, given the old text, the new text and the
 * precision.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { PaymentAmountInput } from './PaymentAmountInput'

// A precision of 0 acts like 2, so a third decimal is refused. Shortening 10.2555 to 10.255 passes
// despite its three decimals, because just growing text is checked.
test.each<[value: string, typed: string, precision: number | undefined, isAccepted: boolean]>([
  ['10.2', '10.25', undefined, true],
  ['10.25', '10.255', undefined, false],
  ['10.25', '10.255', 0, false],
  ['1.23', '1.234', 3, true],
  ['', '10.255', 2, true],
  ['10.2555', '10.255', 2, true],
  ['1.2.3', '1.2.345', 2, true],
])('from %j to %j with precision %s: accepted is %s', (value, typed, precision, isAccepted) => {
  const onChange = jest.fn()
  render(<PaymentAmountInput label="Amount" value={value} precision={precision} onChange={onChange} />)
  fireEvent.change(screen.getByRole('textbox', { name: 'Amount' }), { target: { value: typed } })
  expect(onChange.mock.calls).toEqual(isAccepted ? [[typed]] : [])
})
