import { core } from '@/core'
import { startCore } from '@/core/test/fakeBackend'
import { setCustomer } from '@/core/test/setCustomer'
import type { Entitlement } from '@/core/wire/wireBonuses'
import { bonusSummary } from './bonusSummary'

const usd = (amount: number) => [
  { currency: 'EUR', amount: 1 },
  { currency: 'USD', amount },
]
const day = new Date(2026, 11, 26, 12).getTime()

const freebet = {
  accountBonusId: 1,
  accountBonusState: 'ACTIVE',
  optInTime: day,
  freebetStakeOverride: 5,
  bonus: {
    id: 10,
    bonusCode: 'PRO5',
    name: 'Pro Five',
    expires: day,
    bonusDescriptions: [
      { locale: 'de', text: 'Gratis' },
      { locale: 'en', text: 'A free bet on Pro Football.' },
    ],
    freebet: {
      bonusStakes: usd(5),
      minStakes: usd(1),
      minOdds: 1.5,
      maxOdds: 0,
      betTypes: ['SINGLE', 'MULTIPLE'],
      prematch: true,
      inplay: false,
      paths: ['1:1001:10001'],
      pathNames: ['Football>USA>Pro Football'],
    },
  },
}

const deposit = {
  accountBonusId: 2,
  accountBonusState: 'OPT_IN',
  initialAmount: 50,
  initialQualifyingStake: 200,
  qualifyingStakeMetPercentage: 25,
  bonus: {
    id: 20,
    bonusCode: 'DEPOSIT100',
    expires: day,
    depositBonus: { minDeposits: usd(10), maxDeposits: usd(100), wageringFactor: { factor: 5, depositAndBonus: true } },
    genericBonusEntitlement: { entitlementType: 'DEPOSIT', minStakes: usd(2), paths: [] },
  },
}

beforeAll(async () => {
  await startCore()
  await core.init({
    ...(await import('@/core/test/fakeBackend')).options,
    features: () => ({ currency: 'USD', dateFormat: 'MM/DD/YYYY', odds: { americanRoundDown: true } }),
    priceFormat: 'MONEYLINE',
    translate: (key, params) => [key.replace(/^bonus\./, ''), ...Object.values(params ?? {})].join(' '),
  })
  setCustomer({})
})

const texts = (entitlement: unknown) =>
  Object.fromEntries(
    [...bonusSummary(entitlement as Entitlement).summary].map(([name, { label = '', value }]) => [
      name,
      [label, ...value.map((line) => (typeof line === 'string' ? line : `${line.label}: ${line.value}`))]
        .filter(Boolean)
        .join(' | '),
    ]),
  )

test("a bonus's texts include what is known and omit the rest", () => {
  expect(texts(freebet)).toEqual({
    optInDate: 'summary.opted_in 12/26/2026',
    initialAmount: '$5.00',
    details: 'summary.your_bonus | A free bet on Pro Football.',
    conditions: [
      'title.minStake: $1.00',
      'title.minOdds: -200',
      'title.betTypes: single_multiple.label',
      'title.play: play.prematch',
      'title.sport: Pro Football',
    ].join(' | '),
  })
  expect(texts(deposit)).toEqual({
    claimBy: 'summary.claim_by 12/26/2026',
    initialAmount: '$50.00',
    entitlementDetails:
      'summary.how_to_qualify | summary.min_deposit $10.00 | summary.max_deposit $100.00 | summary.wager_both 5',
    entitlementConditions: 'title.minStake: $2.00',
  })
  const progress = { completionPercent: 25, depositGoal: 200, bonusCompletion: 50 }
  const progressOf = (entitlement: unknown) => bonusSummary(entitlement as Entitlement).progress
  expect([progressOf(deposit), progressOf(freebet)]).toEqual([progress, undefined])
})
