/*
 * Sends values through `fitSettings` with a default beside them, and checks what is left. The name
 * `setting` has no example in `fitSettings.ts`, so the default in a row alone decides which type
 * is accepted. A refused value leaves no member behind, which reads as `undefined`.
 */
import { fitSettings } from './fitSettings'

/**
 * The first entry is the example for every entry sent: `label` must be there, while the flag
 * `active` may be absent.
 */
const tabs = [{ label: 'All', active: true }]

test.each<[string, unknown, unknown, unknown]>([
  ['digits for a text', '', 20, '20'],
  ['false for a text', 'key', false, ''],
  ['a text for a pattern', /a/, '^b$', '^b$'],
  ['an empty text for a flag', true, '', false],
  ['a text for a number', 15, 'soon', undefined],
  ['a flag for a list', ['slip'], true, undefined],
  ['a list for a text', '', ['a'], undefined],
  ['null in a list', [], [null], undefined],
  ['an entry without a member', tabs, [{ active: true }], undefined],
  ['an entry without a flag', tabs, [{ label: 'Bets' }], [{ label: 'Bets' }]],
  ['a number for a branch', { enabled: true }, 7, undefined],
  ['a branch for a text', '', { a: 'b' }, undefined],
  ['one wrong member of a branch', { a: 1, b: 1 }, { a: 2, b: 'x' }, { a: 2 }],
  ['a zero without a default', undefined, 0, false],
  ['a setting without a default', undefined, { a: ['b'], c: 1 }, { a: ['b'], c: 1 }],
])('%s', (_, byDefault, sent, kept) => {
  expect(fitSettings({ setting: sent }, { setting: byDefault }).setting).toEqual(kept)
})

test('members with any name are fitted to their example', () => {
  const sent = { routing: { gradient: { casino: 'red', sports: ['red'] } }, timeZoneOverride: { a: 5, b: { c: 'd' } } }
  // The "*" examples decide here: `casino` is a text where a list is due and goes, 5 becomes '5',
  // and the record `b` can't be a text.
  expect(fitSettings(sent, {})).toEqual({ routing: { gradient: { sports: ['red'] } }, timeZoneOverride: { a: '5' } })
})

test('false takes away a whole part of the frame, and no other branch', () => {
  const sent = { bottomMenu: false, header: { secondHeader: false, balances: false }, footer: { images: false } }
  const kept = { bottomMenu: false, header: { secondHeader: false }, footer: { images: false } }
  // `header.balances` is not among the switches, so `false` does not fit its record and is
  // dropped.
  expect(fitSettings(sent, { header: { balances: { cash: true }, secondHeader: { clock: true } } })).toEqual(kept)
})
