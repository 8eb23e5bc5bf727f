import { makeAutoObservable, observableRef, reaction, runInAction } from 'mobx'
import { isUsable, type BonusBet } from '@/core/bets/usableBonus'
import { config } from '@/core/config'
import { formatMoney } from '@/core/money'
import { is, membersOf } from '@/core/wire/checks'
import type { Money } from '@/core/wire/readers'
import type { BonusRecord, BonusRule, Entitlement } from '@/core/wire/wireBonuses'

/** A bonus as the slip offers it. */
export interface BonusOffer {
  details: { name: string; displayName: string }
  data: Entitlement
}

/** One that the account only could have has no id to put on a bet. */
const isEntitlement = (value: unknown): value is Entitlement => {
  const { bonus, accountBonusId } = membersOf(value)
  return is.record(bonus) && Boolean(accountBonusId)
}

/** A free bet's stake in the account's currency; none for other bonuses. */
export function freeBetStake({ bonus, ...entitlement }: Entitlement): Money | undefined {
  if (!bonus.freebet) return undefined
  const { freebetStakeOverride: amount = 0, freebetStakeCurrency = config.currency } = entitlement
  if (amount > 0) return { amount, currency: freebetStakeCurrency }
  return bonus.freebet.bonusStakes?.find((stake) => stake.currency === config.currency)
}

/** Free bets of one name can be of any amount, as with returned stakes. */
function ownName(entitlement: Entitlement): string {
  const { name } = entitlement.bonus
  const stake = name && freeBetStake(entitlement)
  if (!stake) return name
  const amount = formatMoney(stake.amount, { trimCents: true })
  const namesAmount = name.split(' ').some((word) => [amount, amount.replaceAll(',', '')].includes(word))
  return namesAmount ? name : `${formatMoney(stake.amount)} ${name}`
}

function insuranceName({ losingMultipleInsurance: insurance }: BonusRecord): string {
  const terms = insurance?.losingMultipleInsuranceCutLegs
  if (terms?.losingMultipleInsuranceType === 'NUMBER_OF_REMAINING_LEGS')
    return config.translate('betslip.bonus.rescue_insurance')
  if (terms?.fullInsurance) return config.translate('betslip.bonus.full_insurance')
  return [terms?.cutLegs, config.translate('betslip.bonus.insurance')].filter(Boolean).join(' ')
}

/** The kinds that apply to a bet, in the selector's order. */
const betKinds = [
  {
    type: 'oddsBoost',
    rules: ({ oddsBoost }: BonusRecord) => oddsBoost,
    name: ({ bonus }: Entitlement) =>
      `${bonus.oddsBoost?.boostPercentage ?? 0}% ${config.translate('betslip.bonus.oddsboost')}`,
  },
  {
    type: 'Insurance',
    rules: ({ losingMultipleInsurance }: BonusRecord) => losingMultipleInsurance,
    name: ({ bonus }: Entitlement) => insuranceName(bonus),
  },
  {
    type: 'Freebet',
    rules: ({ freebet }: BonusRecord) => freebet,
    name: (entitlement: Entitlement) =>
      `${formatMoney(freeBetStake(entitlement)?.amount ?? 0)} ${config.translate('betslip.bonus.freebet')}`,
  },
]

/** Type and rules of a bonus that applies to bets. */
export function betBonusOf({ bonus }: Entitlement): { type: string; rules: BonusRule } | undefined {
  for (const { type, rules } of betKinds) {
    const found = rules(bonus)
    if (found) return { type, rules: found }
  }
  return undefined
}

/** The account's bonuses that are in use. */
class Bonuses {
  private list: readonly Entitlement[] | undefined = undefined

  constructor() {
    makeAutoObservable<this, 'list'>(this, { list: observableRef }, { autoBind: true })
    reaction(
      () => config.session,
      (session) => session || runInAction(() => (this.list = undefined)),
    )
  }

  /** False until the first list of a session. */
  get areKnown(): boolean {
    return this.list !== undefined
  }

  /** Replaces the list with the server's. */
  update(list: readonly unknown[]): void {
    this.list = list.filter(isEntitlement)
  }

  /** Those that apply to some bet. */
  get offers(): readonly BonusOffer[] {
    const list = this.list ?? []
    return betKinds.flatMap(({ rules, name }) =>
      list
        .filter((data) => rules(data.bonus) && (!data.bonus.freebet || freeBetStake(data)))
        .map((data) => {
          const displayName = name(data)
          return { details: { name: ownName(data) || displayName, displayName }, data }
        }),
    )
  }

  usableOn(bet: BonusBet): readonly BonusOffer[] {
    return this.offers.filter(({ data }) => isUsable(betBonusOf(data)?.rules ?? {}, bet))
  }
}

export const bonuses = new Bonuses()
