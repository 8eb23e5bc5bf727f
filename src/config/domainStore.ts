import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { buildSettings } from '@/brand/buildSettings'
import { restart } from '@/platform/restart'
import { storage } from '@/platform/storage'
import { hostOf, httpScheme } from '@/platform/url'
import type { BrandConfig, DomainEntry, JurisdictionRecord } from './brandTypes'
import { jurisdictionStore } from './jurisdictionStore'
import { endpointsOf, mergedConfig, type Endpoints } from './mergedConfig'
import { readStored } from './readStored'
import { CONFIG_FIELDS, type ConfigField } from './storageKeys'

const domainKey = 'selected_domain'

/** The website host for an API host, which has an "app-" or "app2." prefix. */
export const getWebUrlFromApp = (host: string): string => host.replace('app-', '').replace('app2.', '')

const isWithin = (host: string, site: string) => `.${host.replace(/:\d+$/, '')}`.endsWith(`.${site}`)

/** The backend that the app talks to, and all URLs derived from it. */
export class DomainStore {
  showEnvSelector = false
  /** Cleared when a tester unlocks the selector. */
  envSelectorBlocked = true
  /** The stored values. The getters of the same names give the effective ones. */
  toggles: Record<ConfigField, boolean> = {
    disableGeocomply: false,
    debug: false,
    casinoEnabled: false,
    allowDevAnalytics: false,
  }
  /** Implemented by the app status store, which is in a higher layer. */
  maintenance = { check: (): void => {}, clearOverride: (): void => {} }
  private chosen: DomainEntry | undefined

  constructor(
    private settings: Pick<typeof buildSettings, 'buildMode' | 'sandbox' | 'developmentSite'> = buildSettings,
    private restartApp = restart,
    private readConfig = mergedConfig,
  ) {
    makeAutoObservable<this, 'settings' | 'restartApp' | 'readConfig' | 'chosen'>(
      this,
      { settings: false, restartApp: false, readConfig: false, maintenance: false, chosen: observableRef },
      { autoBind: true },
    )
  }

  get config(): BrandConfig {
    return this.readConfig()
  }

  /** A test build; any build that talks to a sandbox counts as one. */
  get isStaging(): boolean {
    return this.settings.buildMode === 'STAGING' || this.settings.sandbox !== ''
  }

  get locations(): JurisdictionRecord[] {
    return this.config.locations ?? []
  }

  get multipleLocations(): boolean {
    return this.locations.length > 1
  }

  get bucketName(): string | undefined {
    return this.config.bucketName
  }

  /** The available environments, the default first. */
  get domains(): DomainEntry[] {
    const here = jurisdictionStore.location
    const served = this.config.domains.filter((entry) => !this.multipleLocations || !here || entry.location === here)
    const isFirst = (entry: DomainEntry) => this.settings.buildMode === 'PROD' && entry.name === 'PROD'
    return [...this.sandbox, ...served.filter(isFirst), ...served.filter((entry) => !isFirst(entry))]
  }

  get selectedDomain(): DomainEntry {
    const entry = this.chosen ?? this.domains[0] ?? this.config.domains[0]
    if (!entry) throw new Error('The brand configuration lists no environment')
    return entry
  }

  get domain(): string {
    return this.selectedDomain.domain
  }

  get webDomain(): string {
    return this.selectedDomain.webDomain ?? this.domain
  }

  get baseUrl(): string {
    return `${httpScheme(this.domain)}://${this.domain}`
  }

  get endpoints(): Endpoints {
    return endpointsOf(this.domain)
  }

  get keepAliveUrl(): string {
    return this.endpoints.keepAlive
  }

  get isProd(): boolean {
    return this.selectedDomain.name === 'PROD'
  }

  /** Skips all location checks. Ignored in production, whatever the device has stored. */
  get disableGeocomply(): boolean {
    return this.toggles.disableGeocomply && !this.isProd
  }

  /** Shows the details of render errors. */
  get debug(): boolean {
    return this.toggles.debug
  }

  /** The casino is in the menus whatever the segment says. */
  get casinoEnabled(): boolean {
    return this.toggles.casinoEnabled
  }

  /** Tracking runs outside production too. */
  get allowDevAnalytics(): boolean {
    return this.toggles.allowDevAnalytics
  }

  /** Called once, by the startup screen. Unreadable storage falls back to the first environment. */
  async getStoredDomain(): Promise<void> {
    const fields = Object.values(CONFIG_FIELDS)
    const [host, ...values] = await Promise.all([domainKey, ...fields].map(readStored))
    runInAction(() => {
      this.chosen = this.domains.find((entry) => entry.domain === host) ?? this.domains[0]
      fields.forEach((field, position) => (this.toggles[field] = values[position] === 'true'))
    })
  }

  async setDomain(entry: DomainEntry): Promise<void> {
    // The running process keeps its environment: no request may send this session to another backend.
    await storage.setItem(domainKey, entry.domain)
    this.restartApp()
  }

  async toggleSettingsField(field: ConfigField, restartAfter = true): Promise<void> {
    const value = !this.toggles[field]
    await storage.setItem(field, String(value))
    runInAction(() => (this.toggles[field] = value))
    if (restartAfter) this.restartApp()
    else this.onToggleEnvSelector()
  }

  /** Opens or closes the hidden environment selector. */
  onToggleEnvSelector(): void {
    if (!this.isStaging && this.envSelectorBlocked) return
    this.maintenance.check()
    if (this.showEnvSelector) this.maintenance.clearOverride()
    this.showEnvSelector = !this.showEnvSelector
  }

  /** Whether the URL is on the operator's own website. */
  isWebsiteUrl(url: string): boolean {
    const host = hostOf(url)
    if (!host) return false
    const { developmentSite } = this.settings
    // An environment need not name its API's host after its website.
    const isOwn = host === this.webDomain || host === getWebUrlFromApp(this.domain)
    return isOwn || (developmentSite !== '' && isWithin(host, developmentSite))
  }

  private get sandbox(): DomainEntry[] {
    const { sandbox } = this.settings
    const host = sandbox === 'same-origin' ? globalThis.location?.host : sandbox
    return host ? [{ name: 'SANDBOX', domain: host, webDomain: host, casinoRegion: 'US' }] : []
  }
}

export const domainStore = new DomainStore()
