import { makeAutoObservable } from 'mobx'
import { isLoopback } from '@/platform/url'
import { feature, options } from './options'
import { session } from './session'

type PriceFormat = 'DECIMAL' | 'FRACTIONAL' | 'MONEYLINE'

/** Case-insensitive; an unknown format falls back to "decimal". */
export function toPriceFormat(text: string): PriceFormat {
  const format = text.toUpperCase()
  return format === 'MONEYLINE' || format === 'FRACTIONAL' ? format : 'DECIMAL'
}

class Config {
  /** Values set by the app, even before `init`, override those passed to `init`. */
  private values = { priceFormat: '', layoutSegment: '' }
  private given = { currency: '', priceFormat: '', layoutSegment: '' }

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

  /** The session token, empty while logged out. */
  get session(): string {
    return session.token
  }

  get username(): string {
    return session.username
  }

  get accountId(): string {
    return session.accountId
  }

  get currency(): string {
    return session.currency || this.given.currency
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
