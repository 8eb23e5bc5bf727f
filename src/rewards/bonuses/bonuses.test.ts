import type { Sandbox } from '@sandbox/server'
import { when } from 'mobx'
import { appStore } from '@/base/appStore'
import { Entitlement } from '@/betslip/bonuses/Entitlement'
import { promotionsStore } from '@/betslip/bonuses/promotionsStore'
import { overrideFeatures } from '@/config/features'
import { core, type EventNode } from '@/core'
import { takeServerDate } from '@/core/serverTime'
import { readEntitlement } from '@/core/wire/wireBonuses'
import { loginStore } from '@/session/login/loginStore'
import { answerAlerts, holdAnswer, openServer, password, settled } from '@/session/test/server'
import { BonusDetailsSummaryPM } from './BonusDetailsSummaryPM'
import { expiryOf, toEntitlement, type BonusInput } from './bonusInput'
import { bonusCardData } from './cards/bonusCardData'
import { BonusDetailsModel } from './details/BonusDetailsModel'
import { MyBonusesModel, rowDetails, titleText } from './MyBonusesModel'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openServer()
  await loginStore.login('alex', password)
  await settled()
  await promotionsStore.getPromotions()
  appStore.features = overrideFeatures({ account: { bonuses: { bonusCurrency: 'USD' } } })
})
afterAll(async () => {
  loginStore.logout()
  await sandbox.close()
})

const entitlementOf = (code: string) =>
  Object.values(promotionsStore.accountPromotions!)
    .flat()
    .find(({ bonus }) => bonus.bonusCode === code)

const cellsOf = (details: BonusDetailsModel) =>
  Object.fromEntries(details.fields.flat().map(({ title, data }) => [title, data.join('').replace(/\s+/g, ' ')]))

test.each([
  ['FREE15', ['$15', 'Free Bet', undefined], '$15 Free Bet'],
  ['SPIN25', ['25', 'Free Spins', 'Casino'], '25 Free Spins'],
  ['BOOST20', ['20%', 'Odds Boost', undefined], '20% Odds Boost'],
  ['INSURE1', ['1', 'Insurance', 'FREE BET'], '1-Leg Insurance'],
  ['RESCUE', ['ACCA', 'Rescue', 'CASH'], 'Acca Rescue'],
  ['FULLINSURE', ['FULL', 'Insurance', undefined], 'Full Insurance'],
  ['DEPOSIT100', ['$100', 'Deposit Bonus', undefined], 'Deposit'],
  ['CASINO50', ['$200', 'Casino Bonus', 'Casino'], 'Casino Bonus'],
])('%s shows as %j, whether as an entitlement or as a bare bonus', (code, texts, title) => {
  for (const data of [entitlementOf(code), entitlementOf(code).bonus] as BonusInput[]) {
    const { label, name, cardLabel } = bonusCardData(toEntitlement(data))!
    expect([[label, name, cardLabel], new BonusDetailsModel({ data }).title]).toEqual([texts, title])
  }
})

test.each<[string, object, string, string]>([
  ['a free bet', { freebet: {} }, 'FREEBET', 'Free Bet'],
  ['free spins', { freeSpin: {} }, 'FREESPIN', 'Free Spins'],
  ['an insurance', { losingMultipleInsurance: {}, name: 'Safe' }, 'INSURANCE: SAFE', 'Insurance'],
  ['a deposit bonus', { depositBonus: {}, bonusCode: 'Half' }, 'DEPOSIT: HALF', 'Deposit'],
  ['a bonus of an unknown kind', { name: 'New' }, 'NEW', 'New'],
])('of %s without its terms, nothing untrue is told', (_, bonus, row, title) => {
  const data = new Entitlement(readEntitlement({ bonus })!)
  const code = 'bonusCode' in bonus ? [['CODE:', 'HALF']] : []
  expect([titleText(data), rowDetails(data), new BonusDetailsModel({ data }).title]).toEqual([row, code, title])
  expect(JSON.stringify([bonusCardData(data), cellsOf(new BonusDetailsModel({ data }))])).not.toMatch(/undefined|NaN/)
})

test.each([
  [47.9, 'Expires 2 Days', '1 Day : 23 Hours'],
  [1.5, 'Expires 1 Day', '0 Days : 1 Hour'],
  [-12, 'Expired', 'Expired'],
  [NaN, '', '-'],
])('with %d hours left, the card reads "%s" and the details "%s"', (hours, line, cell) => {
  const data = { ...entitlementOf('BOOST20').bonus, expires: Date.now() + hours * 3_600_000 }
  expect([bonusCardData(toEntitlement(data))?.expires, cellsOf(new BonusDetailsModel({ data })).Expires]).toEqual([
    line,
    cell,
  ])
})

test('the details list the rules in the customer’s odds format, and every path whose event loads', async () => {
  jest
    .spyOn(core.sports, 'getEvents')
    .mockRejectedValueOnce(new Error('offline'))
    .mockResolvedValueOnce([{ name: 'Gulls @ Tides' }] as EventNode[])
  const { bonus } = entitlementOf('PRO5')
  const details = new BonusDetailsModel({
    data: { ...bonus, freebet: { ...bonus.freebet, paths: ['1:2:3:4', '1:2:3:5'] } },
  })
  await details.fetch()
  expect(cellsOf(details)).toMatchObject({
    'Bet Type': 'Single & Acca Pre Live & Live',
    'Min. Selections': '1 Match',
    'Min. Total Odds': '-200 Odds',
    'Max. Total Odds': '-',
    'Sport, Competition, Event': 'Gulls @ Tides',
  })
})

test('a bonus for one event names it, though no page has loaded the event, and its row has the overridden amount', async () => {
  jest.spyOn(core.sports, 'getEvents').mockResolvedValueOnce([{ name: 'Gulls @ Tides' }] as EventNode[])
  const bonus = { depositBonus: {}, losingMultipleInsurance: { paths: ['1:2:3:999'] } }
  const entitlement = new Entitlement(readEntitlement({ bonus, initialAmount: 5, freebetStakeOverride: 7 })!)
  const pm = new BonusDetailsSummaryPM({ entitlement })
  pm.update({ entitlement })
  const place = () => pm.summary.summary.get('conditions')?.value.at(-1)
  await when(() => place() !== undefined)
  expect([place(), rowDetails(entitlement)]).toMatchObject([{ value: 'Gulls @ Tides' }, [['AMOUNT:', '$7.00']]])
})

test('a claim link opens the claim tab with its code, and a lost reply still ends in the true result', async () => {
  const pm = new MyBonusesModel({ params: { claimRedirect: true, link: '/claim?promocode=X&code=FREE10=1' } })
  expect([pm.tabs[pm.initial], pm.bonusCode]).toEqual(['claim', 'FREE10'])
  sandbox.world.forced.add({ request: 'saveAccountEntitlement', times: 1, status: 500 })
  await pm.onClaimBonus()
  expect(pm.claimResult?.isSuccess).toBe(false)
  sandbox.world.forced.add({ request: 'saveAccountEntitlement', times: 1, drop: true })
  await pm.onClaimBonus()
  expect(pm.claimResult?.isSuccess).toBe(true)

  for (const fault of [{ status: 500 }, { drop: true }]) {
    sandbox.world.forced.add({ request: 'voidAccountEntitlement', times: 1, ...fault })
    await promotionsStore.onCancelBonus('FREE10')
  }
  expect(answerAlerts().map((alert) => alert.split(':')[0])).toEqual(['Error', 'Success'])
})

const offered = { entitlementType: 'AVAILABLE', accountBonusState: 'OPT_IN' } as const
const active = { entitlementType: 'ACTIVE', accountBonusState: 'ACTIVE' } as const
const used = { entitlementType: 'HISTORIC', accountBonusState: 'COMPLETED' } as const
const cancelled = { entitlementType: 'HISTORIC', accountBonusState: 'EXPIRED' } as const

describe('a request that is refused because', () => {
  const free10 = (state: object) =>
    Object.assign(
      sandbox.world.accounts.find('alex')!.entitlements.find(({ bonus }) => bonus.bonusCode === 'FREE10')!,
      state,
    )
  const resend = (request: string) => sandbox.world.forced.add({ request, times: 1, resent: true })

  test.each([
    ['the browser has sent it twice', () => resend('saveAccountEntitlement'), 'success'],
    ['another tab has claimed the bonus', () => free10(active), 'success'],
    ['the bonus was granted since the list was loaded', () => promotionsStore.promotions.clear(), 'success'],
    ['the bonus has been used on another device', () => free10(used), 'used'],
  ])('%s: a claim ends in the true result', async (_, arrange, result) => {
    free10(offered)
    await promotionsStore.getPromotions()
    arrange()
    expect(await promotionsStore.onClaimBonus('FREE10')).toBe(result)
  })

  test.each([
    ['the browser has sent it twice', () => resend('voidAccountEntitlement'), 'Success'],
    ['another tab has cancelled the bonus', () => free10(cancelled), 'Success'],
    ['the bonus has been completed meanwhile', () => free10(used), ': You had already completed'],
    [
      'a bet uses the bonus',
      () => jest.spyOn(sandbox.world.bets, 'isInPlay').mockReturnValueOnce(true),
      'Error: Unable',
    ],
    [
      'it has not reached the server',
      () => sandbox.world.forced.add({ request: 'voidAccountEntitlement', times: 1, status: 502 }),
      'Error: We could not confirm',
    ],
    [
      'it has not reached the server, and the bonus still waits for its deposit',
      () => {
        free10({ accountBonusState: 'OPT_IN' })
        sandbox.world.forced.add({ request: 'voidAccountEntitlement', times: 1, status: 502 })
      },
      'Error: We could not confirm',
    ],
  ])('%s: a cancellation ends in the true result', async (_, arrange, title) => {
    free10(active)
    await promotionsStore.getPromotions()
    arrange()
    await promotionsStore.onCancelBonus('FREE10')
    expect([answerAlerts(), entitlementOf('FREE10').data.entitlementType === 'ACTIVE']).toEqual([
      [expect.stringMatching(`^${title}`)],
      title.startsWith('Error'),
    ])
  })
})

test('a claim that failed is no success because another active bonus has the same code', async () => {
  const { entitlements } = sandbox.world.accounts.find('alex')!
  const spins = entitlements.find(({ bonus }) => bonus.bonusCode === 'SPIN25')!
  spins.entitlementType = 'AVAILABLE'
  entitlements.push({ ...spins, accountBonusId: 1, entitlementType: 'ACTIVE' })
  await promotionsStore.getPromotions()
  for (const [fault, outcome] of [
    [{ status: 500 }, 'api_error'],
    [{ drop: true }, 'success'],
  ] as const) {
    sandbox.world.forced.add({ request: 'saveAccountEntitlement', times: 1, ...fault })
    expect(await promotionsStore.onClaimBonus('SPIN25')).toBe(outcome)
  }
})

test.each([
  ['behind', -3],
  ['ahead', 3],
])('on a device whose clock is days %s, a free bet expires when the server says so', (_, days) => {
  const entitlement = entitlementOf('FREE15')
  const expected = expiryOf(entitlement)
  jest.useFakeTimers({ now: Date.now() + days * 86_400_000 })
  takeServerDate(new Date(Date.now() - days * 86_400_000).toUTCString())
  expect(expiryOf(entitlement)).toEqual(expected)
  jest.useRealTimers()
  takeServerDate(new Date().toUTCString())
})

test('a claim that waits for the list of one customer takes up nothing for the next', async () => {
  promotionsStore.promotions.clear()
  const release = holdAnswer('getBonusEntitlements')
  const claim = promotionsStore.onClaimBonus('BOOST10')
  await new Promise((resolve) => setTimeout(resolve, 50))
  loginStore.logout()
  await loginStore.login('empty', password)
  await promotionsStore.getPromotions()
  await release()
  await claim
  const boost = sandbox.world.accounts.find('empty')!.entitlements.find(({ bonus }) => bonus.bonusCode === 'BOOST10')
  expect(boost?.entitlementType).toBe('AVAILABLE')
})
