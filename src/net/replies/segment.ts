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
  productVisibility: trusted<Record<string, boolean> | undefined>(),
  customSegmentSettings: optional(recordOf({ lifetimeDepositLimit: optional(is.money) })),
  depositRestrictions: trusted<
    { minimumEmailConfirmationStatusForDeposit?: string; minimumRegistrationStatusForDeposit?: string } | undefined
  >(),
  withdrawalRestrictions: trusted<
    | { minimumEmailConfirmationStatusForWithdrawal?: string; minimumRegistrationStatusForWithdrawal?: string }
    | undefined
  >(),
  selfExclusionSettings: trusted<{ securityQuestionsDuringSelfExcluding?: boolean } | undefined>(),
  mobileAppSettings: trusted<{ androidLatestApp?: LatestApp; iosLatestApp?: LatestApp } | undefined>(),
  registrationSettings: trusted<RegistrationSettings | undefined>(),
  /** By field: visibility, phase and position. */
  displaySettings: trusted<Record<string, unknown> | undefined>(),
  /** Dotted feature paths and their values as strings. */
  clientSettings: trusted<{ name: string; value: string }[] | undefined>(),
})

export type SegmentSettings = Checked<typeof isSegmentSettings>

const isSegment = recordOf({
  cmsCode: trusted<string | undefined>(),
  forLayoutSegmentCode: trusted<string | undefined>(),
  regionCode: trusted<string | undefined>(),
  channelCode: trusted<string | undefined>(),
  channelId: optional(is.id),
  brandCode: trusted<string | undefined>(),
  s3Region: trusted<string | undefined>(),
  s3Bucket: trusted<string | undefined>(),
  s3SocialBucket: trusted<string | undefined>(),
  locales: trusted<{ code: string; label: string; flagCode: string }[] | undefined>(),
  settings: isSegmentSettings,
})

export type SegmentRecord = Partial<Checked<typeof isSegment>>

export const isMenuLink = recordOf({
  /** LEFT_NAV, FOOTER, FOOTER_2, FOOTER_GROUPED. */
  category: trusted<string>(),
  /** "Name:order". */
  subcategory: is.text,
  route: recordOf({
    order: trusted<number>(),
    type: trusted<string>(),
    segment: trusted<string>(),
    urls: optional(listOf(recordOf({ url: is.text }))),
    titles: listOf(recordOf({ locale: trusted<string>(), text: is.text })),
  }),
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
