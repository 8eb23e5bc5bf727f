/*
 * Checks the seeded past of the demo accounts through their statements, sessions and old records.
 * Three tests share one world, while the overdraft test builds a new one for each fixed time,
 * because the winnings of the demo bets vary with the hour.
 */
import { statementOf } from '@sandbox/world/accounts/money'
import { World } from '@sandbox/world/World'

const nobody = { price: () => {}, change: () => {}, gone: () => {}, tree: () => {} }
const { accounts, history, clock } = new World({}, nobody)

test.each(['2026-12-26T12:54Z', '2026-12-26T19:54Z', '2027-03-02T03:10Z'])(
  'the demo ledgers start from nothing and are never overdrawn, whatever the bets won (%s)',
  (time) => {
    const world = new World({ clock: { fixed: Date.parse(time) } }, nobody)
    for (const username of ['alex', 'layouts', 'heavy']) {
      const rows = statementOf(world.accounts.find(username)!).filter(({ type }) => type !== 'RESERVE')
      // The oldest row comes last. Its balance has to equal its own amount, which proves that
      // nothing was there before it.
      const first = rows.at(-1)!
      expect(first).toMatchObject({ type: 'DEPOSIT', amount: first.balance })
      const amounts = rows.flatMap(({ balance, balanceInfo }) => [balance, ...Object.values(balanceInfo!)])
      expect(amounts.filter((amount) => amount! < 0)).toEqual([])
    }
  },
)

test('the long history fits into one reply', () => {
  const heavy = accounts.find('heavy')!
  // Exact, because the game rounds stop at 4,999 movements and the opening deposit adds the last
  // one.
  expect(heavy.movements).toHaveLength(5_000)
  expect(statementOf(heavy).length).toBeLessThan(9_999)
})

test('a row keeps a partner when the period cuts its own one off', () => {
  const rows = statementOf(accounts.find('alex')!, ({ type }) => type === 'WITHDRAWAL_COMPLETED')
  expect(rows.map(({ type }) => type).slice(0, 2)).toEqual(['WITHDRAWAL_COMPLETED', 'RESERVE'])
  expect(rows[1]!.linkRef).toBe(rows[0]!.linkRef)
})

test('only accounts with a past have sessions and old records', () => {
  const counts = (username: string) => {
    const account = accounts.find(username)!
    const payments = history.oldRecordsOf(account, 'transactions/payment', 0, clock.now())
    return [history.sessionsOf(account, 0, clock.now()).length, payments.length]
  }
  expect([counts('alex'), counts('empty')]).toEqual([
    [12, 250],
    [0, 0],
  ])
})
