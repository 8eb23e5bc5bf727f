/*
 * Checks which amounts come out of typed or pasted text, and which texts count as valid input.
 */
import { amountOf, isValidNumber, nextAmountText } from './amountText'

test.each([
  ['1,000', 1000],
  ['$1,250.50', 1250.5],
  [' 25 ', 25],
  ['7,5', 7.5],
  ['12.', 12],
  ['0,500', 0],
  ['.', 0],
  ['12.505', 0],
  ['1,00,0', 0],
  ['1e5', 0],
])('%j, typed or pasted, is %d', (text, amount) => {
  // Types one character at a time, passing the field's previous text along.
  const typed = [...text].reduce((field, character) => nextAmountText(field + character, field), '')
  // Skipped for 0, since typing may leave a valid beginning of a text that is refused when pasted
  // whole.
  if (amount) expect(amountOf(typed)).toBe(amount)
  expect(amountOf(nextAmountText(text, ''))).toBe(amount)
})

test.each([
  ['', true],
  ['12', true],
  ['12.', true],
  ['.5', true],
  ['12.50', true],
  ['12.505', false],
  ['1.2.3', false],
  ['1,5', false],
  ['-5', false],
  ['1e5', false],
  [' 5', false],
  ['5\n', false],
  ['٣', false],
])('%j is valid input for an amount: %s', (text, valid) => {
  expect(isValidNumber(text)).toBe(valid)
})
