import { makeAutoObservable } from 'mobx'
import { isLoopback } from '@/platform/url'
import { feature, options } from './options'

type PriceFormat = 'DECIMAL' | 'FRACTIONAL' | 'MONEYLINE'

interface Preferences {
  currency: string
  priceFormat: string
  layoutSegment: string
}

/** Case-insensitive; an unknown format falls back to "decimal". */
export function toPriceFormat(text: string): PriceFormat {
  const format = text.toUpperCase()
  return format === 'MONEYLINE' || format === 'FRACTIONAL' ? format : 'DECIMAL'
}

class Config {
  /** Values set by the app, even before `init`, override those passed to `init`. */
  private values = { session: '', username: '', accountId: '', currency: '', priceFormat: '', layoutSegment: '' }
  private given: Preferences = { currency: '', priceFormat: '', layoutSegment: '' }
  /** Incremented on every login and logout. */
  epoch = 0

  constructor() {
    makeAutoObservable(this, { isDevUat: false }, { autoBind: true })
  }

  /** Takes the initial values from the options. */
  start(): void {
    const currency = feature('currency')
    this.given = {
      currency: typeof currency === 'string' ? currency : '',
      priceFormat: options.priceFormat,
      layoutSegment: options.layoutSegment,
    }
  }

  /** The session token, empty while logged out. The account stream follows it. */
  get session(): string {
    return this.values.session
  }

  set session(token: string) {
    this.values.session = token
  }

  get username(): string {
    return this.values.username
  }

  set username(name: string) {
    this.values.username = name
  }

  get accountId(): string {
    return this.values.accountId
  }

  set accountId(id: string) {
    if (id !== this.values.accountId) this.epoch += 1
    this.values.accountId = id
  }

  get currency(): string {
    return this.values.currency || this.given.currency
  }

  set currency(code: string) {
    this.values.currency = code
  }

  get priceFormat(): PriceFormat {
    return toPriceFormat(this.values.priceFormat || this.given.priceFormat)
  }

  set priceFormat(format: string) {
    this.values.priceFormat = format
  }

  get layoutSegment(): string {
    return this.values.layoutSegment || this.given.layoutSegment
  }

  set layoutSegment(segment: string) {
    this.values.layoutSegment = segment
  }

  get isDevUat(): boolean {
    return isLoopback(options.domain) || /dev|uat/i.test(options.domain.split('.')[0] ?? '')
  }

  translate(key: string): string {
    return options.translate(key)
  }
}

export const config = new Config()
