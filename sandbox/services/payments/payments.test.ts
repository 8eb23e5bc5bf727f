/*
 * Runs the payment services against a real sandbox server and checks the money rules: a deposit is
 * credited once, limits hold across open pages, and a withdrawal reserves its amount until it is
 * paid or cancelled. Requests go through the HTTP client, while balances and records are read
 * straight from the sandbox's world. Time moves only where a test advances the clock, and a tick
 * must follow for due payments to be handled.
 */
import { sandboxForTests } from '@sandbox/test/client'
import { depositMethods } from '@sandbox/world/payments/methods'

let sandbox: Awaited<ReturnType<typeof sandboxForTests>>
beforeAll(async () => void (sandbox = await sandboxForTests()), 30_000)
// One server is shared by the whole file, so the world is reset before each test to keep balances
// and deposits from carrying over.
beforeEach(() => sandbox.world.reset())
afterAll(() => sandbox.close())

/**
 * Logs in and binds the session token to both request helpers. The account is the world's own, so
 * a test can read its wallets or change its status directly.
 */
async function customer(username: string) {
  const { sessionToken } = await sandbox.login(username)
  return {
    account: sandbox.world.accounts.find(username)!,
    get: (path: string) => sandbox.ask(`/payment/rest${path}`, { headers: { sessionToken } }),
    post: (path: string, body = {}) => sandbox.post(`/payment/rest${path}`, body, { sessionToken }),
  }
}

const pay = (ref: string, card = '4111 1111 1111 1111') => sandbox.post('/gateway/decide', { ref, choice: 'pay', card })

test('only the press of Pay credits a deposit, once, and the card number is kept nowhere', async () => {
  const [{ account, get, post }, other] = [await customer('empty'), await customer('jo')]
  const open = async () => (await post('/deposit/DEBIT/19.99/CASH/0?gateway=PAYSAFE')).requestKey
  const report = (ref: string) => `/depositResponse/PAYSAFE?transRef=${ref}&status=SUCCESS`
  // The query claims SUCCESS for an order nobody has paid, and the reply must still be FAILED: the
  // order's state counts, not the report.
  expect(await get(report(await open()))).toEqual({ status: 'FAILED' })
  expect(await pay(await open(), '4000 0000 0000 0002')).toHaveProperty('state', 'declined')

  const ref = await open()
  // Both presses are sent without waiting for each other. The wallet must end at 1,999 cents, one
  // credit of $19.99, not 3,998.
  await Promise.all([pay(ref), pay(ref)])
  expect([await get(report(ref)), account.wallets.CASH]).toEqual([{ status: 'SUCCESS' }, 1_999])
  expect(await other.get(report(ref))).toHaveProperty('Error.code', 'NOT_FOUND')
  const kept = JSON.stringify([sandbox.world.payments.book.of(account), await get('/registrations')])
  // Only the masked form, the first six and last four digits, may be kept. The pattern looks for
  // the full number with or without its spaces, and for the end of the declined card.
  expect([kept.includes('411111******1111'), /4111 ?1111 ?1111|0000 ?0002/.test(kept)]).toEqual([true, false])
})

test.each(depositMethods)(
  'a resent deposit by $code at $gateway gets the same reply and is charged once',
  async (method) => {
    const { account, post } = await customer('alex')
    const { payments } = sandbox.world
    const [saved] = payments.saved.of(account)
    // Holds what the different checkouts ask for, a nonce and a saved method, so one body serves
    // every method in the table.
    const body = { nonce: payments.issueTicket('nonce', account), oneClick: true, paymentOptionId: saved!.id }
    const send = () => post(`/deposit/${method.code}/20/CASH/0?gateway=${method.gateway}&requestId=one`, body)
    expect(await send()).toEqual(await send())
    expect(payments.deposits.of(account)).toHaveLength(1)
  },
)

test.each([
  ['DEBIT', 'PAYSAFE', 'paid'],
  // It arrives later.
  ['INTERAC_E_TRANSFER', 'INTERAC', 'pending'],
])('two open pages of %s can’t pass the daily limit together', async (method, gateway, state) => {
  const { post, account } = await customer('limits')
  // Both pages are opened before either is paid, so a check made only on opening would let both
  // through.
  for (let page = 0; page < 2; page++) await post(`/deposit/${method}/20/CASH/0?gateway=${gateway}`)
  const refs = sandbox.world.payments.deposits.of(account).map(({ ref }) => ref)
  // The second is declined even while the first is merely pending, so money still on its way
  // counts towards the limit.
  expect([(await pay(refs[0]!)).state, (await pay(refs[1]!)).state]).toEqual([state, 'declined'])
})

test.each(['-20', '1e2', '20.001', 'abc'])('the amount %s is refused', async (amount) => {
  const { get, post } = await customer('alex')
  const replies = [
    await post(`/deposit/DEBIT/${amount}/CASH/0?gateway=PAYSAFE`),
    await get(`/withdraw/VENMO/${amount}/`),
  ]
  expect(replies.map(({ errType }) => errType)).toEqual(Array(2).fill('error.funds.amount.invalid'))
})

test('a withdrawal is paid out although the customer has excluded themselves since', async () => {
  const { account, get } = await customer('jo')
  await get('/withdraw/VENMO/30/')
  // The status changes after the request and before the payout, which is the order under test. The
  // wallet goes from 20,000 to 17,000 cents for the $30.
  account.status = 'EXCLUDED'
  sandbox.world.clock.advance(20_000)
  sandbox.world.payments.tick()
  expect([account.wallets.CASH, sandbox.world.payments.withdrawals.of(account)[0]!.status]).toEqual([
    17_000,
    'APPROVED',
  ])
})

test('a withdrawal is reserved at once and can be cancelled by its owner until it is approved', async () => {
  const [{ account, get, post }, other] = [await customer('jo'), await customer('sam')]
  const reserve = account.reserve
  // Advances the clock, then ticks, and returns the wallet with the change in reserve. With 0 it
  // only reads the present state after a tick.
  const after = (ms: number) => {
    sandbox.world.clock.advance(ms)
    sandbox.world.payments.tick()
    return [account.wallets.CASH, account.reserve - reserve]
  }
  const withdraw = async (method: string) => (await get(`/withdraw/${method}/30/`)).transReference
  const cancel = async (ref: string, by = post) => (await by(`/withdraw/cancel/${ref}`)).status
  const [cancelled, approved] = [await withdraw('VENMO'), await withdraw('VENMO')]
  await withdraw('PAYPAL')
  // Three withdrawals of $30 move 9,000 of the 20,000 cents from the wallet to the reserve.
  expect(after(0)).toEqual([11_000, 9_000])
  expect([await cancel(cancelled, other.post), await cancel(cancelled), await cancel(cancelled)]).toEqual([
    'NOT_FOUND',
    'SUCCESS',
    'ERROR',
  ])
  // The cancelled one has returned 3,000 cents, and the other two still hold 6,000. After approval
  // the owner can no longer cancel.
  expect([after(20_000), await cancel(approved)]).toEqual([[14_000, 6_000], 'ERROR'])
  // One is paid out; the page of the other was never finished.
  expect(after(15 * 60_000)).toEqual([17_000, 0])
})
