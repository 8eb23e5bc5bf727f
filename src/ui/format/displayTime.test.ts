/*
 * Checks both day formatters with the zone feature mocked to New York.
 */
import { Globals } from '@/base/Globals'
import { dateFormatter, getDate } from './displayTime'

test('times show in the configured zone, and an invalid time shows nothing', () => {
  jest.spyOn(Globals, 'Features').mockReturnValue('America/New_York')
  // Month 11 is December. In New York, five hours behind, 00:15 is 19:15 of the day before.
  const kickoff = Date.UTC(2026, 11, 27, 0, 15)
  expect(dateFormatter(kickoff)).toBe('Sat 12/26, 7:15 PM')
  expect(dateFormatter('2026-12-27T00:15:00Z')).toBe('Sat 12/26, 7:15 PM')
  expect(getDate(kickoff)).toBe('Sat 12/26/2026')
  expect(getDate('soon')).toBe('')
})
