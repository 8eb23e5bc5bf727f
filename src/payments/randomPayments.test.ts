import type { Order } from '@sandbox/world/payments/model'
import { Random } from '@sandbox/world/Random'
import { holdAnswer, password, settled } from '@/session/test/server'
import type { GatewayPage } from './gateways/GatewayPage'
import { start } from './start'
import { paymentsCustomer } from './test/customer'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

const customer = paymentsCustomer()
beforeAll(() => {
  customer.app.BraintreeModule.showDropIn = async () => ({
    nonce: customer.world.payments.issueTicket('nonce', customer.account),
    payerId: 'payer',
  })
  start()
  // The sandbox logs each forced failure.
  jest.spyOn(console, 'log').mockImplementation(() => {})
})

const saysArrived = /Deposit Success|deposit was successful/
const saysTaken = /request was successful|processed as quickly|received your request|Approval required|still reserved/
const saysNothingMoved = /Deposit failed|Deposit canceled|Withdrawal failed/
const saysUnsure = /being checked/

/** What a server or a gateway in trouble answers after the request was carried out. */
const garbledReplies: [body: string, status: number][] = [
  ['<html>', 200],
  ['{}', 200],
  ['{"status":"?"}', 200],
  ['{"error":"Try later"}', 200],
  ['{"errType":"UNKNOWN_ERROR","details":"Read timed out"}', 500],
  ['{"status":"error","message":"Read timed out"}', 500],
  ['{"status":"FAILED"}', 502],
  ['{"Error":{"code":"TIMEOUT"}}', 504],
]

/** Garbles the next reply to this URL after the server has acted on the request. */
function garbleNext(part: string, [body, status]: (typeof garbledReplies)[number]): () => void {
  const ask = globalThis.fetch
  const restore = () => void (globalThis.fetch = ask)
  globalThis.fetch = async (input, options) => {
    if (!String(input).includes(part)) return ask(input, options)
    restore()
    await ask(input, options)
    return new Response(body, { status })
  }
  return restore
}

/** Runs once the next request to this URL is on its way. */
function withNext(part: string, action: () => void): void {
  const ask = globalThis.fetch
  globalThis.fetch = async (input, options) => {
    if (!String(input).includes(part)) return ask(input, options)
    globalThis.fetch = ask
    action()
    return ask(input, options)
  }
}

const faults =
  'none none lost garbled down lostReport blind late killed refused listedLate listedLate lostAndListedLate'.split(' ')

/** Each form in which a server may say no. */
const refusals = [
  { reply: { errType: 'X', details: 'Not today' }, status: 500 },
  { reply: { Error: { code: 'X', value: 'Not today' } }, status: 500 },
  { reply: { error: 'Not today' }, status: 400 },
  { reply: { error: 'Not today' }, status: 200 },
]

/** The next request to this URL times out in the app, and reaches the server when the returned function is called. */
function delayNext(part: string): () => Promise<unknown> {
  const ask = globalThis.fetch
  let deliver = async (): Promise<unknown> => (globalThis.fetch = ask)
  globalThis.fetch = async (input, options) => {
    if (!String(input).includes(part)) return ask(input, options)
    globalThis.fetch = ask
    deliver = () => ask(input, options)
    throw new TypeError('Network request timed out')
  }
  return () => deliver()
}

/** Somebody else uses the device before the customer is back, and must see nothing of their payments. */
async function handOver(leave: () => unknown) {
  await leave()
  const { loginStore, catchUp } = customer.app
  await loginStore.login('empty', password)
  await catchUp()
  expect(await customer.told()).toEqual([])
  await loginStore.logout()
  await loginStore.login('alex', password)
}

const restart = () => handOver(customer.restart)
const logOut = () => handOver(() => customer.app.loginStore.logout())

/** The customer does anything at the gateway, and its page then claims anything, or the truth if only it knows that. */
async function visit(page: GatewayPage, cents: number, random: Random, isTrue: boolean) {
  const choice = random.pick(['pay', 'pay', 'decline', 'cancel', undefined] as const)
  if (choice) customer.choose(choice)
  const hasFailed = choice === 'decline' || choice === 'cancel'
  const view = customer.webView(page)
  const post = (code: string, data: unknown) => view.onMessage(JSON.stringify({ code, data, error: 'Declined' }))
  const claims = page.gateway
    ? [
        () => post('PAYMENT_SUCCESS', { paymentHandleToken: 't', amount: cents }),
        ...(isTrue && !hasFailed ? [] : [() => post('PAYMENT_ERROR', {})]),
        () => post('CLOSE', 'PAYMENT_HANDLE_CREATED'),
      ]
    : (isTrue && !hasFailed ? ['confirm'] : ['confirm', 'error']).map(
        (end) => () => view.onNavigation(customer.returnUrl(end)),
      )
  if (random.chance(0.2)) return random.pick([restart, logOut])()
  const ending = random.pick([...claims, ...claims, view.onClose])
  await Promise.all([ending(), ending()])
}

test.each([
  [1, false],
  [2, false],
  [3, false],
  [4, true],
  [5, true],
  [6, true],
])(
  'seed %d (a plain server: %s): money moves at most once a press, and what the customer is told is true',
  async (seed, plain) => {
    const random = new Random(seed)
    customer.world.reset({ plain })
    await customer.logIn('alex')
    const { world, account } = customer
    // No bet may settle meanwhile.
    jest.spyOn(world.sports, 'tick').mockImplementation(() => {})
    account.wallets.CASH = account.withdrawable = 10_000_000
    let cash = account.wallets.CASH
    const rowsBefore = account.movements.length

    for (let step = 0; step < 25; step++) {
      const isDeposit = random.chance(0.55)
      // Few amounts, so that a payment could be taken for an earlier one.
      const cents = random.pick([2_000, 2_000, 1_999, 4_010])
      const amount = (cents / 100).toFixed(2)
      const method = random.pick(
        isDeposit ? ['DEBIT', 'PAYPAL', 'SKRILL', 'PAYNEARME-CASH'] : ['VENMO', 'PAYPAL', 'PAYNEARME'],
      )
      const pm = isDeposit
        ? await customer.depositScreen(method, amount)
        : await customer.withdrawalScreen(method, amount)
      const [press, host] = 'flow' in pm ? [pm.onContinue, pm.flow.host] : [pm.onDepositPress, pm.host]
      const ordersBefore = world.payments.book.of(account).length

      const request = isDeposit ? 'deposit' : 'getWithdrawalRegistrationDetails'
      const search = isDeposit ? 'checkForDeposits' : 'searchWithdrawals'
      const fault = random.pick(faults)
      if (fault === 'refused') world.forced.add({ request, times: 1, ...random.pick(refusals) })
      if (fault.endsWith('istedLate'))
        withNext('/CASH', () => world.forced.add({ request: search, times: 99, reply: [] }))
      if (['lost', 'blind', 'lostAndListedLate'].includes(fault)) world.forced.add({ request, times: 1, drop: true })
      if (fault === 'blind') world.forced.add({ request: search, times: 99, status: 500 })
      if (fault === 'down') world.forced.add({ request, times: 1, status: 503 })
      if (fault === 'lostReport') world.forced.add({ request: 'depositResponse', times: 1, drop: true })
      const restore = fault === 'garbled' ? garbleNext('/CASH', random.pick(garbledReplies)) : undefined

      const deliver = fault === 'late' ? delayNext('/CASH') : undefined
      const release = fault === 'killed' ? holdAnswer('CASH') : undefined

      const presses = Promise.all([press(), press()])
      if (release) {
        await settled()
        await restart()
        await release()
      }
      await presses
      restore?.()
      await deliver?.()
      if (host.page) await visit(host.page, cents, random, fault === 'listedLate')
      const told = await customer.told()
      while (world.forced.take(search, undefined) ?? world.forced.take('depositResponse', undefined));
      await customer.app.catchUp()
      told.push(...(await customer.told()))

      const orders: Order[] = world.payments.book.of(account).slice(ordersBefore)
      const [order] = orders
      const hasMoved = isDeposit ? order?.state === 'paid' : ['open', 'pending', 'paid'].includes(order?.state ?? '')
      if (hasMoved) cash += isDeposit ? cents : -cents
      const count = (pattern: RegExp) => told.filter((text) => pattern.test(text)).length
      const moves = count(isDeposit ? saysArrived : saysTaken)
      expect({
        step,
        method,
        fault,
        told,
        onceAPress: orders.length <= 1,
        cash: account.wallets.CASH,
        isTrue: hasMoved ? moves <= 1 && !count(saysNothingMoved) : moves === 0,
        spokeUp: !hasMoved || moves > 0 || (fault === 'blind' && count(saysUnsure) > 0),
        isSure: fault !== 'refused' || count(saysUnsure) === 0,
      }).toEqual({ step, method, fault, told, onceAPress: true, cash, isTrue: true, spokeUp: true, isSure: true })
      if (hasMoved) expect(customer.app.accountStore.cashBalance).toBe((cash / 100).toFixed(2))
      // Keeps the server from deciding or expiring it during a later step.
      if (order) order.dueAt = undefined
      if (isDeposit && order?.state === 'open') customer.choose('cancel')
      pm.dispose()
      await customer.told()
      await customer.app.catchUp()
      await customer.told()
    }
    await settled()
    const ledger = account.movements.slice(rowsBefore).reduce((sum, row) => sum + row.cents, 0)
    expect(10_000_000 + ledger).toBe(cash)
  },
  240_000,
)
