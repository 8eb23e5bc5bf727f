/*
 * Starts a local sandbox server, points the shared `core` at it and waits on observable state
 * until events, prices and account pushes have come through. The tests share one core and one
 * `sandbox` variable. The first test puts a second server behind that variable on the same port,
 * so what follows, the cleanup included, works with the replacement.
 */
import type { Sandbox } from '@sandbox/server'
import { startTestSandbox } from '@sandbox/test/startTestSandbox'
import { when } from 'mobx'
import { core } from '@/core'
import { setCustomer } from '@/core/test/setCustomer'
import { options } from './test/fakeBackend'

// The core against the sandbox's real streams and replies.

const { sports, sportWS, subscriptions } = core
const soon = { timeout: 5000 }
let sandbox: Sandbox

beforeAll(async () => {
  sandbox = await startTestSandbox({ events: 200 })
  await core.init({ ...options, domain: `localhost:${sandbox.port}` })
  await when(() => sportWS.isConnected() && sports.tree.Sports.length > 0, soon)
})

afterAll(async () => {
  core.ticker.run(false)
  sportWS.socket.stop()
  core.accountWS.socket.stop()
  await sandbox.close()
})

test('events come with key markets and live prices, even after a server outage', async () => {
  const [event] = await sports.getEvents({ filters: [{ field: 'isInplay', value: true }], sports: ['basketball'] })
  expect(event).toMatchObject({ sport: 'BASKETBALL', isInplay: true, separator: '@' })
  expect(event?.keyMarkets.length).toBeGreaterThan(0)

  sandbox.world.prices = { running: true, perSecond: 2000 }
  event?.subscribe('full')
  const hasMoved = () => event?.markets.some(({ selections }) => selections.some(({ priceChanged }) => priceChanged))
  await when(() => Boolean(hasMoved() && event && event.markets.length >= event.numMarkets), soon)

  // The core got its address once, in `init`, so the second server has to listen on the same port
  // to be found again.
  const { port } = sandbox
  await sandbox.close()
  // The loss has to be noticed first, or the last wait could take the old connection for the new
  // one.
  await when(() => !sportWS.isConnected(), soon)
  sandbox = await startTestSandbox({ events: 200, port })
  sandbox.world.prices = { running: true, perSecond: 2000 }
  const last = event?.lastUpdate ?? 0
  await when(() => sportWS.isConnected() && (event?.lastUpdate ?? 0) > last, soon)
})

test('a selection loads its event and market', async () => {
  const known = [...sandbox.world.sports.selections.keys()].find((id) => !sports.nodeCache.getSelection(id)) ?? 0
  subscriptions.events.subscribe({ id: known }, 'betslip')
  await when(() => sports.nodeCache.getSelection(known)?.event?.lastUpdate !== undefined, soon)
})

test('pushes reach the account that is logged in', async () => {
  const { accounts } = sandbox.world
  const account = accounts.all[0]!
  const pushes: Record<string, unknown>[] = []
  core.accountWS.onMessage = (push) => pushes.push(push)
  // The handler is in place before this login, so the first push cannot slip past it.
  setCustomer({ accountId: account.id, token: accounts.open(account).token })
  const told = async (key: string) => {
    // `pushes` is a plain array that `when` cannot observe, hence the polling. It has no limit of
    // its own: a missing push ends in the test's timeout.
    while (!pushes.some((push) => key in push)) await new Promise((resolve) => setTimeout(resolve, 10))
  }
  await told('OpenbetsCount')
  account.pushes.send({ TestMessage: { text: 'hello' } })
  await told('TestMessage')
  expect(pushes.every((push) => !('n' in push))).toBe(true)
})
