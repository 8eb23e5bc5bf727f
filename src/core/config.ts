import { makeAutoObservable } from 'mobx'
import { isLoopback } from '@/platform/url'
import { feature, options } from './options'

export type PriceFormat = 'DECIMAL' | 'FRACTIONAL' | 'MONEYLINE'

interface Preferences {
  currency: string
  priceFormat: string
  layoutSegment: string
}

/** Any letter case, and "decimal" for a text that names no format. */
export function toPriceFormat(text: string): PriceFormat {
  const format = text.toUpperCase()
  return format === 'MONEYLINE' || format === 'FRACTIONAL' ? format : 'DECIMAL'
}

export class Config {
  /** What the app wrote, also before `init`, stands over what `init` was given. */
  private written = { session: '', username: '', accountId: '', currency: '', priceFormat: '', layoutSegment: '' }
  private given: Preferences = { currency: '', priceFormat: '', layoutSegment: '' }

  constructor() {
    makeAutoObservable(this, { isDevUat: false }, { autoBind: true })
  }

  /** Takes the first values from the options. */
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
    return this.written.session
  }

  set session(token: string) {
    this.written.session = token
  }

  get username(): string {
    return this.written.username
  }

  set username(name: string) {
    this.written.username = name
  }

  get accountId(): string {
    return this.written.accountId
  }

  set accountId(id: string) {
    this.written.accountId = id
  }

  get currency(): string {
    return this.written.currency || this.given.currency
  }

  set currency(code: string) {
    this.written.currency = code
  }

  get priceFormat(): PriceFormat {
    return toPriceFormat(this.written.priceFormat || this.given.priceFormat)
  }

  set priceFormat(format: string) {
    this.written.priceFormat = format
  }

  get layoutSegment(): string {
    return this.written.layoutSegment || this.given.layoutSegment
  }

  set layoutSegment(segment: string) {
    this.written.layoutSegment = segment
  }

  get isDevUat(): boolean {
    return isLoopback(options.domain) || /dev|uat/i.test(options.domain.split('.')[0] ?? '')
  }

  translate(key: string): string {
    return options.translate(key)
  }
}

export const config = new Config()
