/*
 * Checks the facts that an entitlement derives from a server record, and the answers that the
 * promotions store builds on them for deposits, claims and the slip. Small builders make partial
 * records, which go straight into an entitlement or, as lists, into a new store without a request.
 * The store's answers depend on which list a bonus is in, its state and its code. Features,
 * registration progress and the core's offers are shared module state, so a test that changes the
 * features or the progress resets them at its end.
 */
import { appStore } from '@/base/appStore'
import { overrideFeatures } from '@/config/features'
import { core } from '@/core'
import { setCustomer } from '@/core/test/setCustomer'
import { type BonusRecord, type Entitlement as EntitlementRecord } from '@/core/wire/wireBonuses'
import { type Entitlements } from '@/net/replies/bonuses'
import { registrationProgress } from '@/session/account/registrationProgress'
import { AccountPromotions, Entitlement } from './Entitlement'
import { PromotionsStore } from './promotionsStore'

const usd = (amount: number) => [{ currency: 'USD', amount }]
/**
 * The euro stake comes first on purpose: an amount of 5 shows that the dollar stake is picked by
 * currency, where taking the first entry would give 4.
 */
const freebet = { bonusStakes: [{ currency: 'EUR', amount: 4 }, ...usd(5)] }
/**
 * Adds as much as is deposited, for deposits from 10 to 100.
 */
const depositBonus = { bonusFactor: 1, minDeposits: usd(10), maxDeposits: usd(100) }
const insurance = (losingMultipleInsuranceType: string, fullInsurance: boolean) => ({
  losingMultipleInsurance: {
    losingMultipleInsuranceCutLegs: { losingMultipleInsuranceType, fullInsurance, cutLegs: 1 },
  },
})

/**
 * A record without `accountBonusState` counts as running when it is in the active list. All
 * records share the id 1 unless `more` sets another, so these tests can tell bonuses apart by code
 * only.
 */
const entitlement = (bonus: Partial<BonusRecord>, more: Partial<EntitlementRecord> = {}) =>
  ({ accountBonusId: 1, ...more, bonus }) as EntitlementRecord

// Each row names only the facts it is about. A free bet wins over deposit terms in the same bonus,
// and has to be wagered only if its release is restricted. Casino deposit bonuses get a type of
// their own, which later keeps them from blocking a sports deposit. Missing limits become 0 and
// Infinity, so comparisons need no special case.
test.each<[Partial<BonusRecord>, Partial<EntitlementRecord>, Partial<Entitlement>]>([
  [{ freebet, depositBonus }, {}, { type: 'Freebet', amount: 5, turnoverBonus: false }],
  [{ freebet }, { freebetStakeOverride: 7 }, { amount: 7 }],
  [{ freebet: { ...freebet, releaseRestricted: true } }, {}, { turnoverBonus: true }],
  [{ depositBonus }, { initialAmount: 30 }, { type: 'Deposit', amount: 30, turnoverBonus: true, minDeposit: 10 }],
  [{ depositBonus, applicationType: 'CASINO' }, {}, { type: 'bonusDeposit', amount: 0, turnoverBonus: true }],
  [{ depositBonus: {} }, {}, { minDeposit: 0, maxDeposit: Infinity }],
  [insurance('NUMBER_OF_REMAINING_LEGS', true), {}, { type: 'Insurance', subType: 'RESCUE_INSURANCE' }],
  [insurance('NUMBER_OF_LOSING_LEGS', true), {}, { subType: 'FULL_INSURANCE', turnoverBonus: false }],
  [insurance('NUMBER_OF_LOSING_LEGS', false), {}, { subType: 'INSURANCE' }],
  [{ bonusDescriptions: [{ locale: 'de' }] }, {}, { type: '', subType: '', amount: 0, description: undefined }],
])('the bonus %j with %j', (bonus, more, facts) => {
  expect(new Entitlement(entitlement(bonus, more))).toMatchObject(facts)
})

// The last column is the expected end in days. In the second row, 0.1 for the start plus 1 to
// activate and 2 to fulfil gives 3.1, well before the bonus's own end at 900.
test.each<[string, Partial<BonusRecord>, number | undefined, number]>([
  ['its own end', { freebet }, undefined, 900],
  ['the days to take and use it', { freebet: { ...freebet, daysToActivate: 1, daysToFulfill: 2 } }, undefined, 3.1],
  ['the end set for this account', { freebet: { ...freebet, daysToFulfill: 2 } }, 500, 500],
])('a bonus ends by %s', (_, bonus, override, days) => {
  const day = 86_400_000
  const dates = { availableFrom: 0.1 * day, expires: 900 * day }
  const record = entitlement({ ...dates, ...bonus }, override ? { expiryOverride: override * day } : {})
  expect(new Entitlement(record).bonusValidityDate.getTime()).toBeCloseTo(days * day)
  // With the feature off the override is ignored, so the third row falls back from 500 to 900. Its
  // `daysToFulfill` alone does not shorten that, as no `daysToActivate` goes with it.
  appStore.features = overrideFeatures({ bonus: { useExpiryOverride: false } })
  expect(new Entitlement(record).bonusValidityDate.getTime()).toBeCloseTo((override ? 900 : days) * day)
  appStore.features = undefined
})

/**
 * Setting the value stands in for a load, and also runs the resource's `onValue`, which hands the
 * running bonuses to the core.
 */
function storeWith(lists: Partial<Entitlements>): PromotionsStore {
  const store = new PromotionsStore()
  store.promotions.set(new AccountPromotions(lists))
  return store
}

const coded = (bonusCode: string, bonus: Partial<BonusRecord>) => entitlement({ bonusCode, ...bonus })
const available = [
  coded('TWICE', { depositBonus }),
  coded('HALF', { depositBonus: { ...depositBonus, bonusFactor: 0.5 } }),
  coded('ENDLESS', { depositBonus: { bonusFactor: 1 } }),
  coded('FREE', { freebet }),
  coded('', { freebet }),
]
/**
 * One code or more for each list, so that a lookup shows which list it was found in. Neither
 * active bonus is of the type "Deposit", which would block every other deposit code.
 */
const lists = {
  availableEntitlements: available,
  activeEntitlements: [coded('GOING', { freebet }), coded('BOOST', { oddsBoost: { boostPercentage: 10 } })],
  historicEntitlements: [coded('OLD', { depositBonus }), coded('GONE', { freebet })],
}

const card = { gateway: 'PAYSAFE', type: 'DEBIT' }

// The deposit is capped before the factor applies: for HALF, 250 counts as 100 and adds 50, not
// 100. Below the minimum of 10 nothing is added. FREE can go with a deposit, yet adds nothing to
// it.
test.each([
  ['TWICE', [5, 50, 250, 0], [0, 50, 100, 0]],
  ['HALF', [5, 50, 250], [0, 25, 50]],
  ['ENDLESS', [50, 5000], [50, 5000]],
  ['FREE', [50], [0]],
])('the code %s adds to deposits of %j', (code, deposits, amounts) => {
  // The cast holds only while these codes give a bonus; for a problem, `forDeposit` returns a
  // plain string, which has no `addsTo`.
  const bonus = storeWith(lists).forDeposit(code, card) as Entitlement
  expect(deposits.map((deposit) => bonus.addsTo(deposit))).toEqual(amounts)
})

const optedIn = { accountBonusState: 'OPT_IN' } as const
const only = (gateways: string[], paymentMethods: string[] = []) => ({
  availableEntitlements: [coded('TWICE', { depositBonus: { ...depositBonus, gateways, paymentMethods } })],
})

// Undefined means that the code does give a bonus. Codes are case-sensitive, so "twice" is an
// error. A running sports deposit bonus blocks TWICE, but a casino one or one that is only opted
// in does not. A list of payment methods without gateways restricts nothing; once the gateway is
// listed, the method must be too.
test.each<[string, Partial<Entitlements>, string | undefined]>([
  ['OLD', lists, 'used'],
  ['GONE', lists, 'used'],
  ['GOING', lists, 'active'],
  ['twice', lists, 'error'],
  ['TWICE', {}, 'error'],
  ['TWICE', { ...lists, activeEntitlements: [coded('NOW', { depositBonus })] }, 'active'],
  ['TWICE', { ...lists, activeEntitlements: [coded('NOW', { depositBonus, applicationType: 'CASINO' })] }, undefined],
  ['TWICE', { ...lists, activeEntitlements: [{ ...coded('HELLO', { depositBonus }), ...optedIn }] }, undefined],
  ['SPINS', { availableEntitlements: [coded('SPINS', { freeSpin: { numSpins: 5 } })] }, 'claim'],
  ['BETS', { availableEntitlements: [coded('BETS', { freebet, freebetEntitlement: {} })] }, undefined],
  ['BETS', { activeEntitlements: [{ ...coded('BETS', { freebet, freebetEntitlement: {} }), ...optedIn }] }, 'active'],
  ['TWICE', only([], ['VENMO']), undefined],
  ['TWICE', only(['SKRILL']), 'method'],
  ['TWICE', only(['PAYSAFE'], ['VENMO']), 'method'],
  ['TWICE', only(['PAYSAFE'], ['VENMO', 'DEBIT']), undefined],
])('the code %s with %j gives a deposit no bonus because of %s', (code, given, problem) => {
  const answer = storeWith(given).forDeposit(code, card)
  expect(answer instanceof Entitlement ? undefined : answer).toBe(problem)
})

// An empty result means that the code can be claimed. The empty code is an error although the
// available list holds a bonus without a code, because `withCode` never matches an empty one.
test.each([
  ['FREE', ''],
  ['TWICE', 'deposit'],
  ['GONE', 'used'],
  ['GOING', 'active'],
  ['BOOST', 'active'],
  ['OLD', 'used'],
  ['NONE', 'error'],
  ['', 'error'],
])('claiming %j results in %j', (code, problem) => expect(storeWith(lists).checkForClaimErrors(code)).toBe(problem))

test('before the bonuses are known, no code is called wrong', () => {
  const store = new PromotionsStore()
  // Unlike empty lists, which make a code an "error", a missing value only means that nothing is
  // known yet. Claims report the same state as "api_error".
  expect([store.forDeposit('TWICE', card), store.checkForClaimErrors('FREE')]).toEqual(['unknown', 'api_error'])
})

const hello = coded('HELLO', { registrationBonus: true, depositBonus })
/**
 * A free bet that also asks for a deposit, so once opted in it waits for that deposit instead of
 * running.
 */
const both = { freebet, genericBonusEntitlement: { entitlementType: 'DEPOSIT_AND_WAGERING' } }

// Among registration bonuses the latest `optInTime` wins, whatever the order of the list. A
// claimed bonus without a code is passed over for the next one that has one. A running deposit
// bonus leaves the code empty, even if it is the chosen bonus itself.
test.each<[string, string, EntitlementRecord[]]>([
  ['has chosen it in the registration', 'HELLO', [{ ...hello, ...optedIn }]],
  ['has chosen a free bet there', 'BOTH', [{ ...coded('BOTH', { ...both, registrationBonus: true }), ...optedIn }]],
  [
    'has taken another since',
    'BOTH',
    [
      { ...hello, ...optedIn, optInTime: 1 },
      { ...coded('BOTH', { ...both, registrationBonus: true }), ...optedIn, optInTime: 2 },
    ],
  ],
  ['has claimed a free bet', 'BOTH', [{ ...coded('BOTH', both), ...optedIn }]],
  ['has not chosen it', '', [{ ...coded('TWICE', { depositBonus }), ...optedIn }]],
  [
    'has one without a code too',
    'BOTH',
    [
      { ...coded('', both), ...optedIn },
      { ...coded('BOTH', both), ...optedIn },
    ],
  ],
  ['has a running one', '', [{ ...hello, ...optedIn }, coded('NOW', { depositBonus })]],
  ['has it running', '', [hello]],
])('a customer who %s gets %j with the next deposit', (_, code, activeEntitlements) => {
  expect(storeWith({ activeEntitlements }).chosenCode).toBe(code)
})

test('the offer code of the registration names the bonus too', () => {
  registrationProgress.registrationOfferCode = 'HALF'
  // Nothing in these lists awaits a deposit, so the code is found among the open bonuses, where it
  // must belong to one for deposits.
  expect(storeWith(lists).chosenCode).toBe('HALF')
  registrationProgress.clear()
})

test('the slip gets every bonus that is in use, whatever the server calls its state', () => {
  setCustomer({})
  const used = { accountBonusState: 'PARTLY_USED' }
  storeWith({
    activeEntitlements: [
      { ...coded('GOING', { freebet }), ...used },
      { ...coded('TAKEN', { freebet }), ...optedIn },
      { ...coded('LATER', { freebet, freebetEntitlement: {} }), ...optedIn },
    ],
    availableEntitlements: available,
  })
  // LATER still waits for its deposit and the available ones are not taken yet, so the core gets
  // neither.
  expect(core.bonuses.offers.map(({ data }) => data.bonus.bonusCode)).toEqual(['GOING', 'TAKEN'])
})
