/*
 * Pins the removal of repetitions and the resulting scores to worked examples.
 */
import { calculateScore, checkRepetition } from './passwordStrength'

test.each([
  [1, 'aaab', 'ab'],
  [2, 'ababab', 'ab'],
  [2, 'ababa', 'aba'],
  [3, 'abcab', 'abcab'],
])('repetitions of %i in %s leave %s', (size, text, expected) => {
  expect(checkRepetition(size, text)).toBe(expected)
})

// 'aaaaaaaa' earns 32 for its length, then loses 7 + 6 + 3 + 4 for repetitions and 10 for having
// word characters only, which leaves 2.
test.each([
  ['Secret1', -1],
  ['Secret1Secret1Secret1', -2],
  ['aaaaaaaa', 2],
  ['abcdefgh', 22],
  ['12345678', 32],
  ['abcd1234', 57],
  ['abcD1234', 82],
  ['abcD12,!', 100],
])('%s scores %i', (password, score) => {
  expect(calculateScore(password)).toBe(score)
})
