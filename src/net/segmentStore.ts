import { compareStructural, makeObservable, observable, runInAction } from 'mobx'
import { appStore } from '@/base/appStore'
import type { SegmentCodes } from '@/base/Globals'
import { ReplayHook } from '@/base/hook'
import { Resource } from '@/base/Resource'
import { domainStore } from '@/config/domainStore'
import { buildFeature, mergedFeatures, overrideFeatures, setPath, type FeatureTree } from '@/config/features'
import { fitSettings } from '@/config/fitSettings'
import { core } from '@/core'
import { session } from '@/core/session'
import { path } from '@/core/url'
import { parseJson } from '@/core/wire/parseJson'
import { localeStore } from '@/i18n/localeStore'
import { devWarn } from '@/platform/devWarn'
import { isLoopback } from '@/platform/url'
import { apiService } from './apiService'
import type { RegistrationSettings, SegmentRecord, SegmentSettings } from './replies/segment'
import { sportsbookApi } from './sportsbookApi'

/**
 * Fired when the server's settings arrive: at boot, after each login and logout, and when the operator has changed them.
 * Stores of higher layers take theirs here (registration, app versions). A store that loads later gets the last ones at
 * once.
 */
export const onSegmentSettings = new ReplayHook<[settings: SegmentSettings]>('segment settings')

/** `firstToken`: from the start or the login. The session may have renewed it since. */
async function fetchSegment(firstToken: string): Promise<SegmentRecord> {
  const token = session.token || firstToken
  // The settings must not influence how they themselves are requested.
  const isNew = buildFeature('api.v3')
  return isNew ? apiService.whatsMySegment(undefined, undefined, token) : sportsbookApi.whatsMySegment(undefined, token)
}

const codeNames = [
  'cmsCode',
  'forLayoutSegmentCode',
  'regionCode',
  'channelCode',
  'channelId',
  'brandCode',
  's3Region',
  's3Bucket',
  's3SocialBucket',
] as const

/** A local server hosts the images itself. */
export const bucketUrl = (region: string, bucket: string): string =>
  isLoopback(domainStore.domain)
    ? domainStore.baseUrl + path`/s3/${bucket}`
    : `https://s3.${region}.amazonaws.com${path`/${bucket}`}`

/** The customer's segment settings. Most are plain fields, not observable: read them each time. */
export class SegmentStore implements SegmentCodes {
  segmentCode = ''
  cmsCode = ''
  forLayoutSegmentCode = ''
  regionCode = ''
  channelCode = ''
  channelId = 6
  brandCode = ''
  s3Region = ''
  s3Bucket = ''
  s3SocialBucket = ''
  /** Undefined when the segment has none. */
  lifetimeDepositLimit: number | undefined = 0
  /** A self-exclusion asks the account's security questions. */
  showSecurityQuestions = false
  registrationSettings: RegistrationSettings = {}
  /** Visibility by product. */
  productVisibility: Record<string, boolean> = {}
  minimumEmailConfirmationStatusForDeposit = ''
  minimumRegistrationStatusForDeposit = ''
  minimumEmailConfirmationStatusForWithdrawal = ''
  minimumRegistrationStatusForWithdrawal = ''
  /** The server's layer of the feature tree. */
  clientSettings: FeatureTree = {}

  private readonly record = new Resource(fetchSegment, {
    isPublic: true,
    // The same ones again must not touch a form that the customer is filling in.
    onValue: (record) => compareStructural(record, this.record.value) || this.handleResponse(record),
  })

  constructor() {
    // An open exclusion form needs its answer fields when the account's settings arrive after it.
    makeObservable(this, { showSecurityQuestions: observable })
  }

  get locale(): string {
    return `${localeStore.getLocale()}-${this.regionCode.toLowerCase()}`
  }

  get segment(): string {
    return `${this.locale}-x-${this.cmsCode.toLowerCase()}`
  }

  get amazonS3Url(): string {
    return `${bucketUrl(this.s3Region, this.s3Bucket)}/images`
  }

  /** For the customer with this session, or a visitor. Rejects when no settings arrive; the previous ones stay. */
  async fetch(token = session.token): Promise<void> {
    await this.record.load(token)
    if (this.record.hasFailed) throw this.record.error
  }

  /** Like `fetch`, unless the settings of this session are there or on their way. */
  fetchOnce = async (): Promise<void> => {
    await this.record.loadOnce(session.token)
  }

  /** For an open app, which the operator's changes must reach. */
  refresh = async (): Promise<void> => {
    await this.record.reload()
  }

  handleResponse(record: SegmentRecord): void {
    const { settings } = record
    if (!settings) throw new Error('The server sent no segment settings')

    this.segmentCode = settings.segmentCode ?? ''
    this.registrationSettings = settings.registrationSettings ?? {}
    this.lifetimeDepositLimit = settings.customSegmentSettings?.lifetimeDepositLimit
    this.showSecurityQuestions = settings.selfExclusionSettings?.securityQuestionsDuringSelfExcluding === true
    this.productVisibility = settings.productVisibility ?? {}
    runInAction(() => (localeStore.availableLocales = record.locales ?? []))
    const { depositRestrictions: deposit, withdrawalRestrictions: withdrawal } = settings
    this.minimumEmailConfirmationStatusForDeposit = deposit?.minimumEmailConfirmationStatusForDeposit ?? ''
    this.minimumRegistrationStatusForDeposit = deposit?.minimumRegistrationStatusForDeposit ?? ''
    this.minimumEmailConfirmationStatusForWithdrawal = withdrawal?.minimumEmailConfirmationStatusForWithdrawal ?? ''
    this.minimumRegistrationStatusForWithdrawal = withdrawal?.minimumRegistrationStatusForWithdrawal ?? ''

    this.applyClientSettings(settings.clientSettings ?? [])
    for (const name of codeNames) {
      if (record[name] && typeof record[name] === typeof this[name]) Object.assign(this, { [name]: record[name] })
    }
    void onSegmentSettings.run(settings)
    core.config.layoutSegment = this.forLayoutSegmentCode
  }

  /** Parses a client setting's string into its value. */
  typeConverter(text: string): unknown {
    if (text === 'true' || text === 'false') return text === 'true'
    if (text.includes(']')) return parseJson(text) ?? ''
    return text === '' || Number.isNaN(Number(text)) ? text : Number(text)
  }

  private applyClientSettings(entries: readonly ({ name?: unknown; value?: unknown } | null)[]): void {
    const layer: Record<string, unknown> = {}
    for (const entry of entries) {
      if (typeof entry?.name === 'string' && typeof entry.value === 'string')
        setPath(layer, entry.name, this.typeConverter(entry.value))
      else devWarn('A client setting without a name and a text is left out')
    }
    if (!Object.keys(layer).length || JSON.stringify(layer) === JSON.stringify(this.clientSettings)) return
    this.clientSettings = layer
    appStore.features = overrideFeatures(fitSettings(layer, mergedFeatures()))
  }
}

export const segmentStore = new SegmentStore()
