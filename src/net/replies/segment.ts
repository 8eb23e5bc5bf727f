import { is } from '@/core/wire/checks'
import {
  absentOr,
  listOf,
  mapOf,
  optional,
  orEmpty,
  withDefault,
  read,
  recordOf,
  type Read,
  type Reader,
} from '@/core/wire/readers'
import { unwrapped, type ReplyReaders } from './common'

const text = optional(read.text)

/** Feature values are texts, whatever the server makes of them. */
const readSetting: Reader<string> = (value) => (is.flag(value) ? String(value) : read.text(value))

/** What can't be read must neither lock the app behind a prompt nor delete its patch. */
const readLatestApp = recordOf({
  appVersion: absentOr(read.text),
  isMandatory: absentOr(read.flag),
  patchVersion: absentOr(read.text),
})

export type LatestApp = Read<typeof readLatestApp>

/** Required flags by field, and the few values that the registration reads by name and checks itself. */
export type RegistrationSettings = Record<string, unknown> & {
  minAge?: unknown
  /** Codes joined by ", ". */
  defaultRegistrationBonusCode?: unknown
}

export const readRegistrationSettings: Reader<RegistrationSettings> = read.record

const readSegmentSettings = recordOf({
  segmentCode: optional(read.text),
  customSegmentSettings: optional(recordOf({ lifetimeDepositLimit: optional(read.money) })),
  productVisibility: optional(mapOf(read.flag)),
  depositRestrictions: optional(
    recordOf({
      minimumEmailConfirmationStatusForDeposit: text,
      minimumRegistrationStatusForDeposit: text,
    }),
  ),
  withdrawalRestrictions: optional(
    recordOf({
      minimumEmailConfirmationStatusForWithdrawal: text,
      minimumRegistrationStatusForWithdrawal: text,
    }),
  ),
  selfExclusionSettings: optional(recordOf({ securityQuestionsDuringSelfExcluding: optional(read.flag) })),
  mobileAppSettings: optional(
    recordOf({ androidLatestApp: optional(readLatestApp), iosLatestApp: optional(readLatestApp) }),
  ),
  registrationSettings: optional(readRegistrationSettings),
  /** By field: visibility, phase and position. */
  displaySettings: optional(read.record),
  /** Dotted feature paths and their values as strings. */
  clientSettings: optional(listOf(recordOf({ name: read.code, value: readSetting }))),
})

export type SegmentSettings = Read<typeof readSegmentSettings>

const readSegment = recordOf({
  channelId: optional(read.id),
  settings: readSegmentSettings,
  cmsCode: text,
  forLayoutSegmentCode: text,
  regionCode: text,
  channelCode: text,
  brandCode: text,
  s3Region: text,
  s3Bucket: text,
  s3SocialBucket: text,
  locales: optional(listOf(recordOf({ code: read.code, label: read.text, flagCode: read.text }))),
})

export type SegmentRecord = Partial<Read<typeof readSegment>>

export const readMenuLink = recordOf({
  /** "Name:order". */
  subcategory: withDefault(read.text, ''),
  route: recordOf({
    urls: optional(listOf(recordOf({ url: read.text }))),
    titles: listOf(recordOf({ locale: withDefault(read.text, ''), text: read.text })),
    order: optional(read.number),
    type: withDefault(read.text, ''),
    segment: withDefault(read.text, ''),
  }),
  /** LEFT_NAV, FOOTER, FOOTER_2, FOOTER_GROUPED. */
  category: withDefault(read.text, ''),
})

export type MenuLink = Read<typeof readMenuLink>

/** The services send it bare, the classic API in `Result`. */
const readSegmentReply = unwrapped('Result', readSegment)

export const segmentReplies = {
  whatsMySegment: readSegmentReply,
} satisfies ReplyReaders

export const segmentClassicReplies = {
  whatsMySegment: readSegmentReply,
  getMenuLinks: recordOf({ Result: orEmpty(recordOf({ quickLinks: listOf(readMenuLink) })) }),
} satisfies ReplyReaders
