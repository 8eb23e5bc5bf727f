import { myBetsApi, myBetsClassicApi } from '@/net/requests/myBets'
import { confirmed, type LeastReplies } from './LeastReplies'
import { received } from './received'

const betTime = 1798300800000
const named = (id: number, name: string) => ({ id, name })

/** The members that the app's pages read, and no others. */
const leg = {
  selection: named(5, 'Gulls'),
  market: { name: 'Money Line' },
  event: named(3, 'Gulls v Miners'),
  competition: named(4, 'League'),
  sport: named(2, 'Football'),
  odds: { decimal: 2.5 },
}
const bet = { id: 7, type: 'SINGLE', betStatus: 'ACCEPTED', stake: { amount: 10 }, parts: { betPart: [leg] } }
const list = (...bets: unknown[]) => ({ Bets: { bet: bets } })

const cashoutOf = { betId: 7, selectionId: 5, geolocationDetails: '' }
const paid = { status: 'SUCCESS', cashedOutAmount: 9.5 }
const offer = { betId: 7, status: 'OK', cashoutValue: 9.5 }
const offers = (...cashoutResult: unknown[]) => ({ CalculateCashoutResponse: { cashoutResult } })

const accepted = [...confirmed, { form: 'the bet', reply: { betId: 7 }, reads: { status: 'SUCCESS' } }]

const betLists: LeastReplies['replies'] = [
  { form: 'no bets', reply: {}, reads: list() },
  { form: 'null for no bets', reply: { Bets: { bet: null } }, reads: list() },
  {
    form: 'a leg whose sport and market have no code',
    reply: list(bet),
    reads: list({ id: 7, displayStatus: '', parts: { betPart: [{ selectionId: 5, sport: { id: 2, code: '' } }] } }),
  },
  { form: 'a bet without legs, and one without an id', reply: list({ id: 7 }, {}, null), reads: list({ id: 7 }) },
  {
    form: 'numbers and flags as texts',
    reply: list({
      ...bet,
      id: '7',
      stake: { amount: '10.00' },
      totalPrice: '2.5',
      freeBet: 'true',
      betTime: `${betTime}`,
    }),
    reads: list({ id: 7, stake: { amount: 10 }, totalPrice: 2.5, freeBet: true, betTime }),
  },
  { form: 'an ISO time', reply: list({ ...bet, betTime: '2026-12-26T16:00:00.000Z' }), reads: list({ betTime }) },
  {
    form: 'a win without a payout',
    reply: list({ ...bet, displayStatus: 'WIN' }),
    reads: list({ id: 7, displayStatus: 'WIN' }),
  },
]

const offerForms: readonly { form: string; sent: unknown[]; read: unknown[] }[] = [
  { form: 'texts for numbers', sent: [{ betId: '7', status: 'OK', cashoutValue: '9.50' }], read: [offer] },
  {
    form: 'a suspended bet without a value',
    sent: [{ betId: 7, status: 'SUSPENDED' }, offer],
    read: [{ betId: 7 }, offer],
  },
]

export const myBetsReplies: readonly LeastReplies[] = [
  { request: 'getOpenBets', ask: () => myBetsClassicApi.getOpenBets(false), replies: betLists },
  { request: 'getClosedBets', ask: () => myBetsClassicApi.getClosedBets('', ''), replies: betLists },
  {
    request: 'calculateCashout',
    ask: () => myBetsApi.calculateCashout([7]),
    replies: [
      { form: 'no offers', reply: {}, reads: offers() },
      ...offerForms.map(({ form, sent, read }) => ({ form, reply: offers(...sent), reads: offers(...read) })),
    ],
  },
  {
    request: 'a push of cash-out offers',
    ask: received('streaming:calculateCashout'),
    replies: offerForms.map(({ form, sent, read }) => ({ form, reply: offers(...sent), reads: read })),
  },
  {
    request: 'a push of the open bets',
    ask: received('streaming:openBets'),
    replies: [
      {
        form: 'their number as a text',
        reply: { OpenbetsCount: { total: '2' } },
        reads: { OpenbetsCount: { total: 2 } },
      },
    ],
  },
  {
    request: 'cashoutBet',
    ask: () => myBetsApi.cashoutBet('1', cashoutOf),
    replies: [
      {
        form: 'texts for numbers',
        reply: { ...paid, betId: '7', balance: '100', cashedOutAmount: '9.50' },
        reads: paid,
      },
      { form: 'no amounts', reply: { status: 'SUCCESS' }, reads: { status: 'SUCCESS' } },
      {
        form: 'a rejection with an error status',
        reply: { status: 'REJECTED', rejectionCode: 'BET_CLOSED' },
        status: 400,
        reads: { status: 'REJECTED', rejectionCode: 'BET_CLOSED' },
      },
      {
        form: 'a refusal with an error status',
        reply: { errType: 'BET_CLOSED', details: 'Too late' },
        status: 500,
        refusal: { errType: 'BET_CLOSED', details: 'Too late' },
      },
    ],
  },
  { request: 'autoCashout', ask: () => myBetsApi.autoCashout({ betId: 7 }), replies: accepted },
  { request: 'resetAutoCashout', ask: () => myBetsApi.resetAutoCashout(7), replies: accepted },
  {
    request: 'validateBetswapOpenBets',
    ask: () => myBetsApi.validateBetswapOpenBets(['7']),
    replies: [
      { form: 'a flag as a text', reply: { 7: { isValid: 'false' } }, reads: { 7: { isValid: false } } },
      { form: 'a bet without a flag', reply: { 7: {} }, reads: { 7: { isValid: false } } },
    ],
  },
]
