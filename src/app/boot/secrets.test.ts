/*
 * Takes a customer through a failed and a successful login, and another through a registration,
 * against a sandbox server, then searches everything captured for secrets. Console calls and calls
 * to the tracking packages and crash reports land in `leaked` as they happen, while plain storage
 * is copied into it at the end of each test. The app, the sandbox and `leaked` are shared, so the
 * second search also covers what the first test captured.
 */
import AsyncStorage from '@react-native-async-storage/async-storage'
import type { Sandbox } from '@sandbox/server'
import { start } from '@/app/start'
import { appStore } from '@/base/appStore'
import { onBooted } from '@/base/lifecycle'
import { mergedFeatures, setPath } from '@/config/features'
import { session } from '@/core/session'
import { localeStore } from '@/i18n/localeStore'
import { segmentStore } from '@/net/segmentStore'
import { crashReports } from '@/platform/errors/crashReports'
import { RegistrationModel } from '@/registration/flows/RegistrationModel'
import { start as startRegistration } from '@/registration/start'
import { registrationStore } from '@/registration/store/registrationStore'
import { fillForm, newCustomer } from '@/registration/test/setUp'
import { accountStore } from '@/session/account/accountStore'
import { registrationProgress } from '@/session/account/registrationProgress'
import { loginStore } from '@/session/login/loginStore'
import { answerAlerts, nextAlerts, openServer, password, settled } from '@/session/test/server'

// Logic tests have no document.
jest.mock('@/platform/input/mouseScrolling', () => ({ enableMouseScrolling: () => {} }))

jest.mock('@/platform/secureStorage')

/** Everything that left the app: to the console, third-party services and plain storage. */
const leaked: unknown[] = []

/**
 * Stands in for any package: a property gives the listener again and a call records its arguments,
 * so `sdk.a(1).b(2)` records both. The target is a function because only a callable one gets the
 * `apply` trap. With a `then` it would pass for a promise, and awaiting it would never end.
 */
const listener: object = new Proxy(() => {}, {
  get: (_, name) => (name === 'then' ? undefined : listener),
  apply: (_, __, args) => {
    leaked.push(args)
    return listener
  },
})

let sandbox: Sandbox

// Capturing starts before the app does, or the output of the start itself would be missed.
beforeAll(async () => {
  // Kept twice: the strings hold an error's text, the raw arguments the fields of objects that
  // would print as `[object Object]`.
  for (const level of ['log', 'info', 'warn', 'error', 'debug'] as const)
    jest.spyOn(console, level).mockImplementation((...args) => void leaked.push(args.map(String), args))
  crashReports.connect(listener as Parameters<typeof crashReports.connect>[0])
  for (const name of ['airship', 'appsFlyer', 'firebase', 'singular', 'FBSDK', 'segment', 'optimove', 'marketingCloud'])
    setPath(mergedFeatures(), `tracking.${name}`, {
      enabled: true,
      package: async () => listener,
      keys: { dev: { web: 'key' }, prod: { web: 'key' } },
      appId: { web: 'app' },
    })
  setPath(mergedFeatures(), 'tracking.allowTrackingDev', true)
  sandbox = await openServer()
  start()
  appStore.navRef.current = { show: () => {} }
  await onBooted.run()
})

afterAll(async () => {
  await settled() // The logout's own requests.
  await sandbox.close()
})

test('a full login leaks no secret', async () => {
  // Refused, with a wrong code, without a reply, and finally successful.
  await loginStore.login('twofa', 'Wrong-pass-9')
  answerAlerts('OK')
  await loginStore.login('twofa', password)
  await loginStore.twoFactor.requestTwoFactorSms()
  loginStore.updateUser('twoFaToken', '7654321')
  await loginStore.login('twofa', password, undefined, '7654321')
  const { fetch } = globalThis
  // The message carries the whole address, so a secret in a query string would show up wherever
  // the error is logged.
  globalThis.fetch = (url) => Promise.reject(new TypeError(`Failed to fetch ${String(url)}`))
  await loginStore.twoFactor.enableTwoFa()
  await loginStore.login('twofa', password)
  globalThis.fetch = fetch
  await settled()
  const { code } = sandbox.world.outbox.letters('twofa')[0]!
  await loginStore.login('twofa', password, undefined, code)
  await settled(700)

  // Read while the session is alive, since it is ended further down.
  const { token: sessionToken, geoToken: hlxGeoToken } = session
  const account = sandbox.world.accounts.find('twofa')!
  // Four digits could turn up inside a longer number. With the quotes they match only as a whole
  // value, and pass the length check below.
  const ssn = `"${account.details.ssnLast4Digits}"`
  const secrets = ['Wrong-pass-9', '7654321', password, code!, sessionToken, hlxGeoToken, ssn]
  // Puts secrets into a route, a title and an error message on purpose, to see that none gets
  // through.
  appStore.navigate('ACCOUNT_OVERVIEW', { route: `/account?token=${sessionToken}`, title: password })
  crashReports.record(new Error(`No answer from https://operator.example/login?password=${password}`))
  sandbox.world.accounts.endAll(account, 'EXPIRED')
  await accountStore.callKeepAlive()
  await settled()
  leaked.push(answerAlerts())

  for (const key of await AsyncStorage.getAllKeys()) leaked.push([key, await AsyncStorage.getItem(key)])
  const everything = JSON.stringify(leaked, withErrors)
  // An empty capture would pass the search without proving anything.
  expect(leaked.length).toBeGreaterThan(10)
  expect(secrets.map((secret) => [secret.length > 5, everything.includes(secret)])).toEqual(
    secrets.map(() => [true, false]),
  )
})

test('a registration leaks no secret', async () => {
  localeStore.localeToCountry('en-us')
  startRegistration()
  await segmentStore.fetch()
  registrationStore.open()
  const pm = new RegistrationModel()
  fillForm(pm.formStore, newCustomer({ ssnLast4Digits: '8642' }))
  // Without a reply, then successful.
  sandbox.world.forced.add({ request: 'register', times: 1, status: 502 })
  // The forced 502 holds for one request, so the second submit reaches the real handler.
  await pm.onSubmit()
  leaked.push(answerAlerts())
  await pm.onSubmit()
  leaked.push(await nextAlerts('OK'))
  await settled(700)
  // Without a completed registration, the search below would say little.
  expect(registrationProgress.isCompleted).toBe(true)
  loginStore.logout()

  for (const key of await AsyncStorage.getAllKeys()) leaked.push([key, await AsyncStorage.getItem(key)])
  expect(JSON.stringify(leaked, withErrors)).not.toMatch(/Tr1cky-Pass|\b8642\b|"Blue/)
}, 15_000)

/** JSON.stringify omits an error's message. */
const withErrors = (_: string, value: unknown) =>
  value instanceof Error ? { ...value, message: value.message, stack: value.stack } : value
