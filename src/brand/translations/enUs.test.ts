/*
 * Checks the merged text table against the modules on disk, then the form of its keys,
 * placeholders and variants, the size of key families and a few exact wordings. Most checks
 * collect the offending keys and compare them with an empty list, so a failure names the keys.
 */
import { readdirSync } from 'node:fs'
import { enUs } from './enUs'

const texts = Object.entries<string>(enUs)
const keys = new Set(Object.keys(enUs))

test('every module is in the table, and no two define the same key', () => {
  const modules = readdirSync(__dirname).filter(
    (file) => /^[a-z]/.test(file) && !/^(enUs|firstTexts|laterTexts|translations)\b/.test(file),
  )
  const all = modules.flatMap((file) => Object.values<object>(require(`./${file}`)).flatMap(Object.keys))
  // The list keeps repeats, which a set would hide. In a, b, a the last key stands at position 2
  // but is first found at 0, so it is reported.
  expect(all.filter((key, position) => all.indexOf(key) !== position)).toEqual([])
  expect(new Set(all)).toEqual(keys)
})

test('keys are trimmed and no text is empty', () => {
  expect(texts.filter(([key, text]) => /\s/.test(key) || !text.trim()).map(([key]) => key)).toEqual([])
})

test('placeholders are a name of letters and digits in single braces', () => {
  // Well-formed placeholders are cut out first, so a brace that remains marks a broken one:
  // `{num}` vanishes, `{bet_num}` stays because of its underscore.
  const broken = texts.filter(([, text]) => /[{}]/.test(text.replaceAll(/\{[A-Za-z0-9]+\}/g, '')))
  expect(broken.map(([key]) => key)).toEqual([])
})

test('every variant of a text has its base text', () => {
  const variants = [...keys].filter((key) => /(_plural|\.no_amount|\.short)$/.test(key))
  expect(variants.filter((key) => !keys.has(key.replace(/(_plural|\.no_amount|\.short)$/, '')))).toEqual([])
  // The check above starts from the variants, so it would not notice a missing one; these are
  // therefore required by name.
  expect([...keys]).toEqual(
    expect.arrayContaining([
      'betslip.num_bet_placed_plural',
      'betslip.error.bet_limit.no_amount',
      'betslip.error.stake_limit.no_amount',
      'betslip.error.self_stake_limit.no_amount',
    ]),
  )
})

test('texts without an amount have no placeholder for one', () => {
  expect(texts.filter(([key, text]) => key.endsWith('.no_amount') && text.includes('{'))).toEqual([])
})

// Codes come from the server, so these families must cover them all.
test.each<[string, number]>([
  ['sport.name.', 128],
  ['betslip.error.', 94],
  ['betslip.bet_name.', 40],
  ['betslip.cashout_error.', 12],
  ['login.error.', 14],
  ['status.general.', 13],
  ['register.security.question_', 7],
  ['widget.tab.', 11],
])('the family "%s" has %d texts', (family, count) => {
  expect([...keys].filter((key) => key.startsWith(family))).toHaveLength(count)
})

test.each<[keyof typeof enUs, string]>([
  ['sport.name.soccer', 'Soccer'],
  ['sport.name.football', 'Soccer'],
  ['sport.name.ice_hockey', 'Hockey'],
  ['sport.name.live', 'In-Game'],
  ['spinWheel.reward.full', 'FULL'],
  ['self_exclusion.bet_count_limit', 'Bet Count Limit'],
  ['widget.tab.now&Next', 'Now & Next'],
  ['header.favourites', 'Favorites'],
])('%s reads "%s"', (key, text) => {
  expect(enUs[key]).toBe(text)
})
