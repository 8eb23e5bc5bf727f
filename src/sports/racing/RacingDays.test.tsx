/*
 * Checks that without the day tabs a race button's accessible name includes the weekday, using two
 * races exactly 24 hours apart.
 */
import { render, screen } from '@testing-library/react'
import { startCore } from '@/core/test/fakeBackend'
import { liveEvent } from '@/sports/test/liveEvent'
import { installTexts } from '@/test/installTexts'
import { RacingDays } from './RacingDays'

beforeAll(async () => {
  await startCore()
  await installTexts()
})

test('in a list of all days, races at the same time of two days have different names', () => {
  // Months count from 0, so this is 2 June 2026, a Tuesday, at 14:10 local time; the second race
  // falls on Wednesday.
  const start = new Date(2026, 5, 2, 14, 10).getTime()
  const races = [0, 1].map((days) => liveEvent({ eventTime: start + days * 24 * 60 * 60 * 1000 }))
  render(<RacingDays events={races} showFilter={false} />)
  const names = screen.getAllByRole('button').map((button) => button.getAttribute('aria-label'))
  expect(names).toEqual([expect.stringMatching(/^14:10 Tue /), expect.stringMatching(/^14:10 Wed /)])
})
