import type { Sandbox } from '@sandbox/server'
import type { Choice } from '@sandbox/world/payments/model'
import { appStore } from '@/base/appStore'
import { overrideFeatures } from '@/config/features'
import { DepositPM } from '@/payments/deposit/DepositPM'
import type { GatewayPage } from '@/payments/gateways/GatewayPage'
import { PaymentWebViewPM } from '@/payments/gateways/PaymentWebViewPM'
import * as notices from '@/payments/outcome/notices'
import { paymentsStore } from '@/payments/paymentsStore'
import { WithdrawalPM } from '@/payments/withdrawal/WithdrawalPM'
import { storage } from '@/platform/storage'
import { loginStore } from '@/session/login/loginStore'
import { answerAlerts, openServer, password, settled } from '@/session/test/server'

export const goodCard = '4111111111111111'

/** A fresh sandbox world for each test, and the steps that a customer takes in it. */
export function paymentsCustomer() {
  let sandbox: Sandbox
  let username = ''
  const account = () => sandbox.world.accounts.find(username)!

  beforeAll(async () => void (sandbox = await openServer()))
  beforeEach(() => void jest.spyOn(notices, 'modalGone').mockResolvedValue(undefined))
  afterEach(async () => {
    await settled()
    for (const name of ['deposits', 'withdrawals']) await storage.removeItem(`payments.${name}.${account()?.id}`)
    await loginStore.logout()
    answerAlerts()
    sandbox.world.reset()
  })
  afterAll(() => sandbox.close())

  return {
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
    async logIn(name: string, features?: Parameters<typeof overrideFeatures>[0]) {
      username = name
      await loginStore.login(name, password)
      await settled()
      answerAlerts()
      if (features) appStore.features = overrideFeatures(features)
    },
    /** The alerts since the last call, once all requests have finished. */
    async told(button?: string) {
      await settled()
      return answerAlerts(button)
    },
    async depositScreen(method: string, amount: string, params = {}) {
      const pm = new DepositPM({ params })
      await pm.fetch()
      await pm.setPaymentOption(method)
      pm.onChange(amount)
      return pm
    },
    async withdrawalScreen(code: string, amount: string, accountIndex = 0) {
      const pm = new WithdrawalPM()
      await pm.fetch()
      await pm.onMethodSelect(paymentsStore.withdrawalMethods.find((each) => each.paymentMethodCode === code)!)
      const saved = pm.showsSavedAccounts && pm.storedPayments[accountIndex]
      if (saved) pm.selectPaymentRegistration(saved)
      pm.onChange(amount)
      return pm
    },
    /** Presses a button on the gateway's page of the newest order. */
    choose(choice: Choice, card = goodCard) {
      sandbox.world.payments.decide(this.order, choice, card)
    },
    webView: (page: GatewayPage | undefined) => new PaymentWebViewPM({ page: page! }),
    returnUrl: (page: string) => `${sandbox.world.site}/en-us/deposit/${page}?rid=route.deposit.${page}`,
  }
}
