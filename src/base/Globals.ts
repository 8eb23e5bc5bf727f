import { action, makeObservable, observable } from 'mobx'
import type { TextKey, TranslationKey } from '@/brand/translations/TextKey'
import { readFeature } from '@/config/features'
import type { FeaturePath, FeatureValue } from '@/config/featureTypes'
import { CURRENCY_SYMBOL_DICT } from '@/core/money'
import { session } from '@/core/session'
import { appStore } from './appStore'

export interface SegmentCodes {
  segment: string
  locale: string
  channelCode: string
  channelId: number
}

export type TextParams = Record<string, unknown>
type Translate = (key: string, params?: TextParams) => string | undefined

interface TranslateKey {
  /** First, so that the editor offers these keys. */
  (key: TranslationKey, fallback?: string, params?: TextParams, letterCase?: number): string
  <Key extends string>(key: TextKey<Key>, fallback?: string, params?: TextParams, letterCase?: number): string
}

const letterCases: Record<number, (text: string) => string> = {
  1: (text) => text.toLowerCase(),
  2: (text) => text.toUpperCase(),
}

/** Services used by every screen. Boot installs the translations and the segment's codes. */
class GlobalServices {
  language = ''
  /** The odds format in use: "MONEYLINE", "DECIMAL" or "FRACTIONAL". */
  oddsType = ''
  private codes: SegmentCodes = { segment: '', locale: '', channelCode: '', channelId: 6 }
  private texts: Translate = () => undefined

  constructor() {
    makeObservable(this, { language: observable, oddsType: observable, install: action, setOddsType: action })
  }

  get segment(): string {
    return this.codes.segment
  }

  get locale(): string {
    return this.codes.locale
  }

  get channelCode(): string {
    return this.codes.channelCode
  }

  get channelId(): number {
    return this.codes.channelId
  }

  /** `codes` is re-read on each call, so the store that holds them can be passed directly. */
  install(parts: { codes: SegmentCodes; texts: Translate; language: string; oddsType: string }): void {
    this.codes = parts.codes
    this.texts = parts.texts
    this.language = parts.language
    this.oddsType = parts.oddsType
  }

  setOddsType(format: string): void {
    this.oddsType = format
  }

  /** Never throws. `letterCase` 1 gives lower case, 2 upper case. A misspelt key does not compile. */
  translate: TranslateKey = (key: string, fallback = '', params?: TextParams, letterCase?: number): string => {
    const text = this.texts(key, params) ?? fallback
    return letterCases[letterCase ?? 0]?.(text) ?? text
  }

  /** A feature's value, with the server's settings on top. A path that no layer sets goes in `DeclaredFeatures`. */
  Features = <Path extends FeaturePath>(path: Path): FeatureValue<Path> => readFeature(appStore.liveFeatures, path)

  /** Defaults to the account's currency; empty for a currency without a symbol. */
  CurrencySymbol = (currency = session.currency || this.Features('currency')): string | undefined =>
    currency === undefined ? undefined : CURRENCY_SYMBOL_DICT[currency]

  navigate = appStore.navigate

  tryNavigate = appStore.tryNavigate

  goBack = appStore.goBack
}

export const Globals = new GlobalServices()
