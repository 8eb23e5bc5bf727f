import { config } from '@/core/config'
import { formatMoney } from '@/core/money'
import { feature, options } from '@/core/options'
import { oddsConverter } from '@/core/sports/oddsConverter'
import { tree } from '@/core/sports/tree'
import type { Money } from '@/core/wire/readers'
import type { BonusRecord, BonusRule, Entitlement } from '@/core/wire/wireBonuses'
import { timeText } from '@/ui/format/displayTime'

export interface SummaryField {
  label?: string
  /** Lines of text, or pairs of a condition and its value. */
  value: readonly string[] | readonly { label: string; value: string }[]
}

export interface BonusSummary {
  summary: ReadonlyMap<string, SummaryField>
  /** For a bonus that has to be earned by betting. */
  progress?: { completionPercent: number; bonusCompletion: number; depositGoal: number }
}

const { translate } = config

const dated = (key: string, time: number | string | undefined) =>
  time ? [options.translate(key, { date: timeText(Number(time), String(feature('dateFormat') ?? '')) })] : []

const amountIn = (list: readonly Money[] = []) => list.find((money) => money.currency === config.currency)?.amount ?? 0

const money = (amount: number | undefined) => (amount ? formatMoney(amount) : '')

const nodeName = (path: string) => tree.getNodeName(path.split(':').at(-1) ?? '')

/** By path. */
type PlaceNames = ReadonlyMap<string, string>

/** Pre-match, in play, or both; empty when the rules don't say. */
function playNames({ prematch, inplay }: BonusRule): string {
  const names = [prematch && translate('bonus.play.prematch'), inplay && translate('bonus.play.inplay')]
  return names.filter(Boolean).join(' & ')
}

function conditions(rules: BonusRule | undefined, names?: PlaceNames) {
  if (!rules) return []
  const { minStakes, minOdds = 0, maxOdds = 0, betTypes = [], paths = [], pathNames } = rules
  const odds = (decimal: number) => (decimal > 1 ? oddsConverter.convertDecimalTo(decimal) : '')
  const places = pathNames?.length
    ? pathNames.map((name) => name.split('>').at(-1))
    : paths.map((path) => names?.get(path) || nodeName(path))
  return [
    { label: 'bonus.title.minStake', value: money(amountIn(minStakes)) },
    { label: 'bonus.title.minOdds', value: odds(minOdds) },
    { label: 'bonus.title.maxOdds', value: odds(maxOdds) },
    {
      label: 'bonus.title.betTypes',
      value: betTypes.length ? translate(`bonus.${betTypes.join('_').toLowerCase()}.label`) : '',
    },
    { label: 'bonus.title.play', value: playNames(rules) },
    { label: 'bonus.title.sport', value: places.filter(Boolean).join(', ') },
  ]
    .filter(({ value }) => value)
    .map(({ label, value }) => ({ label: translate(label), value }))
}

/** A deposit bonus's requirements. */
function qualifying({ depositBonus }: BonusRecord): string[] {
  if (!depositBonus) return []
  const { minDeposits, maxDeposits, wageringFactor } = depositBonus
  const [min, max] = [money(amountIn(minDeposits)), money(amountIn(maxDeposits))]
  const wagering = wageringFactor?.depositAndBonus ? 'bonus.summary.wager_both' : 'bonus.summary.wager'
  return [
    min && options.translate('bonus.summary.min_deposit', { amount: min }),
    max && options.translate('bonus.summary.max_deposit', { amount: max }),
    wageringFactor?.factor ? options.translate(wagering, { factor: wageringFactor.factor }) : '',
  ].filter(Boolean)
}

const rulesOf = (bonus: BonusRecord) => bonus.freebet ?? bonus.oddsBoost ?? bonus.losingMultipleInsurance
const qualificationOf = (bonus: BonusRecord) => bonus.freebetEntitlement ?? bonus.genericBonusEntitlement

/** The paths to events. */
export const eventPaths = (bonus: BonusRecord): string[] =>
  [rulesOf(bonus), qualificationOf(bonus)]
    .flatMap((rules) => (rules?.pathNames?.length ? [] : (rules?.paths ?? [])))
    .filter((path) => path.split(':').length > 3)

/** A bonus's texts by field name; empty fields are omitted. `names`: of the events, which the sports tree lacks. */
export function bonusSummary(entitlement: Entitlement, names?: PlaceNames): BonusSummary {
  const { bonus, optInTime, initialAmount, freebetStakeOverride } = entitlement
  const { initialQualifyingStake: depositGoal = 0, qualifyingStakeMetPercentage: completionPercent = 0 } = entitlement
  const qualification = qualificationOf(bonus)
  const rules = conditions(rulesOf(bonus), names)
  const description = bonus.bonusDescriptions?.find(({ locale }) => locale === 'en')?.text
  const fields: Record<string, SummaryField> = {
    optInDate: { value: dated('bonus.summary.opted_in', optInTime) },
    claimBy: { value: optInTime ? [] : dated('bonus.summary.claim_by', bonus.expires) },
    initialAmount: {
      value: [money(initialAmount || freebetStakeOverride || amountIn(bonus.freebet?.bonusStakes))].filter(Boolean),
    },
    entitlementDetails: { label: translate('bonus.summary.how_to_qualify'), value: qualifying(bonus) },
    entitlementConditions: { value: conditions(qualification, names) },
    details: { label: translate('bonus.summary.your_bonus'), value: [description || bonus.name || ''].filter(Boolean) },
    // For a bonus that has to be earned first, the rules are the reward's.
    conditions: { value: qualification ? [] : rules },
    reward_conditions: { label: translate('bonus.summary.reward'), value: qualification ? rules : [] },
  }
  return {
    summary: new Map(Object.entries(fields).filter(([, { value }]) => value.length)),
    ...(depositGoal > 0 && {
      progress: { completionPercent, depositGoal, bonusCompletion: (depositGoal * completionPercent) / 100 },
    }),
  }
}
