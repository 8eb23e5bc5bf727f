import { Globals } from '@/base/Globals'
import type { TranslationKey } from '@/brand/translations/TextKey'
import type { FeaturePath } from '@/config/featureTypes'

/** One limit of a group, for a period or a product. */
export interface LimitTab {
  id: string
  key: string
  label: TranslationKey
}

/** Limits of one kind. They share a section of the limits screen. */
export interface LimitGroup {
  title: TranslationKey
  tabs: readonly LimitTab[]
  /** Counts are plain numbers; all other limits are money. */
  countOf?: TranslationKey
  /** The section shows only while this feature is on. */
  feature?: FeaturePath
  intro?: TranslationKey
  /** Shown below the intro while its feature is on. */
  note?: [text: TranslationKey, feature: FeaturePath]
  /** Shown below the limits in force. */
  disclaimer?: TranslationKey
  /** Defaults to the title. */
  fieldLabel?: TranslationKey
  startsClosed?: true
}

const byPeriod = (kind: string, monthlyKey = `MONTHLY_${kind}_LIMIT`): LimitTab[] => [
  { id: 'daily', key: `DAILY_${kind}_LIMIT`, label: 'self_exclusion.label.daily' },
  { id: 'weekly', key: `WEEKLY_${kind}_LIMIT`, label: 'self_exclusion.label.weekly' },
  { id: 'monthly', key: monthlyKey, label: 'self_exclusion.label.monthly' },
]

export const periodDepositTabs = byPeriod('DEPOSIT', 'MONTHLY_DEPOSIT')

const groups = {
  deposit: {
    title: 'self_exclusion.deposit_limit',
    intro: 'self_exclusion.text.enable_deposit_limit',
    note: ['self_exclusion.text.deposit_limit', 'account.accountExclusions.depositLimitText'],
    tabs: [
      ...periodDepositTabs,
      { id: 'transaction', key: 'TRANSACTION_DEPOSIT_LIMIT', label: 'self_exclusion.label.transaction' },
    ],
  },
  stake: {
    title: 'self_exclusion.stake_limit',
    disclaimer: 'self_exclusion.text.stake_limit_disclaimer',
    fieldLabel: 'self_exclusion.text.limit_sum_stake',
    startsClosed: true,
    tabs: byPeriod('STAKE'),
  },
  loss: {
    title: 'self_exclusion.loss_limit',
    feature: 'account.selfLimits.lossLimitsEnabled',
    intro: 'self_exclusion.text.enable_loss_limit',
    note: ['self_exclusion.text.loss_limit', 'account.accountExclusions.lossLimitText'],
    tabs: byPeriod('LOSS'),
  },
  depositCount: {
    title: 'self_exclusion.deposit_count_limit',
    feature: 'account.selfLimits.depositCountLimitsEnabled',
    intro: 'self_exclusion.text.enable_deposit_count_limit',
    note: ['self_exclusion.text.deposit_count_limit', 'account.accountExclusions.depositCountLimitText'],
    countOf: 'self_exclusion.deposit_count_limit_placeholder',
    tabs: byPeriod('DEPOSIT_COUNT'),
  },
  betCount: {
    title: 'self_exclusion.bet_count_limit',
    feature: 'account.selfLimits.maxBetCountLimitsEnabled',
    intro: 'self_exclusion.text.enable_bet_count_limit',
    note: ['self_exclusion.text.bet_count_limit', 'account.accountExclusions.betCountLimitText'],
    countOf: 'self_exclusion.bet_count_limit_placeholder',
    tabs: byPeriod('BET_COUNT'),
  },
  betTransaction: {
    title: 'self_exclusion.bet_transaction_limit',
    feature: 'account.selfLimits.transactionBetLimitsEnabled',
    intro: 'self_exclusion.text.enable_bet_transaction_limit',
    note: ['self_exclusion.text.bet_transaction_limit', 'account.accountExclusions.betTransactionLimitText'],
    tabs: [
      { id: 'casino', key: 'TRANSACTION_CASINO_BET_AMOUNT_LIMIT', label: 'self_exclusion.label.casino_limit' },
      {
        id: 'liveCasino',
        key: 'TRANSACTION_LIVE_CASINO_BET_AMOUNT_LIMIT',
        label: 'self_exclusion.label.live_casino_limit',
      },
      { id: 'sport', key: 'TRANSACTION_SPORT_BET_AMOUNT_LIMIT', label: 'self_exclusion.label.sport_limit' },
    ],
  },
} satisfies Record<string, LimitGroup>

type LimitGroupName = keyof typeof groups

/** The table behind the limit sections, the error texts and the history. */
export const limitGroups: Record<LimitGroupName, LimitGroup> = groups

/** The limits outside the groups. */
export const SelfLimitKey = {
  stakeAmount: 'MAX_STAKE_AMOUNT',
  stakeDays: 'MAX_STAKE_LIMIT_TIMEFRAME_DAYS',
  timeout: 'TIMEOUT_UNTIL',
  exclusion: 'EXCLUSION_UNTIL',
  realityCheck: 'RGS_REALITY_CHECK_MINUTES',
} as const

/** The server may report the one session limit under either key. */
export const sessionKeys: readonly string[] = ['AUTO_LOGOUT_MINUTES', 'DAILY_SESSION_LIMIT_MINUTES']

/** The key under which the session limit is saved. */
export const sessionKey = (): string => Globals.Features('account.accountExclusions.sessionTimeLimitKey')

export function findLimit(key: string): { group: LimitGroup; tab: LimitTab } | undefined {
  for (const group of Object.values(limitGroups)) {
    const tab = group.tabs.find((each) => each.key === key)
    if (tab) return { group, tab }
  }
  return undefined
}

/**
 * Whether a save may name the limit again. A server may list others, which only it sets, and an exclusion would begin anew.
 */
export const isOwnLimit = (key: string): boolean =>
  findLimit(key) !== undefined ||
  (key !== SelfLimitKey.exclusion && [...Object.values(SelfLimitKey), ...sessionKeys].includes(key))
