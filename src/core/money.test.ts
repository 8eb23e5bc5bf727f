/*
 * Checks `formatMoney` with numbers, strings and input that is no finite number.
 */
import { formatMoney } from './money'

test.each<[number | string, Parameters<typeof formatMoney>[1], string]>([
  ['12.5', {}, '$12.50'],
  [-3, {}, '-$3.00'],
  [999.99, {}, '$999.99'],
  [-1234567.5, {}, '-$1,234,567.50'],
  [2000, { trimCents: true }, '$2,000'],
  [0.3 - 0.1 - 0.2, {}, '$0.00'],
  ['', {}, '$0.00'],
  [Infinity, {}, '$0.00'],
  [100, { trimCents: true }, '$100'],
  [10.5, { trimCents: true }, '$10.50'],
  [5, { spaced: true }, '$ 5.00'],
  [5, { currency: 'chf' }, 'CHF5.00'],
])('%p with %j is %s', (amount, format, text) => {
  // The case's format is spread last, so its currency wins over USD, which otherwise replaces the
  // configured default.
  expect(formatMoney(amount, { currency: 'USD', ...format })).toBe(text)
})
