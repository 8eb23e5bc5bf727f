import AsyncStorage from '@react-native-async-storage/async-storage'
import type { Sandbox } from '../../sandbox/server'
import { sessionState } from '../base/sessionState'
import { core } from '../core'
import { crashReports } from '../platform/crashReports'
import { accountStore } from './accountStore'
import { loginStore } from './loginStore'
import { answerAlerts, openOperator, password, settled } from './test/operator'

jest.mock('../platform/secureStorage')

let sandbox: Sandbox
beforeAll(async () => void (sandbox = await openOperator()))
afterAll(() => sandbox.close())

test('nothing secret leaves a whole login for the console, trackers, crash reports or plain storage', async () => {
  const told: unknown[] = []
  const record = (...what: unknown[]) => void told.push(what)
  for (const level of ['log', 'info', 'warn', 'error', 'debug'] as const)
    jest.spyOn(console, level).mockImplementation(record)
  await core.analytics.start(true, true, 'NATIVE', async () => [{ name: 'any', enabled: true, track: record }])
  crashReports.connect({ record, log: record })

  // Refused, with a wrong code, without an answer, and at last well.
  await loginStore.login('twofa', 'WrongPassword1')
  await loginStore.login('twofa', password)
  await loginStore.twoFactor.requestTwoFactorSms()
  loginStore.updateUser('twoFaToken', '7654321')
  await loginStore.login('twofa', password, undefined, '7654321')
  const { fetch } = globalThis
  globalThis.fetch = (address) => Promise.reject(new TypeError(`Failed to fetch ${String(address)}`))
  await loginStore.twoFactor.enableTwoFa()
  await loginStore.login('twofa', password)
  globalThis.fetch = fetch
  const code = sandbox.world.outbox.letters('twofa')[0]!.code!
  await loginStore.login('twofa', password, undefined, code)
  const { sessionToken, hlxGeoToken } = sessionState
  await settled(600)
  expect(accountStore.account?.username).toBe('twofa')
  sandbox.world.accounts.endAll(sandbox.world.accounts.find('twofa')!, 'EXPIRED')
  await accountStore.callKeepAlive()
  await settled(600)

  told.push(await AsyncStorage.multiGet(await AsyncStorage.getAllKeys()), answerAlerts())
  const ssn = sandbox.world.accounts.find('twofa')!.details.ssnLast4Digits
  const text = told.map((what) => JSON.stringify(what, flat)).join('\n')
  expect(text).toContain('login_success')
  for (const secret of [password, 'WrongPassword1', code, '7654321', sessionToken, hlxGeoToken, `"${ssn}"`])
    expect([secret, text.includes(secret)]).toEqual([secret, false])
})

/** Errors hide their texts from JSON. */
const flat = (_: string, value: unknown) =>
  value instanceof Error ? { ...value, message: value.message, stack: value.stack } : value
