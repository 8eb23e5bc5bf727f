import { makeAutoObservable, runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import { defaultOddsFormat } from '@/config/defaultOddsFormat'
import { readStored } from '@/config/readStored'
import { writeStored } from '@/config/writeStored'
import { core } from '@/core'
import { isDefiniteRefusal } from '@/core/errors'
import { session } from '@/core/session'
import { localeStore } from '@/i18n/localeStore'
import { apiService } from '@/net/apiService'
import type { DisplayPreferences } from '@/net/replies/session'
import { devWarn } from '@/platform/devWarn'
import { readPrivacy, savePrivacy } from '@/session/sessionHooks'

const oddsKey = 'ODDS_TYPE'
const oddsFormats = ['DECIMAL', 'FRACTIONAL', 'MONEYLINE']

const isOddsFormat = (text: unknown): text is string => typeof text === 'string' && oddsFormats.includes(text)

/** The account's format, else the brand's: the app before this one sent "FRACTIONAL" for all who had never chosen. */
function formatOf({ oddsFormat }: DisplayPreferences): string {
  return isOddsFormat(oddsFormat) && oddsFormat !== 'FRACTIONAL' ? oddsFormat : defaultOddsFormat()
}

function applyOddsFormat(format: string): void {
  Globals.setOddsType(format)
  core.config.priceFormat = format
}

async function readHeldPrivacy(): Promise<boolean | null> {
  try {
    return (await readPrivacy()) ?? null
  } catch (error) {
    // A customer may have no social profile.
    if (isDefiniteRefusal(error)) return null
    throw error
  }
}

/** The customer's display preferences for prices, balances and their profile. */
class DisplayPreferencesStore {
  /** What the server holds. Nothing is sent before it is known. */
  readonly held = new Resource(() => this.readHeld(), {
    repeatAlways: true,
    onValue: ({ preferences, format }) => this.take(preferences, format),
  })
  /** Whether the server hides the social profile; null without social betting. */
  readonly heldPrivacy = new Resource(readHeldPrivacy, {
    repeatWhileObserved: true,
    onValue: (isPrivate) => this.takePrivacy(isPrivate),
  })
  /** The social profile is hidden from followers. */
  privateProfile = false
  /** The server's values plus the customer's changes since. */
  private known: DisplayPreferences = {}
  /** Unsaved changes. They are sent with the server's latest values, so that another device's choices are kept. */
  private unsaved: DisplayPreferences = {}
  /** Changes since the last read was sent. Its reply may not hold them, even when they are saved by now. */
  private recent: DisplayPreferences = {}
  private savedPrivacy = false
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

  /** Applies to all prices at once. This device keeps it, for every account. */
  async setOddsFormat(format: string): Promise<void> {
    this.change({ oddsFormat: format })
    applyOddsFormat(format)
    await writeStored(oddsKey, format)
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

  async fetch(): Promise<void> {
    await Promise.all([this.held.load(), this.heldPrivacy.load()])
  }

  private async readHeld() {
    const isCurrent = session.mark()
    // A read that overtakes a save would undo the change.
    await this.saving
    if (isCurrent()) this.recent = {}
    const [chosenHere, { displayPreferences: preferences = {} }] = await Promise.all([
      this.applyStoredFormat(),
      apiService.getAccountPreferences(),
    ])
    return { preferences, format: chosenHere ?? formatOf(preferences) }
  }

  /** The one stored on this device wins over the account's. */
  private async applyStoredFormat(): Promise<string | undefined> {
    const isCurrent = session.mark()
    const stored = await readStored(oddsKey)
    if (!isOddsFormat(stored)) return undefined
    if (isCurrent()) applyOddsFormat(stored)
    return stored
  }

  private take(preferences: DisplayPreferences, format: string): void {
    const changes = { ...this.unsaved, ...this.recent }
    this.known = { ...preferences, ...changes }
    applyOddsFormat(changes.oddsFormat ?? format)
    void this.updateAccountPreferences()
  }

  /** Keeps a change that is not saved yet. */
  private takePrivacy(isPrivate: boolean | null): void {
    if (isPrivate === null) return
    if (this.privateProfile === this.savedPrivacy) this.privateProfile = isPrivate
    this.savedPrivacy = isPrivate
  }

  /** Resolves once every change is sent. Whatever fails goes with the next save. */
  updateAccountPreferences(): Promise<void> {
    this.saving = this.saving.then(this.save)
    return this.saving
  }

  private async save(): Promise<void> {
    if (!this.held.value) return
    const isCurrent = session.mark()
    const { unsaved, privateProfile } = this
    this.unsaved = {}
    try {
      if (Object.keys(unsaved).length) {
        const { known } = this
        const held = await apiService.getAccountPreferences().then(
          ({ displayPreferences }) => displayPreferences,
          () => known,
        )
        if (!isCurrent()) return
        const { language, oddsFormat, timezone, showBalance, acceptAllOddsChange } = this
        // A server may take what is missing for removed.
        const whole = { language, oddsFormat, timezone, showBalance, acceptAllOddsChange, ...held, ...unsaved }
        await apiService.setAccountPreferences({ displayPreferences: whole })
      }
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
    this.privateProfile = this.savedPrivacy = false
  }

  private change(choice: DisplayPreferences): void {
    for (const preferences of [this.known, this.unsaved, this.recent]) Object.assign(preferences, choice)
    void this.updateAccountPreferences()
  }
}

export const displayPreferencesStore = new DisplayPreferencesStore()
