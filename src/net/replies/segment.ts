import { either, listOf, optional, recordOf, trusted, type Checked, is } from '@/core/wire/checks'
import type { ReplyChecks } from './common'

export const isLatestApp = optional(
  recordOf({ appVersion: optional(is.text), isMandatory: optional(is.flag), patchVersion: optional(is.text) }),
)

export type LatestApp = NonNullable<Checked<typeof isLatestApp>>

/** Required flags by field, and the few values that the registration reads by name and checks itself. */
export type RegistrationSettings = Record<string, unknown> & {
  minAge?: unknown
  /** Codes joined by ", ". */
  defaultRegistrationBonusCode?: unknown
}

export const isRegistrationSettings = (value: unknown): value is RegistrationSettings => is.record(value)

const isSegmentSettings = recordOf({
  segmentCode: optional(is.text),
  customSegmentSettings: optional(recordOf({ lifetimeDepositLimit: optional(is.money) })),
  ...trusted<{
    productVisibility?: Record<string, boolean>
    depositRestrictions?: {
      minimumEmailConfirmationStatusForDeposit?: string
      minimumRegistrationStatusForDeposit?: string
    }
    withdrawalRestrictions?: {
      minimumEmailConfirmationStatusForWithdrawal?: string
      minimumRegistrationStatusForWithdrawal?: string
    }
    selfExclusionSettings?: { securityQuestionsDuringSelfExcluding?: boolean }
    mobileAppSettings?: { androidLatestApp?: LatestApp; iosLatestApp?: LatestApp }
    registrationSettings?: RegistrationSettings
    /** By field: visibility, phase and position. */
    displaySettings?: Record<string, unknown>
    /** Dotted feature paths and their values as strings. */
    clientSettings?: { name: string; value: string }[]
  }>(),
})

export type SegmentSettings = Checked<typeof isSegmentSettings>

const isSegment = recordOf({
  channelId: optional(is.id),
  settings: isSegmentSettings,
  ...trusted<{
    cmsCode?: string
    forLayoutSegmentCode?: string
    regionCode?: string
    channelCode?: string
    brandCode?: string
    s3Region?: string
    s3Bucket?: string
    s3SocialBucket?: string
    locales?: { code: string; label: string; flagCode: string }[]
  }>(),
})

export type SegmentRecord = Partial<Checked<typeof isSegment>>

export const isMenuLink = recordOf({
  /** "Name:order". */
  subcategory: is.text,
  route: recordOf({
    urls: optional(listOf(recordOf({ url: is.text }))),
    titles: listOf(recordOf({ ...trusted<{ locale: string }>(), text: is.text })),
    ...trusted<{ order: number; type: string; segment: string }>(),
  }),
  ...trusted<{
    /** LEFT_NAV, FOOTER, FOOTER_2, FOOTER_GROUPED. */
    category: string
  }>(),
})

export type MenuLink = Checked<typeof isMenuLink>

/** The services send it bare, the classic API in `Result`. */
const isSegmentReply = either(recordOf({ Result: isSegment }), isSegment)

export const segmentReplies = {
  whatsMySegment: isSegmentReply,
} satisfies ReplyChecks

export const segmentClassicReplies = {
  whatsMySegment: isSegmentReply,
  // The links are checked one by one, so that a malformed one costs only itself.
  getMenuLinks: recordOf({ Result: optional(recordOf({ quickLinks: optional(listOf(is.anything)) })) }),
} satisfies ReplyChecks
