export interface SelfLimit {
  key: string
  value: string
  /** An increase takes effect at this time; the old limit applies until then. */
  effectiveFrom?: number
  lastModified?: number
}

const periods = ['DAILY', 'WEEKLY', 'MONTHLY'] as const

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
  ...['STAKE_LIMIT', 'LOSS_LIMIT', 'DEPOSIT_COUNT_LIMIT', 'BET_COUNT_LIMIT'].flatMap((kind) =>
    periods.map((period) => `${period}_${kind}`),
  ),
  'TRANSACTION_CASINO_BET_AMOUNT_LIMIT',
  'TRANSACTION_LIVE_CASINO_BET_AMOUNT_LIMIT',
  'TRANSACTION_SPORT_BET_AMOUNT_LIMIT',
  'RGS_REALITY_CHECK_MINUTES',
]

/** The reply shared by all self-limit requests. */
export function selfLimitsReply(limits: readonly SelfLimit[], timeoutUntil: number | undefined) {
  const now = new Map(limits.filter((limit) => !limit.effectiveFrom).map((limit) => [limit.key, limit]))
  const fields = limitKeys.map((key) => {
    const limit = now.get(key)
    const value = key === 'TIMEOUT_UNTIL' && timeoutUntil ? String(timeoutUntil) : (limit?.value ?? '')
    return {
      key,
      value,
      ...(limit?.lastModified && { lastModified: limit.lastModified }),
      ...(key === 'TIMEOUT_UNTIL' && { confirmations: ['TEL'] }),
    }
  })
  const waiting = limits.filter((limit) => limit.effectiveFrom).map((limit) => ({ fields: [limit] }))
  return { SelfLimits: { fields, effectiveFromSelfLimits: waiting } }
}
