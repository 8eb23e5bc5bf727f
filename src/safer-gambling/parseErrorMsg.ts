import { Globals } from '@/base/Globals'
import { formatMoney } from '@/core/money'
import { findLimit, limitGroups } from './limitTable'

const daysOf: Record<string, number> = { daily: 1, weekly: 7, monthly: 28 }

/** A server code that contains the pattern gets the text of "self_exclusion." and the label. */
type ErrorRow = readonly [pattern: string, label: string]

const countRows = (kind: string): ErrorRow[] => [
  [`DAILY_${kind}_LIMIT_HIGHER_THAN_WEEKLY`, 'limit_error_daily_higher_weekly'],
  [`DAILY_${kind}_LIMIT_HIGHER_THAN_MONTHLY`, 'limit_error_daily_v2'],
  [`WEEKLY_${kind}_LIMIT_HIGHER_THAN_MONTHLY`, 'limit_error_weekly_v2'],
  [
    `WEEKLY_${kind}_LIMIT_7_TIMES_HIGHER_THAN_DAILY`,
    'limit_error_weekly_deposit_count_limit_7_times_higher_than_daily',
  ],
  [
    `MONTHLY_${kind}_LIMIT_28_TIMES_HIGHER_THAN_DAILY`,
    'limit_error_monthly_deposit_count_limit_28_times_higher_than_daily',
  ],
]

const amountRows = (group: keyof typeof limitGroups, suffix = ''): ErrorRow[] =>
  limitGroups[group].tabs.map(({ id, key }) => [key, `limit_error_${id}${suffix}`])

/** The first match wins, so longer codes come before the keys that they contain. */
const SELF_LIMIT_ERROR_LABELS: readonly ErrorRow[] = [
  ['AUTO_LOGOUT_MINUTES', 'session_limit'],
  ['PUNTER_LIMITS_ERROR', 'errors.punter_limits_error'],
  ['DAILY_DEPOSIT_LIMIT_HIGHER_THAN_WEEKLY', 'limit_error_daily_higher_weekly'],
  ['DAILY_SESSION_LIMIT_MINUTES', 'session_limit'],
  ...countRows('DEPOSIT_COUNT'),
  ...countRows('BET_COUNT'),
  ['_COUNT_LIMIT', 'max_allowed_exceeded'],
  ...amountRows('deposit'),
  ...amountRows('stake', '_stake'),
  ['MAX_STAKE_AMOUNT', 'stake_limit'],
  ['MAX_STAKE_LIMIT_TIMEFRAME_DAYS', 'time_frame_limit_stakes'],
  ['MAX_CASINO_WAGER', 'casino_stake_limit'],
  ['MAX_CASINO_LIMIT_TIMEFRAME_DAYS', 'time_frame_limit_stakes'],
  ['MAX_LOSS_AMOUNT', 'loss_limit'],
  ['MAX_LOSS_LIMIT_TIMEFRAME_DAYS', 'time_frame_limit_loss'],
  ['MAX_CASINO_NET_LOSS', 'casino_loss_limit'],
  ['MAX_CASINO_LOSS_LIMIT_TIMEFRAME_DAYS', 'time_frame_limit_casino_loss'],
  ['Limits once set cannot be removed', 'limits_set'],
  ['There is something wrong with your security', 'security_questions_invalid'],
  ['TOO_MANY_ATTEMPTS', 'security_questions_ended'],
  ['cannot be greater than max allowed', 'max_allowed_exceeded'],
  ...amountRows('loss', '_loss'),
  ...amountRows('betTransaction'),
]

/** The most that the limit may be, going by the other periods of its kind; 0 when none of them is set. */
function getLimitMaxValue(key: string, valueOf: (key: string) => string): number {
  const found = findLimit(key)
  const days = daysOf[found?.tab.id ?? '']
  if (!found || !days) return 0
  const candidates = found.group.tabs
    .filter((tab) => tab !== found.tab)
    .map((tab) => (Number(valueOf(tab.key)) * days) / (daysOf[tab.id] ?? NaN))
    .filter((amount) => amount > 0)
  return candidates.length ? Math.round(Math.min(...candidates)) : 0
}

/** The text for a refused save. `valueOf` gives the values that were sent. */
export function parseErrorMsg(code: string, valueOf: (key: string) => string): string {
  const fallback = Globals.translate('self_exclusion.save.failed')
  const [start = ''] = code.split(':')
  const [pattern, label] = SELF_LIMIT_ERROR_LABELS.find(([each]) => start.includes(each)) ?? []
  if (!pattern) return fallback
  const limit = formatMoney(getLimitMaxValue(pattern, valueOf), { trimCents: true })
  return Globals.translate(`self_exclusion.${label}`, fallback, { limit })
}
