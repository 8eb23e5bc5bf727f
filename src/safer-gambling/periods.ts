import dayjs, { type Dayjs, type OpUnitType } from 'dayjs'
import { Globals } from '@/base/Globals'
import type { TranslationKey } from '@/brand/translations/TextKey'

interface PeriodRow {
  term: TranslationKey
  count: number
  type: 'hours' | 'days' | 'weeks' | 'months' | 'years'
  /** Counted from the local midnight that began today. Otherwise from the moment of saving. */
  midnight?: true
  /** The server's code for a self-exclusion of this length. */
  duration?: string
}

const timeout = (term: TranslationKey, count: number, type: PeriodRow['type']): PeriodRow => ({
  term,
  count,
  type,
  midnight: true,
})

const exclusion = (term: TranslationKey, months: number, duration: string): PeriodRow => ({
  ...timeout(term, months, 'months'),
  duration,
})

/** By the names that the brand's feature lists use. */
const periodRows = {
  twelve_hours: { term: 'self_exclusion.timeout_period_12hours', count: 12, type: 'hours' },
  twenty_four_hours: { term: 'self_exclusion.timeout_period_24hours', count: 24, type: 'hours' },
  three_days: { term: 'self_exclusion.timeout_period_3days', count: 3, type: 'days' },
  seven_days: timeout('self_exclusion.timeout_period_7days', 7, 'days'),
  one_week: timeout('self_exclusion.timeout_period_1week', 1, 'weeks'),
  two_week: timeout('self_exclusion.timeout_period_2week', 2, 'weeks'),
  three_week: timeout('self_exclusion.timeout_period_3week', 3, 'weeks'),
  four_week: timeout('self_exclusion.timeout_period_4week', 4, 'weeks'),
  five_week: timeout('self_exclusion.timeout_period_5week', 5, 'weeks'),
  six_week: timeout('self_exclusion.timeout_period_6week', 6, 'weeks'),
  one_month: timeout('self_exclusion.timeout_period_1month', 1, 'months'),
  two_month: timeout('self_exclusion.timeout_period_2month', 2, 'months'),
  three_month: timeout('self_exclusion.timeout_period_3month', 3, 'months'),
  custom: timeout('self_exclusion.timeout_period_custom', 0, 'days'),
  six_months: exclusion('self_exclusion.deactivation_period_6months', 6, 'SIX_MONTHS'),
  one_year: exclusion('self_exclusion.deactivation_period_1year', 12, 'ONE_YEAR'),
  two_years: exclusion('self_exclusion.deactivation_period_2years', 24, 'TWO_YEARS'),
  three_years: exclusion('self_exclusion.deactivation_period_3years', 36, 'THREE_YEARS'),
  five_years: exclusion('self_exclusion.deactivation_period_5years', 60, 'FIVE_YEARS'),
  permanent: exclusion('self_exclusion.deactivation_period_permanent', 73_000 * 12, 'PERMANENT'),
} satisfies Record<string, PeriodRow>

export type PeriodName = keyof typeof periodRows

export interface Period {
  name: PeriodName
  text: string
}

const rowOf = (name: PeriodName): PeriodRow => periodRows[name]

const periodsOf = (names: readonly string[] = []): Period[] =>
  [...new Set(names)]
    .filter((name): name is PeriodName => Object.hasOwn(periodRows, name))
    .map((name) => ({ name, text: Globals.translate<string>(rowOf(name).term) }))

export const TIMEOUT_TIME_PERIODS = () => periodsOf(Globals.Features('account.accountExclusions.timeoutsTimePeriods'))

export const DEACTIVATE_ACCOUNT_TIME_PERIODS = () =>
  periodsOf(Globals.Features('account.accountExclusions.deactivateAccountTimePeriods'))

export const deactivationDuration = (name: PeriodName): string | undefined => rowOf(name).duration

/** The end of a listed period in epoch milliseconds, by the device's calendar. */
export function getTimeUntil(name: PeriodName): number {
  const { count, type, midnight } = rowOf(name)
  return (midnight ? dayjs().startOf('day') : dayjs()).add(count, type).valueOf()
}

/** The last moment of the chosen local day, but at least 24 hours away. */
export function getCustomTimeUntil(lastDay: Dayjs): number {
  const now = dayjs()
  // Rounded, because a day on which the clocks change has 23 or 25 hours.
  const days = Math.round(lastDay.startOf('day').diff(now.startOf('day'), 'hours') / 24)
  const start = now.startOf(Globals.Features('customTimeUntilStartOfForTimeOut') as OpUnitType)
  return Math.max(start.add(days + 1, 'days').valueOf() - 1, now.add(24, 'hours').valueOf())
}
