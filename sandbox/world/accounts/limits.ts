import type { Account } from './Account'

export interface SelfLimit {
  key: string
  value: string
  /** An increase takes effect at this time; the old limit applies until then. */
  effectiveFrom?: number
  lastModified?: number
}

export interface LimitChange {
  limitType: string
  oldValue: string
  newValue: string
  effectiveFrom?: number
}

export interface LimitHistoryEntry {
  date: number
  message: string
  changes: LimitChange[]
}

export const day = 24 * 60 * 60_000

/** Rolling windows, by their length in days. */
export const periods = [
  ['DAILY', 1],
  ['WEEKLY', 7],
  ['MONTHLY', 30],
] as const

export type Period = (typeof periods)[number][0]
type LimitKind = 'DEPOSIT' | 'STAKE' | 'LOSS' | 'DEPOSIT_COUNT' | 'BET_COUNT'

/** The monthly deposit limit is the one key without the usual ending. */
export const keyOf = (period: Period, kind: LimitKind) =>
  period === 'MONTHLY' && kind === 'DEPOSIT' ? 'MONTHLY_DEPOSIT' : `${period}_${kind}_LIMIT`

/** Every limit that a customer can set, in the order of the reply. */
export const limitKeys: readonly string[] = [
  'MAX_STAKE_AMOUNT',
  'MAX_STAKE_LIMIT_TIMEFRAME_DAYS',
  'DAILY_DEPOSIT_LIMIT',
  'WEEKLY_DEPOSIT_LIMIT',
  'MONTHLY_DEPOSIT',
  'TRANSACTION_DEPOSIT_LIMIT',
  'DAILY_SESSION_LIMIT_MINUTES',
  'TIMEOUT_UNTIL',
  'EXCLUSION_UNTIL',
  ...(['STAKE', 'LOSS', 'DEPOSIT_COUNT', 'BET_COUNT'] as const).flatMap((kind) =>
    periods.map(([period]) => keyOf(period, kind)),
  ),
  'TRANSACTION_CASINO_BET_AMOUNT_LIMIT',
  'TRANSACTION_LIVE_CASINO_BET_AMOUNT_LIMIT',
  'TRANSACTION_SPORT_BET_AMOUNT_LIMIT',
  'RGS_REALITY_CHECK_MINUTES',
]

export const limitInForce = ({ selfLimits }: Account, key: string) =>
  selfLimits.find((limit) => limit.key === key && !limit.effectiveFrom)

export const pendingLimit = ({ selfLimits }: Account, key: string) =>
  selfLimits.find((limit) => limit.key === key && limit.effectiveFrom)

/** An unset limit cannot be exceeded. */
export const sizeOf = (value: string | undefined): number => (value ? Number(value) : Infinity)

/** The limit in force, in its own unit: dollars, minutes or a count. */
export const limitOf = (account: Account, key: string): number => sizeOf(limitInForce(account, key)?.value)

export const isTimedOut = ({ timeoutUntil = 0 }: Account, now: number): boolean => timeoutUntil > now

/** Takes effect at once and replaces a pending change. An empty value removes the limit. */
export function setLimit(account: Account, key: string, value: string, now: number): void {
  account.selfLimits = account.selfLimits.filter((limit) => limit.key !== key)
  if (value) account.selfLimits.push({ key, value, lastModified: now })
}

/** Puts the pending changes whose time has come into force. Runs at each request of the account. */
export function applyDueLimits(account: Account, now: number): void {
  for (const { key, value, effectiveFrom } of account.selfLimits)
    if (effectiveFrom && effectiveFrom <= now) setLimit(account, key, value, effectiveFrom)
}

/** The reply shared by all self-limit requests. A plain server doesn't name an exclusion. */
export function selfLimitsReply(account: Account, now: number, isPlain = false) {
  const fields = limitKeys
    .filter((key) => !isPlain || key !== 'EXCLUSION_UNTIL')
    .map((key) => {
      if (key === 'TIMEOUT_UNTIL' && isTimedOut(account, now))
        return { key, value: String(account.timeoutUntil), confirmations: account.exclusionConfirmations ?? [] }
      return limitInForce(account, key) ?? { key, value: '' }
    })
  const waiting = account.selfLimits.filter((limit) => limit.effectiveFrom).map((limit) => ({ fields: [limit] }))
  return { SelfLimits: { fields, effectiveFromSelfLimits: waiting } }
}
