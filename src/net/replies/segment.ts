import { either, isAnything, isId, isMoney, isText, listOf, optional, recordOf } from '@/core/wire/checks'
import type { ReplyChecks } from './common'

export interface LatestApp {
  appVersion?: string
  isMandatory?: boolean
  patchVersion?: string
}

/** Required flags by field, and the few values that the registration reads by name and checks itself. */
export type RegistrationSettings = Record<string, unknown> & {
  minAge?: unknown
  /** Codes joined by ", ". */
  defaultRegistrationBonusCode?: unknown
}

export interface SegmentSettings {
  segmentCode?: string
  productVisibility?: Record<string, boolean>
  customSegmentSettings?: { lifetimeDepositLimit?: number }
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
}

export interface SegmentRecord {
  cmsCode?: string
  forLayoutSegmentCode?: string
  regionCode?: string
  channelCode?: string
  channelId?: number
  brandCode?: string
  s3Region?: string
  s3Bucket?: string
  s3SocialBucket?: string
  locales?: { code: string; label: string; flagCode: string }[]
  settings?: SegmentSettings
}

export interface MenuLink {
  /** LEFT_NAV, FOOTER, FOOTER_2, FOOTER_GROUPED. */
  category: string
  /** "Name:order". */
  subcategory: string
  route: {
    order: number
    type: string
    segment: string
    urls?: { url: string }[]
    titles: { locale: string; text: string }[]
  }
}

const isSegment = recordOf<SegmentRecord>({
  channelId: optional(isId),
  settings: recordOf<SegmentSettings>({
    segmentCode: optional(isText),
    customSegmentSettings: optional(recordOf({ lifetimeDepositLimit: optional(isMoney) })),
  }),
})

/** The services send it bare, the classic API in `Result`. */
const isSegmentReply = either(recordOf({ Result: isSegment }), isSegment)

export const segmentReplies = {
  whatsMySegment: isSegmentReply,
} satisfies ReplyChecks

export const segmentClassicReplies = {
  whatsMySegment: isSegmentReply,
  // The links are checked one by one, so that a malformed one costs only itself.
  getMenuLinks: recordOf({ Result: optional(recordOf({ quickLinks: optional(listOf(isAnything)) })) }),
} satisfies ReplyChecks
