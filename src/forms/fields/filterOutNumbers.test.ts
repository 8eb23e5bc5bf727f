/*
 * Checks which ten digits survive: the last ones after a plus sign, the first ones without it.
 */
import { filterOutNumbers } from './filterOutNumbers'

test.each([
  ['5015550142', '5015550142'],
  ['(501) 555-0142', '5015550142'],
  ['+1 501 555 0142', '5015550142'],
  ['501555014299', '5015550142'],
  ['501', '501'],
  ['+1 501', '1501'],
  ['phone', ''],
])('the phone number in %j', (typed, stored) => {
  expect(filterOutNumbers(typed, 10)).toBe(stored)
})
