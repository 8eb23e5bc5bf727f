/*
 * Checks how a LocaleStore picks its language and table at start, fills placeholders, loads later
 * parts and leaves a change to the next start. Tests that need a table go through `started`, which
 * seeds storage and the jurisdiction before it initialises a new store, since `init` reads both.
 * Storage, the jurisdiction store and the dayjs locale are shared between tests, so leftovers
 * there could decide the next test's language.
 */
import dayjs from 'dayjs'
import { Globals } from '@/base/Globals'
import { translations } from '@/brand/translations/translations'
import type { Translations, TranslationTable } from '@/config/brandTypes'
import { jurisdictionStore } from '@/config/jurisdictionStore'
import { storage } from '@/platform/storage'
import { brandSkin } from '@/test/installBrand'
import { LocaleStore } from './localeStore'

const restart = jest.fn()

/**
 * `stored` holds raw storage text, so a language needs its JSON quotes. Arkansas is the sole
 * location, which makes AR the place's table name. `american` defaults to true here but to false
 * in `init`; it turns a stored "en" into "en-us".
 */
async function started(tables: Translations, stored: Record<string, string> = {}, american = true) {
  for (const [key, text] of Object.entries(stored)) await storage.setItem(key, text)
  await jurisdictionStore.init({
    ...brandSkin,
    config: { ...brandSkin.config, locations: [{ code: 'AR', name: 'Arkansas', country: 'US' }] },
    translations: tables,
  })
  const store = new LocaleStore(restart)
  await store.init(american)
  return store
}

afterEach(async () => {
  restart.mockReset()
  dayjs.locale('en')
  await Promise.all(['translation', 'locale'].map(storage.removeItem))
})

test('the brand uses US English from the first start', async () => {
  const store = await started(translations)
  expect(store.getLocale()).toBe('en-us')
  expect(store.translate('sport.name.american_football')).toBe('Football')
  expect(store.translate('betslip.quick_stake', { num: 3 })).toBe('Quick Stake 3')
})

// The directives make type checking fail if a misspelt key is ever accepted. Annotating `code` as
// string keeps it as wide as a value from a reply, not a literal.
test('a misspelt key does not compile, and a code from the server passes', () => {
  const code: string = 'sport.name.cricket'
  // @ts-expect-error
  Globals.translate('myBets.tilte')
  // @ts-expect-error
  Globals.translate(`sprot.name.${code}`)
  expect([code, `sport.name.${code}` as const].map((key) => Globals.translate(key, '?'))).toEqual(['?', '?'])
})

/**
 * Tables are tried by language, then place, then enUs. The code "en-us" is not the table name
 * "enUs", so US English in Arkansas gives Howdy, not Hello.
 */
const tables = { enUs: { hi: 'Hello' }, AR: { hi: 'Howdy' }, fr: { hi: 'Bonjour' } }

// An unusable `translation` falls through to `locale` and then to the default. An unknown code
// such as "sv" stays the locale and just borrows another table.
test.each<[string, Translations, Record<string, string>, string, string]>([
  ['the stored language', tables, { translation: '"fr"' }, 'fr', 'Bonjour'],
  ['a language that older versions kept apart', tables, { locale: '"fr"' }, 'fr', 'Bonjour'],
  ['the newer of two stored languages', tables, { locale: '"fr"', translation: '"en-us"' }, 'en-us', 'Howdy'],
  ['the table of the place without one of the language', tables, { translation: '"sv"' }, 'sv', 'Howdy'],
  ['the last table without either', { enUs: tables.enUs }, { translation: '"sv"' }, 'sv', 'Hello'],
  ['plain English as that of the market', tables, { translation: '"en"' }, 'en-us', 'Howdy'],
  ['the default in place of a broken text', tables, { translation: '{"fr' }, 'en-us', 'Howdy'],
  ['the default in place of a stored record', tables, { translation: '{"code":"fr"}' }, 'en-us', 'Howdy'],
  ['no table by the name of a built-in', tables, { translation: '"constructor"' }, 'constructor', 'Howdy'],
])('chosen at start: %s', async (_what, known, stored, locale, text) => {
  const warn = jest.spyOn(console, 'warn').mockImplementation()
  const store = await started(known, stored)
  warn.mockRestore()
  expect(store.getLocale()).toBe(locale)
  expect(store.translate('hi')).toBe(text)
})

test('dates are written in French for a French app, and in English otherwise', async () => {
  await started(tables, { translation: '"fr"' })
  expect(dayjs('2026-08-01').format('MMMM')).toBe('août')
  // `init` switches dayjs to French but never back, so without this line the second start would
  // still give août.
  dayjs.locale('en')
  await started(tables, { translation: '"sv"' })
  expect(dayjs('2026-08-01').format('MMMM')).toBe('August')
})

test('a table part that fails to load rejects its callers, and a retry can succeed', async () => {
  let online = false
  // `online` is read at each call, so the same loader can fail first and succeed later.
  const part = (table: TranslationTable) => async () => {
    if (!online) throw new Error('offline')
    return table
  }
  const enUs = [part({ hi: 'Hello' }), part({ bye: 'Goodbye' })]
  await expect(started({ enUs })).rejects.toThrow('offline')
  online = true
  const store = await started({ enUs })
  expect(['hi', 'bye'].map((key) => store.translate(key))).toEqual(['Hello', undefined])

  online = false
  // The store drops its later parts only after all of them have loaded, so a failed call leaves
  // them for the retry.
  await expect(store.loadWhole()).rejects.toThrow('offline')
  online = true
  await store.loadWhole()
  expect(['hi', 'bye'].map((key) => store.translate(key))).toEqual(['Hello', 'Goodbye'])
})

// Placeholders are filled in one pass: amount "{currency}" with currency "$&" gives "$&{currency}
// of $&", where a second pass would fill the inserted braces. An undefined value becomes empty
// text, while a name that is not an own property keeps its braces.
test.each<[string, unknown, string | undefined]>([
  ['both', { amount: 5, currency: '$' }, '$5 of $'],
  ['none', { amount: 5 }, 'plain'],
  ['both', 7, '{currency}{amount} of {currency}'],
  ['both', null, '{currency}{amount} of {currency}'],
  ['both', { amount: '{currency}', currency: '$&' }, '$&{currency} of $&'],
  ['both', { amount: undefined, currency: 'USD ' }, 'USD  of USD '],
  ['double', { amount: 5 }, '{5}'],
  ['inherited', {}, '{constructor}'],
  ['empty', undefined, undefined],
  ['absent', { amount: 5 }, undefined],
  ['constructor', undefined, undefined],
  ['__proto__', undefined, undefined],
])('the text %j with %j is %j', async (key, params, text) => {
  const store = await started({
    enUs: {
      both: '{currency}{amount} of {currency}',
      none: 'plain',
      double: '{{amount}}',
      inherited: '{constructor}',
      empty: '',
    },
  })
  expect(store.translate(key, params)).toBe(text)
})

test.each(['setTranslationOnChange', 'setLocale'] as const)('%s takes effect at the next start', async (change) => {
  const store = await started(tables)
  await store[change]('fr')
  expect(restart).toHaveBeenCalledTimes(1)
  expect(store.translate('hi')).toBe('Howdy')
  expect((await started(tables)).translate('hi')).toBe('Bonjour')
})

test('a language that can not be stored does not restart the app', async () => {
  const store = await started(tables)
  const warn = jest.spyOn(console, 'warn').mockImplementation()
  const write = jest.spyOn(storage, 'setItem').mockRejectedValueOnce(new Error('full'))
  await store.setTranslationOnChange('fr')
  expect(restart).not.toHaveBeenCalled()
  write.mockRestore()
  warn.mockRestore()
})

// The lookup needs no start. "frCa" is lower-cased and found among the table names; an unknown
// code replaces the initial GB with empty text.
test.each([
  ['EN-US', 'US'],
  ['en-GB', 'GB'],
  ['frCa', 'FR-CA'],
  ['constructor', ''],
  ['xx', ''],
])('%s belongs to "%s"', (code, country) => {
  const store = new LocaleStore(restart)
  store.localeToCountry(code)
  expect(store.countryCode).toBe(country)
})
