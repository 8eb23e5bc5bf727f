/*
 * Checks the rows that getParsedDetails builds from the JSON texts of an entry. Translations and a
 * customer are set up first, since the expected rows contain translated titles and formatted
 * money. The cases cover ordinary limits, a first time-out and texts without usable content.
 */
import { setCustomer } from '@/core/test/setCustomer'
import { installTexts } from '@/test/installTexts'
import { getParsedDetails } from './historyRows'

/**
 * Months count from 0, so 11 is December. The time is 15:00 in local time, which appears below as
 * 3:00:00 PM.
 */
const date = new Date(2026, 11, 20, 15).getTime()
const nextDay = new Date(2026, 11, 21, 15).getTime()

/**
 * Each argument is the JSON text of one changed limit; the entry around them stays the same.
 */
const rowsOf = (...selfLimits: string[]) => getParsedDetails({ date, message: '', selfLimits })

beforeAll(async () => {
  await installTexts()
  setCustomer({})
})

// The cases mark the borders between similar values: an empty old value reads "Not set" but "0"
// reads "$ 0", and an object gives an empty text. An unknown kind falls back to its key in lower
// case and is formatted as money.
test.each([
  ['MONTHLY_DEPOSIT', '', '200', ['Monthly Deposit Limit', 'Not set', '$ 200']],
  ['WEEKLY_STAKE_LIMIT', '80', '0', ['Weekly Stake limit', '$ 80', '$ 0']],
  ['WEEKLY_STAKE_LIMIT', '0.5', '1250', ['Weekly Stake limit', '$ 0.50', '$ 1,250']],
  ['MAX_STAKE_LIMIT_TIMEFRAME_DAYS', '7', '14', ['Stake limit timeframe', 'Week', '14 Days']],
  ['AUTO_LOGOUT_MINUTES', '30', '1', ['Session Limit', '30 minutes', '1 minute']],
  ['MONTHLY_DEPOSIT', { amount: 5 }, '200', ['Monthly Deposit Limit', '', '$ 200']],
  ['DAILY_BET_COUNT_LIMIT', '5', '2', ['Daily bet count limit', '5', '2']],
  ['NEW_KIND', '5', '2', ['new_kind', '$ 5', '$ 2']],
])('a change of %s from "%s" to "%s"', (limitType, oldValue, newValue, [title, from, to]) => {
  expect(rowsOf(JSON.stringify({ limitType, oldValue, newValue, effectiveFrom: nextDay }))).toEqual([
    { title, from, to, effectiveFrom: '12/21/2026' },
  ])
})

test('a first time-out runs from the entry’s own date', () => {
  // The old value "0" stands for no earlier end, so the row starts at the entry's date. The new
  // value is a timestamp written as digits.
  expect(rowsOf(JSON.stringify({ limitType: 'TIMEOUT_UNTIL', oldValue: '0', newValue: String(nextDay) }))).toEqual([
    { title: 'Timeouts', from: '12/20/2026 @ 3:00:00 PM', to: '12/21/2026 @ 3:00:00 PM', effectiveFrom: '' },
  ])
})

test('texts that can’t be read don’t break the list', () => {
  // The first text is not JSON at all. The second is valid JSON but has no members. Both end up as
  // the title of their row.
  expect(rowsOf('{broken', 'null').map(({ title }) => title)).toEqual(['{broken', 'null'])
})
