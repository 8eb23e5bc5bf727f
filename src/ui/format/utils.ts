import dayjs, { type Dayjs } from 'dayjs'
import advancedFormat from 'dayjs/plugin/advancedFormat'
import type { ImageSourcePropType } from 'react-native'
import { Globals } from '@/base/Globals'
import { serverNow } from '@/core/serverTime'
import { device } from '@/platform/device'
import { iconSource } from '@/ui/icons/iconNames'
import { inTimeZone } from './inTimeZone'

dayjs.extend(advancedFormat)

export const QUARTER_SECOND = 250
export const HALF_SECOND = 500
export const ONE_SECOND = 1000

/** One of three sizes: Android and the web, iOS without a notch, iOS with one. */
export function addBasedOnDevice<Value>(plain: Value, ios: Value, iosWithNotch: Value): Value {
  if (!device.isIos) return plain
  return device.hasNotch ? iosWithNotch : ios
}

/** The icon of a sport, menu entry or tab, as a themed image source. The legacy icon set flags are ignored. */
export function getImages(
  code: string,
  _different?: boolean,
  _teaser?: boolean,
  _sameCode?: string,
): ImageSourcePropType {
  // As a sport code this means soccer; American football has its own.
  return iconSource(code.toUpperCase() === 'FOOTBALL' ? 'soccer' : code)
}

/** A time, by default now, in the app's display zone: the one set by the features, else the device's. */
export function displayTime(time?: number | string | Date): Dayjs {
  // Read in any case: a text that shows a time depends on the device's zone.
  const now = serverNow()
  const zone = Globals.Features('fixTimeZone')
  try {
    if (zone) return inTimeZone(dayjs(time ?? now), zone)
  } catch {
    // The server's setting names no known zone.
  }
  return dayjs(time ?? now)
}

/** By the calendar: in a fixed zone dayjs's `isSame` is wrong for an hour around the change of the clocks. */
export const isSameDay = (one: Dayjs, other: Dayjs): boolean => one.format('YYYYMMDD') === other.format('YYYYMMDD')

const formatted = (time: number | string | Date, pattern: string) => {
  const moment = displayTime(time)
  return moment.isValid() ? moment.format(pattern) : ''
}

/** The day: "Sat 12/26/2026". */
export const getDate = (time: number | string): string => formatted(time, 'ddd MM/DD/YYYY')

/** Day and time of an event in a row: "Sat 12/26, 7:15 PM". */
export const dateFormatter = (time: number | string): string => formatted(time, 'ddd MM/DD, h:mm A')

export const capitalised = (text: string) => text.charAt(0).toUpperCase() + text.slice(1)

/** "ICE_HOCKEY" is "Hockey"; a code without a translation shows as words. */
export function formatSport(code: string): string {
  const name = code.toLowerCase()
  return Globals.translate(`sport.name.${name}`, name.split('_').map(capitalised).join(' '))
}

export function shortenText(text: string, length: number): string {
  const letters = [...text]
  if (letters.length <= length) return text
  return `${letters
    .slice(0, length - 1)
    .join('')
    .trimEnd()}…`
}

const shortName = 12

/** "Harbor City Gulls" is "HC Gulls": the last word alone could be ambiguous within a league ("United"). */
export function shortenTeamName(name: string): string {
  const words = name.trim().split(/\s+/)
  if (name.length <= shortName || words.length === 1) return name
  const initials = words.slice(0, -1).map((word) => word.charAt(0).toUpperCase())
  return `${initials.join('')} ${words.at(-1)}`
}

const columnLabels = new Map([
  ['A', '1'],
  ['AH', '1'],
  ['X', 'Draw'],
  ['D', 'Draw'],
  ['B', '2'],
  ['BH', '2'],
])

/** The heading of a price column. Types that are words ("Draw", "Over") are their own label. */
export const setSelectionType = (type: string): string => columnLabels.get(type) ?? type

/** A title as a translation key segment: "Live Casino" is "liveCasino". */
export function removeSpacesCamelCaseString(title: string): string {
  const joined = title.trim().split(/\s+/).map(capitalised).join('')
  return joined.charAt(0).toLowerCase() + joined.slice(1)
}

/** Whether the text is a valid, possibly incomplete, amount. */
export const isValidNumber = (text: string): boolean => /^\d*(\.\d{0,2})?$/.test(text)

export const pluralise = (word: string, count: number): string => (count === 1 ? word : `${word}s`)

/** Only a bet with a slip id can be re-bet. */
export const filterRebets = (bet: { betSlipId?: string | number | null }): boolean => Boolean(bet.betSlipId)
