import { bonusesClassicApi } from '@/net/requests/bonuses'
import { rewardsApi } from '@/net/requests/rewards'
import type { LeastReplies } from './LeastReplies'

const expires = 1798300800000
const none = { availableEntitlements: [], activeEntitlements: [], historicEntitlements: [] }
const active = (...activeEntitlements: unknown[]) => ({ TotalResult: { activeEntitlements } })
const offered = (bonus: object) => ({
  reply: { TotalResult: { availableEntitlements: [{ bonus }] } },
  reads: { TotalResult: { availableEntitlements: [{ bonus }] } },
})
const freebet = { bonusStakes: [{ currency: 'USD', amount: 10 }] }

const lists: LeastReplies['replies'] = [
  { form: 'no bonuses', reply: { TotalResult: {} }, reads: { TotalResult: none } },
  {
    form: 'one without a status and a state',
    reply: active({ accountBonusId: 7, bonus: { id: 1, bonusCode: 'FREE10', name: 'Free bet', freebet } }),
    reads: active({ accountBonusId: 7, accountBonusState: '', bonus: { status: '', freebet } }),
  },
  {
    form: 'texts for numbers, times and flags',
    reply: active({
      accountBonusId: '7',
      optInTime: `${expires}`,
      freebetStakeOverride: '5.50',
      bonus: {
        expires: '2026-12-26T16:00:00Z',
        registrationBonus: 'true',
        freebet: { bonusStakes: [{ currency: 'USD', amount: '10.00' }], minOdds: '1.5', inplay: 'false' },
      },
    }),
    reads: active({
      accountBonusId: 7,
      optInTime: expires,
      freebetStakeOverride: 5.5,
      bonus: { expires, registrationBonus: true, freebet: { ...freebet, minOdds: 1.5, inplay: false } },
    }),
  },
  { form: 'one that nobody has taken, without more than its kind', ...offered({ freebet: {} }) },
  { form: 'free spins without their number', ...offered({ freeSpin: {} }) },
  { form: 'a boost without a percentage', ...offered({ oddsBoost: {} }) },
  { form: 'an insurance without terms', ...offered({ losingMultipleInsurance: {} }) },
  {
    form: 'a bad entry',
    reply: active(null, {}, { accountBonusId: 7, bonus: { freebet } }),
    reads: active({ accountBonusId: 7 }),
  },
]

const reward = { bonusCampaignId: 4, rewardType: 'FULL_INSURANCE' }

export const bonusesReplies: readonly LeastReplies[] = [
  { request: 'getBonusEntitlements', ask: () => bonusesClassicApi.getBonusEntitlements('ALL', 'abc'), replies: lists },
  {
    request: 'getBonusDetails',
    ask: () => bonusesClassicApi.getBonusDetails('FREE10'),
    replies: [
      { form: 'no limits', reply: { Bonus: {} }, reads: { Bonus: {} } },
      {
        form: 'an unknown code',
        reply: { Error: { value: 'Bonus validation... No bonus found' } },
        refusal: { value: 'Bonus validation... No bonus found' },
      },
    ],
  },
  {
    request: 'saveAccountEntitlement',
    ask: () => bonusesClassicApi.saveAccountEntitlement('FREE10'),
    replies: lists.slice(0, 2),
  },
  {
    request: 'voidAccountEntitlement',
    ask: () => bonusesClassicApi.voidAccountEntitlement('FREE10'),
    replies: lists.slice(0, 2),
  },
  {
    request: 'getSpinWheelSections',
    ask: () => rewardsApi.getSpinWheelSections(7),
    replies: [
      { form: 'no wheel', reply: { spinWheel: null }, reads: {} },
      {
        form: 'a template with a name as its id, and a reward without a value',
        reply: { spinWheel: { spinWheelTemplateId: 'gold', rewards: [reward] } },
        reads: { spinWheel: { spinWheelTemplateId: 'gold', rewards: [{ ...reward, rewardValue: 0 }] } },
      },
      {
        form: 'a campaign whose id has letters',
        reply: { spinWheel: { spinWheelTemplateId: 1, rewards: [{ ...reward, bonusCampaignId: 'BOOST-7' }] } },
        reads: { spinWheel: { rewards: [{ bonusCampaignId: 'BOOST-7' }] } },
      },
    ],
  },
  {
    request: 'getSpinWheelWinner',
    ask: () => rewardsApi.getSpinWheelWinner(1, 7),
    replies: [
      { form: 'no more than the id of the win', reply: { bonus: { id: '4' } }, reads: { bonus: { id: 4 } } },
      { form: 'an id with letters', reply: { bonus: { id: 'BOOST-7' } }, reads: { bonus: { id: 'BOOST-7' } } },
      { form: 'nothing', reply: {}, reads: {} },
      {
        form: 'a refusal with an error status',
        reply: { errorCode: 'MAX_USES_EXCEEDED' },
        status: 400,
        refusal: { body: { errorCode: 'MAX_USES_EXCEEDED' } },
      },
    ],
  },
]
