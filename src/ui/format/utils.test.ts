/*
 * Covers the helpers of `utils` through its own exports: amount input, text shortening, keys,
 * times, sport names and icons. Most cases are tables of input and expected output; only the time
 * test replaces a global, to fix the zone.
 */
import { Globals } from '@/base/Globals'
import {
  dateFormatter,
  filterRebets,
  formatSport,
  getDate,
  getImages,
  isValidNumber,
  pluralise,
  removeSpacesCamelCaseString,
  shortenTeamName,
  shortenText,
} from './utils'

// The pattern spans the whole text and takes ASCII digits only, so a trailing line break and an
// Arabic digit both fail. A comma fails too, as nothing is normalised before the check.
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

test('texts are truncated by characters, and only when too long', () => {
  expect(shortenText('Pro Football', 20)).toBe('Pro Football')
  expect(shortenText('International Friendly Games', 20)).toBe('International Frien…')
  expect(shortenText('A long competition name', 19)).toBe('A long competition…')
  expect(shortenText('🏈🏈🏈🏈', 3)).toBe('🏈🏈…')
})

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

test('times show in the configured zone, and an invalid time shows nothing', () => {
  jest.spyOn(Globals, 'Features').mockReturnValue('America/New_York')
  const kickoff = Date.UTC(2026, 11, 27, 0, 15)
  expect(dateFormatter(kickoff)).toBe('Sat 12/26, 7:15 PM')
  expect(dateFormatter('2026-12-27T00:15:00Z')).toBe('Sat 12/26, 7:15 PM')
  expect(getDate(kickoff)).toBe('Sat 12/26/2026')
  // An unreadable time stays an invalid dayjs object through the zone conversion, which returns it
  // before using a formatter, and then becomes the empty text.
  expect(getDate('soon')).toBe('')
})

test('a sport without a translation shows its code as words', () => {
  expect(formatSport('KITE_SURFING')).toBe('Kite Surfing')
})

test('the code of soccer is football, and American football has its own', () => {
  // Only "FOOTBALL", in either case, is replaced by "soccer"; other codes go to the icon lookup as
  // they are.
  expect(getImages('FOOTBALL')).toEqual(getImages('soccer'))
  expect(getImages('AMERICAN_FOOTBALL')).not.toEqual(getImages('FOOTBALL'))
})

test('small string helpers', () => {
  expect([0, 1, 2].map((count) => pluralise('bet', count))).toEqual(['bets', 'bet', 'bets'])
  // `map` also passes the index, which `filterRebets` ignores.
  expect([{ betSlipId: 7 }, {}].map(filterRebets)).toEqual([true, false])
})
