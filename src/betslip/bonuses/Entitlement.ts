import { Globals } from '@/base/Globals'
import type { Money } from '@/core/wire/readers'
import { type BonusRecord, type Entitlement as EntitlementRecord } from '@/core/wire/wireBonuses'
import { type BonusTerms, type Entitlements } from '@/net/replies/bonuses'

export type EntitlementType = 'Freebet' | 'Deposit' | 'bonusDeposit' | 'oddsBoost' | 'freeSpin' | 'Insurance'
export type InsuranceType = 'INSURANCE' | 'RESCUE_INSURANCE' | 'FULL_INSURANCE'

/** The first match wins. */
const types: readonly [type: EntitlementType, fits: (bonus: BonusRecord) => unknown][] = [
  ['Freebet', ({ freebet }) => freebet],
  ['bonusDeposit', ({ depositBonus, applicationType }) => depositBonus && applicationType === 'CASINO'],
  ['Deposit', ({ depositBonus }) => depositBonus],
  ['oddsBoost', ({ oddsBoost }) => oddsBoost],
  ['freeSpin', ({ freeSpin }) => freeSpin],
  ['Insurance', ({ losingMultipleInsurance }) => losingMultipleInsurance],
]

/** As the deposit's request names it. */
export interface DepositMethod {
  gateway: string
  type: string
}

const day = 86_400_000

/** Amounts are in the brand's currency; the slip gets those in the account's currency from the core. */
const inBrandCurrency = (amounts: readonly Money[] = []) =>
  amounts.find(({ currency }) => currency === Globals.Features('currency'))?.amount

/** A bonus granted to, offered to or used by the account, as deposits and the bonus lists see it. */
export class Entitlement {
  constructor(readonly data: EntitlementRecord) {}

  get bonus(): BonusRecord {
    return this.data.bonus
  }

  get type(): EntitlementType | '' {
    return types.find(([, fits]) => fits(this.bonus))?.[0] ?? ''
  }

  /** Empty unless it is an insurance. */
  get subType(): InsuranceType | '' {
    if (this.type !== 'Insurance') return ''
    const terms = this.bonus.losingMultipleInsurance?.losingMultipleInsuranceCutLegs
    if (terms?.losingMultipleInsuranceType === 'NUMBER_OF_REMAINING_LEGS') return 'RESCUE_INSURANCE'
    return terms?.fullInsurance ? 'FULL_INSURANCE' : 'INSURANCE'
  }

  /** Must be wagered before it can be withdrawn. */
  get turnoverBonus(): boolean {
    return this.type === 'Freebet' ? this.bonus.freebet?.releaseRestricted === true : Boolean(this.bonus.depositBonus)
  }

  get description() {
    return this.bonus.bonusDescriptions?.find(({ locale }) => locale === 'en')
  }

  get amount(): number {
    const { freebetStakeOverride, initialAmount = 0 } = this.data
    if (this.type === 'Deposit') return initialAmount
    const stakes = this.bonus.freebet?.bonusStakes ?? []
    return freebetStakeOverride || (inBrandCurrency(stakes) ?? stakes[0]?.amount ?? 0)
  }

  /** Comes only with a deposit. */
  get needsDeposit(): boolean {
    const { depositBonus, genericBonusEntitlement } = this.bonus
    return depositBonus !== undefined || genericBonusEntitlement?.entitlementType?.startsWith('DEPOSIT') === true
  }

  /** A deposit takes its code. */
  get isForDeposit(): boolean {
    return this.type === 'Freebet' || this.needsDeposit
  }

  /** "Promo Code" takes its code. Some bonuses then wait for a deposit or for bets. */
  get isClaimable(): boolean {
    return !['Deposit', 'bonusDeposit', ''].includes(this.type)
  }

  /** A method with no name yet has nothing to refuse. */
  allowsMethod({ gateway, type }: DepositMethod): boolean {
    const { depositBonus, registrationBonus } = this.bonus
    const { gateways = [], paymentMethods = [] } = depositBonus ?? {}
    if (registrationBonus || !gateways.length || !gateway) return true
    return gateways.includes(gateway) && (!paymentMethods.length || paymentMethods.includes(type))
  }

  /** Some servers name the promotion and the payment methods of a bonus only when they are asked for it alone. */
  completedBy({ promotionId, depositBonus }: BonusTerms): Entitlement {
    const { bonus } = this
    const terms = bonus.depositBonus && { ...depositBonus, ...bonus.depositBonus }
    return new Entitlement({ ...this.data, bonus: { promotionId, ...bonus, depositBonus: terms } })
  }

  /** What it adds to a deposit. */
  addsTo(deposit: number): number {
    const factor = this.bonus.depositBonus?.bonusFactor ?? 0
    return deposit < this.minDeposit ? 0 : Math.min(deposit, this.maxDeposit) * factor
  }

  get minDeposit(): number {
    return inBrandCurrency(this.bonus.depositBonus?.minDeposits) ?? 0
  }

  get maxDeposit(): number {
    return inBrandCurrency(this.bonus.depositBonus?.maxDeposits) || Infinity
  }

  /** Its expiry date. */
  get bonusValidityDate(): Date {
    const { freebet, freeSpin, depositBonus, availableFrom, expires } = this.bonus
    const { daysToActivate = 0, daysToFulfill = 0 } = freebet ?? (freeSpin ? this.bonus : depositBonus) ?? {}
    const isOverridden = this.data.expiryOverride !== undefined
    if (isOverridden && Globals.Features('bonus.useExpiryOverride')) return new Date(Number(this.data.expiryOverride))
    if (isOverridden || !daysToFulfill || !availableFrom) return new Date(Number(expires))
    return new Date(availableFrom + (daysToActivate + daysToFulfill) * day)
  }
}

const read = (records: unknown): readonly Entitlement[] =>
  (Array.isArray(records) ? (records as (Partial<EntitlementRecord> | null)[]) : [])
    .filter((record): record is EntitlementRecord => Boolean(record?.bonus))
    .map((record) => new Entitlement(record))

/** Taken by the customer, and not earned yet. */
const isAwaited = ({ data, bonus }: Entitlement) =>
  data.accountBonusState === 'OPT_IN' &&
  Boolean(bonus.depositBonus ?? bonus.genericBonusEntitlement ?? bonus.freebetEntitlement)

/** All bonuses of the account. */
export class AccountPromotions {
  readonly availableEntitlements: readonly Entitlement[]
  readonly activeEntitlements: readonly Entitlement[]
  readonly historicEntitlements: readonly Entitlement[]

  constructor(reply: Partial<Entitlements>) {
    this.availableEntitlements = read(reply.availableEntitlements)
    this.activeEntitlements = read(reply.activeEntitlements)
    this.historicEntitlements = read(reply.historicEntitlements)
  }

  /** Taken by the customer, the last one first, and waiting for a deposit with their code. Listed as active. */
  get awaitingDeposit(): readonly Entitlement[] {
    return this.activeEntitlements
      .filter((entitlement) => isAwaited(entitlement) && entitlement.needsDeposit && entitlement.bonus.bonusCode)
      .sort((a, b) => (b.data.optInTime ?? 0) - (a.data.optInTime ?? 0))
  }

  /** What a deposit can still start. */
  get open(): readonly Entitlement[] {
    return [...this.awaitingDeposit, ...this.availableEntitlements]
  }

  /** In use. */
  get running(): readonly Entitlement[] {
    return this.activeEntitlements.filter((entitlement) => !isAwaited(entitlement))
  }
}
