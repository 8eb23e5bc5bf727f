import { is } from '@/core/wire/checks'
import {
  absentOr,
  listOf,
  mapOf,
  optional,
  orEmpty,
  read,
  recordOf,
  textOrEmpty,
  type Read,
  type Reader,
} from '@/core/wire/readers'
import { unwrapped, type ReplyReaders } from './common'

/** Feature values are texts, whatever the server makes of them. */
const readSetting: Reader<string> = (value) => (is.flag(value) ? String(value) : read.text(value))

const readLatestApp = recordOf({
  appVersion: absentOr(read.text),
  isMandatory: absentOr(read.flag),
  patchVersion: absentOr(read.text),
})

export type LatestApp = Read<typeof readLatestApp>

/**
 * Null when it can't be read, which must neither lock the app behind a prompt nor delete its patch. By leaving it out,
 * the server takes both back.
 */
const orNull = <T>(reader: Reader<T>) => optional((value): T | null => reader(value) ?? null)

/** By field. A flag may come as a text here too, and "false" must not count as on. */
const readFieldSettings = mapOf((value): unknown => read.flag(value) ?? value)

/** Required flags by field, and the few values that the registration reads by name and checks itself. */
export type RegistrationSettings = Record<string, unknown> & {
  minAge?: unknown
  /** Codes joined by ", ". */
  defaultRegistrationBonusCode?: unknown
}

export const readRegistrationSettings: Reader<RegistrationSettings> = readFieldSettings

const readSegmentSettings = recordOf({
  segmentCode: optional.text,
  customSegmentSettings: optional(recordOf({ lifetimeDepositLimit: optional.money })),
  productVisibility: optional(mapOf(read.flag)),
  depositRestrictions: optional(
    recordOf({
      minimumEmailConfirmationStatusForDeposit: optional.text,
      minimumRegistrationStatusForDeposit: optional.text,
    }),
  ),
  withdrawalRestrictions: optional(
    recordOf({
      minimumEmailConfirmationStatusForWithdrawal: optional.text,
      minimumRegistrationStatusForWithdrawal: optional.text,
    }),
  ),
  selfExclusionSettings: optional(recordOf({ securityQuestionsDuringSelfExcluding: optional.flag })),
  mobileAppSettings: orNull(recordOf({ androidLatestApp: orNull(readLatestApp), iosLatestApp: orNull(readLatestApp) })),
  registrationSettings: optional(readRegistrationSettings),
  /** By field: visibility, phase and position. */
  displaySettings: optional(readFieldSettings),
  /** Dotted feature paths and their values as strings. */
  clientSettings: optional(listOf(recordOf({ name: read.code, value: readSetting }))),
})

export type SegmentSettings = Read<typeof readSegmentSettings>

const readSegment = recordOf({
  channelId: optional.id,
  settings: readSegmentSettings,
  cmsCode: optional.text,
  forLayoutSegmentCode: optional.text,
  regionCode: optional.text,
  channelCode: optional.text,
  brandCode: optional.text,
  s3Region: optional.text,
  s3Bucket: optional.text,
  s3SocialBucket: optional.text,
  locales: optional(listOf(recordOf({ code: read.code, label: read.text, flagCode: read.text }))),
})

export type SegmentRecord = Partial<Read<typeof readSegment>>

const readMenuLink = recordOf({
  /** "Name:order". */
  subcategory: textOrEmpty,
  route: recordOf({
    urls: optional(listOf(recordOf({ url: read.code }))),
    titles: listOf(recordOf({ locale: textOrEmpty, text: read.code })),
    order: optional.number,
    type: textOrEmpty,
    segment: textOrEmpty,
  }),
  /** LEFT_NAV, FOOTER, FOOTER_2, FOOTER_GROUPED. */
  category: textOrEmpty,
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
