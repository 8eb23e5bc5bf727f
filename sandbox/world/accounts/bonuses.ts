import type { Money } from '@/core/wire/readers'
import type { BonusRule } from '@/core/wire/wireBonuses'

export interface Entitlement {
  accountBonusId: number
  accountBonusState: 'OPT_IN' | 'ACTIVE' | 'COMPLETED' | 'EXPIRED'
  entitlementType: 'AVAILABLE' | 'ACTIVE' | 'HISTORIC'
  optInTime?: number
  expiryOverride?: number
  initialAmount: number
  freebetStakeOverride?: number
  freebetStakeCurrency?: string
  initialQualifyingStake: number
  qualifyingStake: number
  qualifyingStakeMetPercentage: number
  /** Of the free spins, once the first is used. */
  spinsLeft?: number
  bonus: Bonus
}

export type Bonus = ReturnType<typeof bonusOf>

interface DepositTerms {
  bonusFactor: number
  wageringFactor: { factor: number; depositAndBonus: boolean }
  minDeposits: Money[]
  maxDeposits: Money[]
  includedGameIds: string[]
  excludedGameIds: string[]
  gateways: string[]
  paymentMethods: string[]
}

/** Exactly one kind is set; clients tell bonuses apart by which one. */
export interface BonusKind {
  freebet?: BonusRule & { bonusStakes: Money[]; pathNames: string[]; releaseRestricted: boolean }
  oddsBoost?: BonusRule & { boostPercentage: number }
  losingMultipleInsurance?: BonusRule & {
    losingMultipleInsuranceCutLegs: {
      losingMultipleInsuranceType: 'NUMBER_OF_LOSING_LEGS' | 'NUMBER_OF_REMAINING_LEGS'
      fullInsurance: boolean
      cutLegs: number
    }
  }
  freeSpin?: { numSpins: number; freeSpinStakes: Money[]; gameNames: string[] }
  depositBonus?: DepositTerms
  /** Accompanies a free bet that has to be earned by betting. */
  freebetEntitlement?: { entitlementType: string; minStakes: Money[]; paths: string[] }
  /** Accompanies a sports deposit bonus, or a free bet that comes with a deposit. */
  genericBonusEntitlement?: { entitlementType: string; minStakes: Money[]; paths: string[] }
}

interface BonusRow {
  code: string
  name: string
  text: string
  application?: 'SPORTSBOOK' | 'CASINO' | 'ALL'
  registration?: boolean
  kind: BonusKind
}

const usd = (amount: number) => [{ currency: 'USD', amount }]
const day = 24 * 60 * 60_000

const rule = (details: BonusRule = {}): BonusRule => ({
  betTypes: ['SINGLE', 'MULTIPLE'],
  prematch: true,
  inplay: true,
  minLegs: 1,
  minOdds: 1.5,
  maxOdds: 0,
  minStakes: usd(1),
  maxStakes: usd(500),
  paths: [],
  ...details,
})

const freebet = (amount: number, paths: string[] = [], pathNames: string[] = []) => ({
  freebet: { bonusStakes: usd(amount), releaseRestricted: false, ...rule({ paths }), pathNames },
})

const depositTerms = (factor: number, least: number, most: number): DepositTerms => ({
  bonusFactor: factor,
  wageringFactor: { factor: 5, depositAndBonus: true },
  minDeposits: usd(least),
  maxDeposits: usd(most),
  includedGameIds: [],
  excludedGameIds: [],
  gateways: [],
  paymentMethods: [],
})

type InsuranceType = NonNullable<
  BonusKind['losingMultipleInsurance']
>['losingMultipleInsuranceCutLegs']['losingMultipleInsuranceType']

const insurance = (losingMultipleInsuranceType: InsuranceType, fullInsurance: boolean, cutLegs: number) => ({
  losingMultipleInsurance: {
    losingMultipleInsuranceCutLegs: { losingMultipleInsuranceType, fullInsurance, cutLegs },
    ...rule({ betTypes: ['MULTIPLE'], minLegs: 3 }),
  },
})

const freeBetText = 'A free bet on any selection at -200 or longer.'

export const bonusRows: readonly BonusRow[] = [
  { code: 'FREE15', name: '$15 Free Bet', text: freeBetText, kind: freebet(15) },
  {
    code: 'PRO5',
    name: '$5 Pro Football Free Bet',
    text: 'A free bet on Pro Football.',
    kind: freebet(5, ['1:1001:10001'], ['Football>USA>Pro Football']),
  },
  {
    code: 'BOOST20',
    name: '20% Parlay Boost',
    text: 'Boosts the winnings of a parlay by 20%.',
    kind: { oddsBoost: { boostPercentage: 20, ...rule({ betTypes: ['MULTIPLE'], minLegs: 2 }) } },
  },
  {
    code: 'INSURE1',
    name: 'Parlay Insurance',
    text: 'Your stake back as a free bet when one leg lets you down.',
    kind: insurance('NUMBER_OF_LOSING_LEGS', false, 1),
  },
  {
    code: 'RESCUE',
    name: 'Parlay Rescue',
    text: 'The legs that are left still count when one leg lets you down.',
    kind: insurance('NUMBER_OF_REMAINING_LEGS', false, 1),
  },
  {
    code: 'FULLINSURE',
    name: 'Full Insurance',
    text: 'Your stake back as a free bet, however many legs lose.',
    kind: insurance('NUMBER_OF_LOSING_LEGS', true, 0),
  },
  { code: 'FREE10', name: '$10 Free Bet', text: freeBetText, kind: freebet(10) },
  {
    code: 'SPIN25',
    name: '25 Free Spins',
    text: '25 spins of $1 on the house, on Copper Canyon and Neon Sevens. What you win is cash.',
    application: 'CASINO',
    kind: { freeSpin: { numSpins: 25, freeSpinStakes: usd(1), gameNames: ['Copper Canyon', 'Neon Sevens'] } },
  },
  {
    code: 'BOOST10',
    name: '10% Profit Boost',
    text: 'Boosts the winnings of one bet of up to $500 by 10%, at -200 or longer.',
    kind: { oddsBoost: { boostPercentage: 10, ...rule() } },
  },
  {
    code: 'DEPOSIT100',
    name: '100% Deposit Bonus',
    text: 'We double your deposit from $10 to $100.',
    kind: {
      depositBonus: depositTerms(1, 10, 100),
      genericBonusEntitlement: { entitlementType: 'DEPOSIT', minStakes: usd(1), paths: [] },
    },
  },
  {
    code: 'CASINO50',
    name: '50% Casino Bonus',
    text: 'Half of your deposit of $10 to $200 on top, to play in the casino.',
    application: 'CASINO',
    kind: { depositBonus: depositTerms(0.5, 10, 200) },
  },
  { code: 'USED5', name: '$5 Free Bet', text: freeBetText, kind: freebet(5) },
  {
    code: 'OLD50',
    name: '50% Deposit Bonus',
    text: 'Half of your deposit on top.',
    kind: { depositBonus: depositTerms(0.5, 10, 100) },
  },
  {
    code: 'WELCOME50',
    name: 'Welcome Bonus',
    text: 'Half of your first deposit on top, up to $250.',
    registration: true,
    kind: {
      depositBonus: depositTerms(0.5, 10, 500),
      genericBonusEntitlement: { entitlementType: 'DEPOSIT', minStakes: usd(1), paths: [] },
    },
  },
  {
    code: 'STAKEBACK',
    name: 'Stake Back Free Bet',
    text: 'Your insured stake, as a free bet.',
    // Matches the stake.
    kind: { freebet: { ...freebet(10).freebet, maxStakes: [] } },
  },
  {
    code: 'BET10',
    name: '$50 Welcome Free Bet',
    text: 'New customers: bet $10 of your own money, and get a $50 free bet.',
    kind: { ...freebet(50), freebetEntitlement: { entitlementType: 'WAGERING', minStakes: usd(10), paths: [] } },
  },
  {
    code: 'FIRST20',
    name: '$20 First Deposit Free Bet',
    text: 'Make your first deposit, and get a $20 free bet.',
    registration: true,
    kind: { ...freebet(20), genericBonusEntitlement: { entitlementType: 'DEPOSIT', minStakes: [], paths: [] } },
  },
]

const forEverybody = ['DEPOSIT100', 'FREE10', 'BOOST10', 'SPIN25', 'CASINO50']

/** The offers that the promotions page advertises. */
export const advertisedCodes = ['BET10', 'WELCOME50', ...forEverybody]

/** The offers that a new customer can choose from in the registration. */
export const registrationCodes = ['WELCOME50', 'FIRST20', 'SPIN25']

/** Every customer has what is advertised to them, unless `own` says how they have used it. */
export function offersWith(own: readonly EntitlementRow[], isNew: boolean): EntitlementRow[] {
  const codes = isNew ? new Set([...advertisedCodes, ...registrationCodes]) : forEverybody
  const offers: EntitlementRow[] = [...codes].map((code) => ({
    code,
    state: 'OPT_IN',
    // The first bets earn this one, without a code.
    type: code === 'BET10' ? 'ACTIVE' : 'AVAILABLE',
    amount: { FREE10: 10, FIRST20: 20, BET10: 50 }[code] ?? 0,
    ...(code === 'BET10' && { wagering: [10, 0] }),
  }))
  return [...own, ...offers.filter(({ code }) => !own.some((each) => each.code === code))]
}

/** The id of the promotion that advertises a bonus. */
export const promotionIdOf = (bonusId: number) => 500 + bonusId

function bonusOf(row: BonusRow, id: number, now: number) {
  return {
    id,
    bonusCode: row.code,
    name: row.name,
    status: 'ACTIVE',
    applicationType: row.application ?? 'SPORTSBOOK',
    registrationBonus: row.registration ?? false,
    promotionId: promotionIdOf(id),
    expires: now + 30 * day,
    availableFrom: now - 30 * day,
    daysToActivate: 7,
    daysToFulfill: 30,
    bonusDescriptions: [{ locale: 'en', conditionsUrl: '/bonus-terms', text: row.text }],
    ...row.kind,
  }
}

export interface EntitlementRow {
  code: string
  state: Entitlement['accountBonusState']
  type: Entitlement['entitlementType']
  amount: number
  /** The wagering requirement and the completed share of it. */
  wagering?: readonly [goal: number, done: number]
}

/** Entitlement ids are prefixed with the account id. */
export function entitlementsOf(accountId: number, list: readonly EntitlementRow[], now: number): Entitlement[] {
  return list.map(({ code, state, type, amount, wagering = [0, 0] }, i) => {
    const position = bonusRows.findIndex((row) => row.code === code)
    const row = bonusRows[position]
    if (!row) throw new Error(`Unknown bonus ${code}`)
    const [goal, done] = wagering
    const entitlement: Entitlement = {
      accountBonusId: accountId * 100 + i + 1,
      accountBonusState: state,
      entitlementType: type,
      initialAmount: amount,
      initialQualifyingStake: goal,
      qualifyingStake: goal * (1 - done),
      qualifyingStakeMetPercentage: done * 100,
      bonus: bonusOf(row, position + 1, now),
    }
    if (type !== 'AVAILABLE') entitlement.optInTime = now - (type === 'HISTORIC' ? 20 : 2) * day
    if (type === 'ACTIVE') entitlement.expiryOverride = now + 6 * day
    if ('freebet' in row.kind) {
      entitlement.freebetStakeOverride = amount
      entitlement.freebetStakeCurrency = 'USD'
    }
    return entitlement
  })
}
