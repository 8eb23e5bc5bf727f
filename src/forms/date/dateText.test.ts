/*
 * Checks that text already in the brand's format is kept, that other dates are converted to it,
 * and that unusable input gives undefined.
 */
import { appStore } from '@/base/appStore'
import { dateText, type DateValue } from './dateText'

// The features live in a shared store, so they would leak into later tests.
afterEach(() => (appStore.features = undefined))

test.each<[string, DateValue | undefined, string | undefined]>([
  ['MM/DD/YYYY', '1990-05-01', '05/01/1990'],
  ['MM/DD/YYYY', Date.UTC(1990, 4, 1), '05/01/1990'],
  ['MM/DD/YYYY', '05/01/1990', '05/01/1990'],
  ['DD/MM/YYYY', '05/01/1990', '05/01/1990'],
  ['DD/MM/YYYY', '31/12/1990', '31/12/1990'],
  ['DD/MM/YYYY', 'soon', undefined],
  ['DD/MM/YYYY', null, undefined],
])('in %s, %s is %s', (dateFormat, value, expected) => {
  appStore.features = { dateFormat }
  expect(dateText(value)).toBe(expected)
})
