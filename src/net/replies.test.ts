import type { Sandbox } from '@sandbox/server'
import { startTestSandbox } from '@sandbox/test/startTestSandbox'
import { accountRows, demoPassword } from '@sandbox/world/accounts/accountRows'
import { buildSettings } from '@/brand/buildSettings'
import { RefusedError } from '@/core/errors'
import { session } from '@/core/session'
import { setCustomer } from '@/core/test/setCustomer'
import { fakeServer } from '@/test/fakeServer'
import { apiService } from './apiService'
import { accountClassicApi } from './requests/account'
import { bonusesClassicApi } from './requests/bonuses'
import { myBetsClassicApi } from './requests/myBets'
import { registrationClassicApi } from './requests/registration'
import { saferGamblingClassicApi } from './requests/saferGambling'
import { sportsbookApi } from './sportsbookApi'

// Types can't see everything (a negative id, an empty status), so the sandbox's real data go through the checks.

let sandbox: Sandbox

beforeAll(async () => {
  sandbox = await startTestSandbox()
  jest.replaceProperty(buildSettings, 'sandbox', `localhost:${sandbox.port}`)
})

afterAll(async () => {
  setCustomer()
  await sandbox.close()
  jest.restoreAllMocks()
})

test('the replies to a visitor pass their checks', async () => {
  await expect(
    Promise.all([
      apiService.whatsMySegment(),
      apiService.getTeaserPrices(),
      apiService.getTeaserMarkets(),
      sportsbookApi.whatsMySegment(undefined, ''),
      sportsbookApi.getMenuLinks(),
      sportsbookApi.searchEvents('', 'City'),
      registrationClassicApi.listCountries(false),
      registrationClassicApi.listCurrencies(),
      registrationClassicApi.registrationSettings('US', '', ''),
    ]),
  ).resolves.toBeDefined()
})

test('the replies to every demo account pass their checks', async () => {
  let loggedIn = 0
  for (const { username } of accountRows) {
    const reply = await sportsbookApi.login(username, demoPassword, '', '', 'device', undefined).catch((error) => {
      // Some demo accounts exist to be refused.
      if (!(error instanceof RefusedError)) throw error
    })
    if (!reply) continue
    loggedIn += 1
    setCustomer({ accountId: String(reply.Login.accountId), token: reply.Login.sessionToken })
    await Promise.all([
      apiService.getRegistrationStatus(),
      apiService.getAccountPreferences(),
      apiService.chatLoad(),
      sportsbookApi.keepAlive(undefined, session.token),
      sportsbookApi.getBalance(),
      myBetsClassicApi.getOpenBets(false),
      bonusesClassicApi.getBonusEntitlements('ALL', session.token),
      accountClassicApi.chatLoad(null),
      myBetsClassicApi.getClosedBets(null, null),
      registrationClassicApi.getRegistration(null),
      saferGamblingClassicApi.getSelfLimits(),
    ])
  }
  expect(loggedIn).toBeGreaterThan(5)
})

describe('a member that can’t be read costs only itself', () => {
  const closedBets = () => myBetsClassicApi.getClosedBets(null, null)
  const bonuses = () => bonusesClassicApi.getBonusEntitlements('ALL', session.token)

  beforeAll(async () => {
    const { Login } = await sportsbookApi.login('alex', demoPassword, '', '', 'device', undefined)
    setCustomer({ accountId: String(Login.accountId), token: Login.sessionToken })
  })

  // Each change is made to every record that has the named member.
  test.each<[string, () => Promise<unknown>, string, object]>([
    ["a won bet's payout", closedBets, 'betStatus', { payout: 'unreadable' }],
    ["a teaser's price", closedBets, 'betStatus', { teaserPrice: 'unreadable' }],
    ['place terms', closedBets, 'selectionId', { placeTerms: 'unreadable' }],
    ["a bonus's games", bonuses, 'applicationType', { depositBonus: { includedGameIds: 'unreadable' } }],
    ["a bonus's qualification", bonuses, 'applicationType', { genericBonusEntitlement: { betTypes: 'unreadable' } }],
  ])('%s', async (_, call, member, change) => {
    const whole = JSON.stringify(await call())
    const changed = JSON.stringify(JSON.parse(whole), (_name, value) =>
      value?.[member] ? { ...value, ...change } : value,
    )
    fakeServer(changed)
    const reply = JSON.stringify(await call().finally(() => jest.mocked(fetch).mockRestore()))
    const entriesIn = (text: string) => text.split(`"${member}"`).length
    expect([entriesIn(reply), reply.includes('unreadable')]).toEqual([entriesIn(whole), false])
  })
})
