/*
 * Tests the account store through a login, server pushes and keep-alives, with a sandbox server
 * behind the requests. The usual pattern is to log in, change the server's world directly, trigger
 * one event and wait for a getter of the store to show the result. The server is opened once and
 * shared, so a wallet or session changed in one test is still there in the next, and each test
 * sets the amounts it relies on. The logout after each test clears the client side only.
 */
import type { Sandbox } from '@sandbox/server'
import { when } from 'mobx'
import { onLongAbsence } from '@/base/lifecycle'
import { core } from '@/core'
import { session } from '@/core/session'
import { setCustomer } from '@/core/test/setCustomer'
import { onMessage } from '@/net/accountStreaming'
import { sportsbookApi } from '@/net/sportsbookApi'
import { loginStore } from '@/session/login/loginStore'
import { answerAlerts, openServer, password, settled } from '@/session/test/server'
import { accountStore } from './accountStore'
import { termsStore } from './termsStore'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

let sandbox: Sandbox
beforeAll(async () => void (sandbox = await openServer()))
afterEach(() => loginStore.logout())
afterAll(() => sandbox.close())

const logIn = async (name: string) => {
  await loginStore.login(name, password)
  await settled()
}

test('balances: one wallet, sums without the excluded funds, and nothing while logged out', async () => {
  // CASH comes twice on purpose: the single balance shows the first wallet, 10.00, while the total
  // sums both to 11.00. The available balance is 10 + 1 + 2.5 + 0.3 = 13.80, without FREEBET and
  // CARD.
  const wallets = [
    ['CASH', 10],
    ['CASH', 1],
    ['BONUS', 2.5],
    ['FREEBET', 4],
    ['CARD', 50],
    ['GAMES_BONUS', 0.3],
  ].map(([fundType, balance]) => ({ fundType: String(fundType), balance: Number(balance), creditLimit: 0 }))
  setCustomer({ accountBalance: { wallets, activeFundsType: 'FREEBET', withdrawal: -3, reserve: 2 } })
  expect(accountStore).toMatchObject({
    cashBalance: '10.00',
    totalBalance: '11.00',
    cardBalance: '0.00',
    bonusBalance: '2.50',
    allBonusBalances: '2.80',
    availableBalance: '13.80',
    activeWalletBalance: '4.00',
    withdrawalBalance: '0.00',
    reservedBalance: '2.00',
  })
  // The active wallet holds 4.00 and the bonus 2.50, so exactly 4 is covered and 4.01 by neither
  // of them.
  expect([accountStore.hasEnoughFunds(4), accountStore.hasEnoughFunds(4.01)]).toEqual([true, false])
  loginStore.logout()
  expect([accountStore.availableBalance, accountStore.activeWallet]).toEqual(['0.00', 'CASH'])
})

test('a burst of balance pushes triggers one refetch', async () => {
  await logIn('alex')
  // Spied on only after the login has settled, so that requests set off by the login do not count.
  const getBalance = jest.spyOn(sportsbookApi, 'getBalance')
  // The sandbox holds cents: 700 shows as 7.00.
  sandbox.world.accounts.find('alex')!.wallets.CASH = 700
  for (let amount = 1; amount <= 12; amount++) onMessage({ AccountBalanceUpdate: { amount } })
  await when(() => accountStore.cashBalance === '7.00')
  expect(getBalance).toHaveBeenCalledTimes(1)

  // A single push after the burst must still lead to a reading of its own.
  sandbox.world.accounts.find('alex')!.wallets.CASH = 800
  onMessage({ AccountBalanceUpdate: { amount: 1 } })
  await when(() => accountStore.cashBalance === '8.00')
})

test('the balance comes up to date when the account stream opens, and after a reading that has failed', async () => {
  await logIn('alex')
  const { wallets } = sandbox.world.accounts.find('alex')!
  // No push announces this amount, so the opening of the stream has to bring it.
  wallets.CASH = 900
  core.accountWS.followSession()
  await when(() => accountStore.cashBalance === '9.00')

  wallets.CASH = 1000
  // Fails one reading only. The push below is not repeated, so the store must ask again by itself.
  sandbox.world.forced.add({ request: 'getBalance', status: 502, times: 1 })
  onMessage({ AccountBalanceUpdate: { amount: 10 } })
  await when(() => accountStore.cashBalance === '10.00')
})

test('after a long absence live video has a new key, as the old one expires', async () => {
  await logIn('alex')
  const [login] = sandbox.world.accounts.sessions
  expect(accountStore.streamingKey).toBe(login!.jwt)
  login!.jwt = 'renewed'
  await onLongAbsence.run()
  expect(accountStore.streamingKey).toBe('renewed')
})

test('a keep-alive extends the session; each refusal ends it appropriately', async () => {
  const { world } = sandbox
  const account = world.accounts.find('alex')!
  await logIn('alex')
  await accountStore.callKeepAlive()
  expect(accountStore.isValidSession).toBe(true)
  expect(core.config).toMatchObject({
    session: session.token,
    username: 'alex',
    accountId: String(account.id),
  })

  // The client learns of the ended session only from its next keep-alive.
  world.accounts.endAll(account, 'LOCKED')
  await accountStore.callKeepAlive()
  expect([accountStore.isValidSession, loginStore.showLoginModal]).toEqual([false, false])
  expect(answerAlerts()).toEqual(['You are now logged out: Account status is SUSPENDED'])

  // These two reasons open the login modal, while the locked account above got a message instead.
  for (const reason of ['EXPIRED', 'LIMIT'] as const) {
    await logIn('alex')
    world.accounts.endAll(account, reason)
    await accountStore.callKeepAlive()
    expect([reason, accountStore.isValidSession, loginStore.showLoginModal]).toEqual([reason, false, true])
  }
  expect(core.config).toMatchObject({ session: '', username: '', accountId: '' })
})

test('accepted terms no longer block the customer', async () => {
  await logIn('terms')
  expect([accountStore.showTandCmodal, await termsStore.terms.load()]).toEqual([true, expect.stringContaining('terms')])
  await termsStore.acceptTandC()
  expect(accountStore.showTandCmodal).toBe(false)
})
