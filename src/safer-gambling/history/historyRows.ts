/*
 * Turns a history entry into rows of finished text. Every changed limit comes as its own JSON
 * text, which rowOf parses; it then takes a title and a value format from describe, except for
 * time-outs and exclusions, whose values are dates. The parsed members can be of any type, so they
 * are checked before they are formatted. An empty text in a row tells the screen to leave that
 * value out.
 */
import { Globals } from '@/base/Globals'
import { formatMoney } from '@/core/money'
import { membersOf, is } from '@/core/wire/checks'
import { parseJson } from '@/core/wire/parseJson'
import type { SelfLimitChange } from '@/net/replies/saferGambling'
import { formatDateTime } from '@/safer-gambling/formatDateTime'
import { findLimit, limitGroups, SelfLimitKey, sessionKeys } from '@/safer-gambling/limitTable'

/**
 * This fixes the type argument and nothing else. Texts are looked up at each call, so they may be
 * installed after this module has loaded.
 */
const text = Globals.translate<string>

const plain = (value: string) => value
/**
 * Cents are dropped only when they are zero: "1250" becomes "$ 1,250", but "0.5" becomes "$ 0.50".
 */
const amount = (value: string) => formatMoney(value, { spaced: true, trimCents: true })
const minutes = (value: string) => `${value} ${text(Number(value) <= 1 ? 'minute' : 'minutes')}`

/**
 * Periods of 1, 7 and 30 days have their own wording; 14 gives "14 Days". A value that is no
 * number matches none of them and is shown as it came.
 */
function timeframe(value: string): string {
  const days = Number(value)
  if (days === 1) return `1 ${text('self_exclusion.day')}`
  if (days === 7) return text('self_exclusion.week')
  return days === 30 ? text('self_exclusion.month') : `${value} ${text('self_exclusion.days')}`
}

/**
 * Returns the format as a function, so that one choice serves both the old and the new value. The
 * single keys are tested first, then the table of limit groups.
 */
function describe(key: string): [title: string, format: (value: string) => string] {
  const stakeLimit = text('self_exclusion.stake_limit')
  if (key === SelfLimitKey.stakeAmount) return [`${stakeLimit} ${text('forms.amount')}`, amount]
  if (key === SelfLimitKey.stakeDays) return [`${stakeLimit} ${text('generic.timeframe')}`, timeframe]
  if (key === SelfLimitKey.realityCheck) return [text('self_exclusion.reality_check'), minutes]
  if (sessionKeys.includes(key)) return [text('self_exclusion.session_limit'), minutes]
  const found = findLimit(key)
  // The comparison is by identity, which works because findLimit returns the very group objects
  // held in limitGroups. The title joins tab and group: WEEKLY_STAKE_LIMIT gives "Weekly Stake
  // limit".
  if (found && [limitGroups.deposit, limitGroups.stake].includes(found.group))
    return [`${text(found.tab.label)} ${text(found.group.title)}`, amount]
  // The second argument is the fallback for a key without a translation, so NEW_KIND reads
  // "new_kind". Counts stay plain numbers, and everything else, unknown kinds included, is shown
  // as money.
  return [text(`self_exclusion.${key.toLowerCase()}`, key.toLowerCase()), found?.group.countOf ? plain : amount]
}

function rowOf(json: string, date: number) {
  const change = membersOf(parseJson(json))
  const key = change.limitType
  if (typeof key !== 'string') return { title: json, from: '', to: '', effectiveFrom: '' }
  const notSet = text('self_exclusion.not_set')
  // Here the two values are the ends of a period, so there is no separate effective date. An old
  // value that yields no date, such as "0", is replaced by the entry's own date.
  if (key === SelfLimitKey.timeout || key === SelfLimitKey.exclusion)
    return {
      title: text(key === SelfLimitKey.timeout ? 'self_exclusion.timeout' : 'self_exclusion.exclusion_until'),
      from: formatDateTime(change.oldValue) || formatDateTime(date),
      to: formatDateTime(change.newValue) || notSet,
      effectiveFrom: '',
    }
  const [title, format] = describe(key)
  const show = (value: unknown) => {
    // Zero is a real limit and must not read as "not set". The number 0 needs the exception
    // because it is falsy; the text "0" passes anyway.
    if (!value && value !== 0) return notSet
    // Objects and other unexpected types give an empty text instead of "[object Object]".
    return is.text(value) || is.number(value) ? format(String(value)) : ''
  }
  // A change without its own effective date counts from the entry's date. Only the day is shown,
  // as in 12/21/2026.
  const effectiveFrom = formatDateTime(change.effectiveFrom || date, 'dateFormat')
  return { title, from: show(change.oldValue), to: show(change.newValue), effectiveFrom }
}

/** One row for each limit that the entry changed. A text that can't be read becomes the title of its row. */
export const getParsedDetails = ({ selfLimits, date }: SelfLimitChange) =>
  selfLimits.flatMap((json) => (json ? rowOf(json, date) : []))
