import dayjs from 'dayjs'
import { makeAutoObservable } from 'mobx'
import type { TranslationTable } from '@/config/brandTypes'
import { buildFeature } from '@/config/features'
import { jurisdictionStore } from '@/config/jurisdictionStore'
import { readStored } from '@/config/readStored'
import { skinRegistry } from '@/config/skinRegistry'
import { writeStored } from '@/config/writeStored'
import { parseJson } from '@/core/wire/parseJson'
import { devWarn } from '@/platform/devWarn'
import { restart } from '@/platform/restart'

interface LocaleChoice {
  code: string
  label: string
  flagCode: string
}

const storageKey = 'translation'
/** Legacy key of the language chosen in the account's preferences. */
const formerStorageKey = 'locale'
const fallbackTable = 'enUs'

/** Lower-case language codes to the country that represents them. */
export const countriesByLocale: ReadonlyMap<string, string> = new Map([
  ['zh-cn', 'CN'],
  ['cn', 'CN'],
  ['ar', 'SA'],
  ['en', 'GB'],
  ['en-gb', 'GB'],
  ['en-ca', 'CA'],
  ['en-us', 'US'],
  ['de', 'DE'],
  ['it', 'IT'],
  ['ja', 'JP'],
  ['fa', 'IR'],
  ['pt', 'PT'],
  ['pt-br', 'BR'],
  ['es', 'ES'],
  ['sv', 'SE'],
  ['fr', 'FR'],
])

/** Table names are accepted as languages too. */
const countriesByTable = new Map([
  ['enca', 'CA'],
  ['enus', 'US'],
  ['frca', 'FR-CA'],
])

async function storedCode(key: string): Promise<string> {
  const text = await readStored(key)
  if (!text) return ''
  const code = parseJson(text)
  if (typeof code === 'string') return code
  devWarn(`The language stored under "${key}" can not be read and is ignored`)
  return ''
}

/** The app's translation table. Chosen once at start; changing the language restarts the app. */
export class LocaleStore {
  /** The chosen code, for example "en-us". */
  locale = ''
  /** Region for phone numbers; empty for a language without a country. */
  countryCode = 'GB'
  isModalVisible = false
  /** The languages that the server offers in the customer's segment. */
  availableLocales: LocaleChoice[] = []
  private texts: TranslationTable = {}
  private laterParts: (() => Promise<TranslationTable>)[] = []

  constructor(private restartApp = restart) {
    makeAutoObservable<this, 'texts' | 'laterParts' | 'restartApp'>(
      this,
      { locale: false, countryCode: false, texts: false, laterParts: false, restartApp: false },
      { autoBind: true },
    )
  }

  /** Rejects when the table fails to load, as the app cannot run without texts. */
  async init(american = false): Promise<void> {
    const code =
      (await storedCode(storageKey)) ||
      (await storedCode(formerStorageKey)) ||
      String(buildFeature('locale.defaultCountryCode') ?? 'en-us')
    this.locale = american && code.toLowerCase() === 'en' ? 'en-us' : code
    // Dates of all other languages stay English.
    if (code.toLowerCase() === 'fr') {
      await import('dayjs/locale/fr')
      dayjs.locale('fr')
    }
    await this.setTranslation()
  }

  /** Loads the texts that the first page does not need. Lazy screens wait for them. */
  async loadWhole(): Promise<void> {
    const parts = await Promise.all(this.laterParts.map((load) => load()))
    this.texts = Object.assign({}, this.texts, ...parts)
    this.laterParts = []
  }

  getLocale(): string {
    return this.locale
  }

  /** The text with its placeholders filled; undefined for an unknown key. Never throws. */
  translate(key: string, params?: unknown): string | undefined {
    const text = Object.hasOwn(this.texts, key) ? this.texts[key] : undefined
    if (!text || typeof params !== 'object' || params === null) return text || undefined
    const values = params as Record<string, unknown>
    // A single pass, so that braces or "$&" inside a value stay literal.
    return text.replace(/\{([^{}]+)\}/g, (placeholder, name: string) =>
      Object.hasOwn(values, name) ? String(values[name] ?? '') : placeholder,
    )
  }

  /** Stores the new language, then restarts the app. */
  async setTranslationOnChange(code: string): Promise<void> {
    if (await writeStored(storageKey, JSON.stringify(code))) this.restartApp()
  }

  /** The language of the account's preferences is the app's language. */
  setLocale(code: string): Promise<void> {
    return this.setTranslationOnChange(code)
  }

  localeToCountry(code: string): void {
    const name = code.toLowerCase()
    this.countryCode = countriesByLocale.get(name) ?? countriesByTable.get(name) ?? ''
  }

  toggleLocaleModal(visible: boolean): void {
    this.isModalVisible = visible
  }

  private async setTranslation(): Promise<void> {
    const tables = skinRegistry.translations
    const names = [this.locale, jurisdictionStore.location, fallbackTable]
    const table = names.filter((name) => Object.hasOwn(tables, name)).map((name) => tables[name])[0]
    const [first, ...others] = Array.isArray(table) ? table : [async () => table ?? {}]
    this.texts = (await first?.()) ?? {}
    this.laterParts = others
  }
}

export const localeStore = new LocaleStore()
