/*
 * Pins down the pure text helpers by example, and `formatSport` with its fallback.
 */
import { formatSport, pluralise, removeSpacesCamelCaseString, shortenTeamName, shortenText } from './texts'

test('texts are truncated by characters, and only when too long', () => {
  expect(shortenText('Pro Football', 20)).toBe('Pro Football')
  expect(shortenText('International Friendly Games', 20)).toBe('International Frien…')
  expect(shortenText('A long competition name', 19)).toBe('A long competition…')
  // Each ball is two UTF-16 units, so the text's `length` is 8. Spreading it gives 4 characters:
  // over the limit of 3, two stay and the ellipsis is the third.
  expect(shortenText('🏈🏈🏈🏈', 3)).toBe('🏈🏈…')
})

// "Wolverhampton" has 13 letters, one over the limit, but a single word has nothing to abbreviate.
test.each([
  ['Gulls', 'Gulls'],
  ['Harbor City Gulls', 'HC Gulls'],
  ['Northgate United', 'N United'],
  ['Wolverhampton', 'Wolverhampton'],
])('%s is shortened to %s', (name, short) => {
  expect(shortenTeamName(name)).toBe(short)
})

test.each([
  ['Live Casino', 'liveCasino'],
  ['Now & Next', 'now&Next'],
  ['pre-game', 'pre-game'],
  [' Slots ', 'slots'],
])('the title %j has the key %s', (title, key) => {
  expect(removeSpacesCamelCaseString(title)).toBe(key)
})

test('a sport without a translation shows its code as words', () => {
  expect(formatSport('KITE_SURFING')).toBe('Kite Surfing')
})

test('a word is singular only for one', () => {
  expect([0, 1, 2].map((count) => pluralise('bet', count))).toEqual(['bets', 'bet', 'bets'])
})
