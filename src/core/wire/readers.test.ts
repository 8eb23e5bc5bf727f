import { either, inMember, listOf, mapOf, optional, read, recordOf, withDefault } from './readers'

test.each<[string, (value: unknown) => unknown, unknown, unknown]>([
  ['an amount as a text', read.money, '12.50', 12.5],
  ['an empty text', read.money, ' ', undefined],
  ['an id as a text', read.id, '7001', 7001],
  ['an id that is no number', either(read.id, read.text), '0012', '0012'],
  ['an id with more digits than a number holds', read.text, JSON.parse('9007199254740993'), undefined],
  ['such an id as a text', read.text, '9007199254740993', '9007199254740993'],
  ['a flag as a text', read.flag, 'false', false],
  ['a time in milliseconds as a text', read.time, '1798300800000', 1798300800000],
  ['a time in UTC', read.time, '2026-12-26T16:00:00.000Z', 1798300800000],
  ['a time with an offset', read.time, '2026-12-26T11:00:00-0500', 1798300800000],
  ['a time without a zone', read.time, '2026-12-26 16:00', 1798300800000],
  ['a date', read.time, '2026-12-26', 1798243200000],
  ['no time', read.time, 'soon', undefined],
  ['a list with a bad entry', listOf(read.id), [1, 'x', null, '2'], [1, 2]],
  ['no list', listOf(read.id), null, []],
  ['an empty record for an empty list', inMember('Bets', mapOf(read.id)), {}, { Bets: {} }],
  ['a list that is missing beside something else', inMember('Bets', mapOf(read.id)), { status: 'error' }, undefined],
  ['a map with a bad member', mapOf(read.flag), { a: true, b: 'x' }, { a: true }],
  ['a record without a member that it needs', recordOf({ id: read.id }), { name: 'x' }, undefined],
  ['an unreadable optional member', recordOf({ id: optional.id }), { id: 'x' }, { id: undefined }],
  ['an unreadable member with a default', recordOf({ id: withDefault(read.id, 0) }), { id: 'x' }, { id: 0 }],
])('%s', (_, reader, value, result) => expect(reader(value)).toEqual(result))

test('what has the app’s form already is not copied', () => {
  const record = { id: 1, more: { names: ['a'] } }
  expect(recordOf({ id: read.id, more: recordOf({ names: listOf(read.text) }) })(record)).toBe(record)
})
