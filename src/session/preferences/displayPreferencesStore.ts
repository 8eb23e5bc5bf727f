import { makeAutoObservable, runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import { readStored } from '@/config/readStored'
import { writeStored } from '@/config/writeStored'
import { core } from '@/core'
import { session } from '@/core/session'
import { localeStore } from '@/i18n/localeStore'
import { apiService } from '@/net/apiService'
import type { DisplayPreferences } from '@/net/replies/session'
import { devWarn } from '@/platform/devWarn'
import { readPrivacy, savePrivacy } from '@/session/sessionHooks'

const oddsKey = 'ODDS_TYPE'
const oddsFormats = ['DECIMAL', 'FRACTIONAL', 'MONEYLINE']

const isOddsFormat = (text: unknown): text is string => typeof text === 'string' && oddsFormats.includes(text)

/** The customer's display preferences for prices, balances and their profile. */
class DisplayPreferencesStore {
  /** The social profile is hidden from followers. */
  privateProfile = false
  /** The server's values plus the customer's changes since. */
  private known: DisplayPreferences = {}
  /** Unsaved changes. Only these are sent, so that another device's choices are kept. */
  private unsaved: DisplayPreferences = {}
  /** Changes since the last read was sent. Its reply may not hold them, even when they are saved by now. */
  private recent: DisplayPreferences = {}
  private savedPrivacy = false
  /** The server's values have loaded. Nothing is sent before that. */
  private isRead = false
  /** One save follows the other, so that the server ends with the last choice. */
  private saving = Promise.resolve()

  constructor() {
    makeAutoObservable<this, 'saving'>(this, { saving: false }, { autoBind: true })
  }

  get oddsFormat(): string {
    return Globals.oddsType
  }

  get language(): string {
    return this.known.language ?? localeStore.locale
  }

  get timezone(): string | null {
    return this.known.timezone ?? null
  }

  get showBalance(): boolean {
    return this.known.showBalance ?? true
  }

  /** The betslip accepts every price change without asking. */
  get acceptAllOddsChange(): boolean {
    return this.known.acceptAllOddsChange ?? Globals.Features('betslip.priceChangeAcceptedAsDefault') === true
  }

  /** Applies to all prices at once and persists across restarts. */
  async setOddsFormat(format: string): Promise<void> {
    this.change({ oddsFormat: format })
    await this.applyOddsFormat(format)
  }

  setShowBalance(flag: boolean): void {
    this.change({ showBalance: flag })
  }

  setAcceptAllOddsChange(flag: boolean): void {
    this.change({ acceptAllOddsChange: flag })
  }

  /** False if the server could not be told. Only it can hide a profile, so the switch then goes back. */
  async setPrivateProfile(flag: boolean): Promise<boolean> {
    this.privateProfile = flag
    await this.updateAccountPreferences()
    // A newer choice has its own save.
    if (flag === this.savedPrivacy || flag !== this.privateProfile) return true
    runInAction(() => (this.privateProfile = this.savedPrivacy))
    return false
  }

  setTimezone(name: string): void {
    this.change({ timezone: name })
  }

  /** Restarts the app in the new language. */
  async setLanguage(code: string): Promise<void> {
    this.change({ language: code })
    await this.updateAccountPreferences()
    await localeStore.setLocale(code)
  }

  /** Loads the format stored on this device, then the account's preferences from the server. */
  async fetch(): Promise<void> {
    const isCurrent = session.mark()
    this.recent = {}
    const stored = await readStored(oddsKey)
    if (!isCurrent()) return
    if (isOddsFormat(stored)) await this.applyOddsFormat(stored)

    const [{ displayPreferences = {} }] = await Promise.all([apiService.getAccountPreferences(), this.fetchPrivacy()])
    if (!isCurrent()) return
    runInAction(() => {
      this.known = { ...displayPreferences, ...this.unsaved, ...this.recent }
      this.isRead = true
    })
    const { oddsFormat } = this.known
    if (isOddsFormat(oddsFormat)) await this.applyOddsFormat(oddsFormat)
    await this.updateAccountPreferences()
  }

  /** Keeps a change that is not saved yet. Without an answer nothing changes. */
  async fetchPrivacy(): Promise<void> {
    const isCurrent = session.mark()
    const isPrivate = await readPrivacy().catch(() => undefined)
    if (!isCurrent() || isPrivate === undefined) return
    runInAction(() => {
      if (this.privateProfile === this.savedPrivacy) this.privateProfile = isPrivate
      this.savedPrivacy = isPrivate
    })
  }

  /** Resolves once every change is sent. Whatever fails goes with the next save. */
  updateAccountPreferences(): Promise<void> {
    this.saving = this.saving.then(this.save)
    return this.saving
  }

  private async save(): Promise<void> {
    if (!this.isRead) return
    const isCurrent = session.mark()
    const { unsaved, privateProfile } = this
    this.unsaved = {}
    try {
      if (Object.keys(unsaved).length) await apiService.setAccountPreferences({ displayPreferences: unsaved })
      if (!isCurrent() || privateProfile === this.savedPrivacy) return
      await savePrivacy(privateProfile)
      if (isCurrent()) runInAction(() => (this.savedPrivacy = privateProfile))
    } catch (error) {
      devWarn('The preferences could not be saved', error)
      if (isCurrent()) runInAction(() => (this.unsaved = { ...unsaved, ...this.unsaved }))
    }
  }

  /** The next customer starts with their own preferences. */
  clear(): void {
    Object.assign(this, { known: {}, unsaved: {}, recent: {}, saving: Promise.resolve() })
    this.isRead = this.privateProfile = this.savedPrivacy = false
  }

  private change(choice: DisplayPreferences): void {
    for (const preferences of [this.known, this.unsaved, this.recent]) Object.assign(preferences, choice)
    void this.updateAccountPreferences()
  }

  private async applyOddsFormat(format: string): Promise<void> {
    Globals.setOddsType(format)
    core.config.priceFormat = format
    await writeStored(oddsKey, format)
  }
}

export const displayPreferencesStore = new DisplayPreferencesStore()
