import type { Sandbox } from '@sandbox/server'
import { startTestSandbox } from '@sandbox/test/startTestSandbox'
import { accountRows, demoPassword } from '@sandbox/world/accounts/accountRows'
import { sessionState } from '@/base/sessionState'
import { buildSettings } from '@/brand/buildSettings'
import { RefusedError } from '@/core/errors'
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
  sessionState.clear()
  await sandbox.close()
  jest.restoreAllMocks()
})

test('the replies to a visitor pass their checks', async () => {
  await expect(
    Promise.all([
      apiService.whatsMySegment(),
      apiService.getTeaserPrices(),
      apiService.getTeaserMarkets(),
      sportsbookApi.whatsMySegment(),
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
    sessionState.set({ accountId: String(reply.Login.accountId), sessionToken: reply.Login.sessionToken })
    await Promise.all([
      apiService.getRegistrationStatus(),
      apiService.getAccountPreferences(),
      apiService.chatLoad(),
      sportsbookApi.keepAlive(),
      sportsbookApi.getBalance(),
      myBetsClassicApi.getOpenBets(false),
      bonusesClassicApi.getBonusEntitlements('ALL'),
      accountClassicApi.chatLoad(null),
      myBetsClassicApi.getClosedBets(null, null),
      registrationClassicApi.getRegistration(null),
      saferGamblingClassicApi.getSelfLimits(),
    ])
  }
  expect(loggedIn).toBeGreaterThan(5)
})
