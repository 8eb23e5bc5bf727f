import type { Sandbox } from '@sandbox/server'
import type { Choice } from '@sandbox/world/payments/model'
import type { GatewayPage } from '@/payments/gateways/GatewayPage'
import { openServer, password, settled } from '@/session/test/server'
import { app as firstApp } from './app'

const goodCard = '4111111111111111'

/** A fresh sandbox world for each test, and the steps that a customer takes in it. */
export function paymentsCustomer() {
  let sandbox: Sandbox
  let username = ''
  let app = firstApp
  const account = () => sandbox.world.accounts.find(username)!

  beforeAll(async () => void (sandbox = await openServer()))
  beforeEach(() => app.skipModalDelay())
  afterEach(async () => {
    await settled()
    await app.loginStore.logout()
    await app.AsyncStorage.multiRemove(
      (await app.AsyncStorage.getAllKeys()).filter((key) => key.startsWith('payments.')),
    )
    app.answerAlerts()
    sandbox.world.reset()
  })
  afterAll(() => sandbox.close())

  return {
    get app() {
      return app
    },
    get world() {
      return sandbox.world
    },
    get account() {
      return account()
    },
    /** The account's newest deposit, withdrawal or enrolment. */
    get order() {
      return sandbox.world.payments.book.of(account()).at(-1)!
    },
    async logIn(name: string, features?: Parameters<typeof app.setFeatures>[0]) {
      username = name
      await app.loginStore.login(name, password)
      await settled()
      app.answerAlerts()
      if (features) app.setFeatures(features)
    },
    /** The process dies with no time to clean up, and a new one starts on what it had stored. Nobody is logged in. */
    async restart() {
      const dead = app
      const stored = await dead.AsyncStorage.multiGet(await dead.AsyncStorage.getAllKeys())
      // Only to stop its timers and sockets: nothing that it writes or shows from here on is seen.
      await dead.loginStore.logout()
      jest.resetModules()
      await import('@/test/installBrand')
      app = (await import('./app')).app
      await app.AsyncStorage.multiSet(stored.map(([key, value]) => [key, value ?? '']))
      app.BraintreeModule.showDropIn = dead.BraintreeModule.showDropIn
      app.skipModalDelay()
      await app.boot(sandbox.port)
    },
    /** The alerts since the last call, once all requests have finished. */
    async told(button?: string) {
      await settled()
      return app.answerAlerts(button)
    },
    async depositScreen(method: string, amount: string, params = {}) {
      const pm = new app.DepositPM({ params })
      await pm.fetch()
      await pm.setPaymentOption(method)
      pm.onChange(amount)
      return pm
    },
    async withdrawalScreen(code: string, amount: string, accountIndex = 0) {
      const pm = new app.WithdrawalPM()
      await pm.fetch()
      await settled()
      await pm.onMethodSelect(app.paymentsStore.withdrawalMethods.find((each) => each.paymentMethodCode === code)!)
      const saved = pm.showsSavedAccounts && pm.storedPayments[accountIndex]
      if (saved) pm.selectPaymentRegistration(saved)
      pm.onChange(amount)
      return pm
    },
    /** Presses a button on the gateway's page of the newest order. */
    choose(choice: Choice, card = goodCard) {
      sandbox.world.payments.decide(this.order, choice, card)
    },
    webView: (page: GatewayPage | undefined) => new app.PaymentWebViewPM({ page: page! }),
    returnUrl: (page: string) => `${sandbox.world.site}/en-us/deposit/${page}?rid=route.deposit.${page}`,
  }
}
