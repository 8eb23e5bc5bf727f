import AsyncStorage from '@react-native-async-storage/async-storage'
import type { Sandbox } from '../../sandbox/server'
import { appStore } from '../base/appStore'
import { onBooted } from '../base/moments'
import { sessionState } from '../base/sessionState'
import { mergedFeatures, setPath } from '../config/features'
import { crashReports } from '../platform/crashReports'
import { loginStore } from '../session/loginStore'
import { answerAlerts, openOperator, password, settled } from '../session/test/operator'
import './deviceServices'

jest.mock('../platform/secureStorage')

/** Whatever left the app's own hands: for the console, for the services outside, and for plain storage. */
const told: unknown[] = []

const listener: object = new Proxy(() => {}, {
  get: (_, name) => (name === 'then' ? undefined : listener),
  apply: (_, __, args) => {
    told.push(args)
    return listener
  },
})

let sandbox: Sandbox

beforeAll(async () => {
  for (const level of ['log', 'info', 'warn', 'error', 'debug'] as const)
    jest.spyOn(console, level).mockImplementation((...args) => void told.push(args.map(String), args))
  crashReports.connect(listener as Parameters<typeof crashReports.connect>[0])
  for (const name of ['airship', 'appsFlyer', 'firebase', 'singular', 'FBSDK', 'segment', 'optimove', 'marketingCloud'])
    setPath(mergedFeatures(), `tracking.${name}`, {
      enabled: true,
      package: async () => listener,
      keys: { dev: { web: 'key' }, prod: { web: 'key' } },
      appId: { web: 'app' },
    })
  setPath(mergedFeatures(), 'tracking.allowTrackingDev', true)
  sandbox = await openOperator()
  appStore.navRef.current = { has: () => true, show: () => {} }
  await onBooted.run()
})

afterAll(async () => {
  await settled() // what the logout has asked for
  await sandbox.close()
})

test('a whole login leaves no secret with anybody outside', async () => {
  const secrets = [password, 'Wrong-pass-9']
  await loginStore.login('twofa', 'Wrong-pass-9')
  answerAlerts('OK')

  await loginStore.login('twofa', password)
  await loginStore.twoFactor.requestTwoFactorSms()
  await settled()
  const { code } = sandbox.world.outbox.letters('twofa')[0]!
  await loginStore.login('twofa', password, undefined, code)
  await settled(700)
  secrets.push(code!, sessionState.sessionToken, sessionState.hlxGeoToken)
  appStore.navigate('ACCOUNT_OVERVIEW', { route: `/account?token=${sessionState.sessionToken}`, password })
  crashReports.record(new Error(`No answer from https://operator.example/login?password=${password}`))
  await settled()
  loginStore.logout()
  answerAlerts()

  for (const key of await AsyncStorage.getAllKeys()) told.push([key, await AsyncStorage.getItem(key)])
  const everything = JSON.stringify(told)
  expect(told.length).toBeGreaterThan(10)
  expect(secrets.map((secret) => [secret.length > 5, everything.includes(secret)])).toEqual(
    secrets.map(() => [true, false]),
  )
})
