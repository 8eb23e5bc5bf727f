import AsyncStorage from '@react-native-async-storage/async-storage'
import { appStore } from '@/base/appStore'
import { buildSettings } from '@/brand/buildSettings'
import { overrideFeatures } from '@/config/features'
import { lookUpTiming } from '@/net/CriticalRequest'
import { DepositPM } from '@/payments/deposit/DepositPM'
import { PaymentWebViewPM } from '@/payments/gateways/PaymentWebViewPM'
import * as notices from '@/payments/outcome/notices'
import { depositWatch, withdrawalWatch } from '@/payments/outcome/watches'
import { paymentsStore } from '@/payments/paymentsStore'
import { start } from '@/payments/start'
import { WithdrawalPM } from '@/payments/withdrawal/WithdrawalPM'
import { BraintreeModule } from '@/platform/nativeModules/BraintreeModule'
import { accountStore } from '@/session/account/accountStore'
import { loginStore } from '@/session/login/loginStore'
import { answerAlerts } from '@/session/test/server'
import { installTexts } from '@/test/installTexts'
import { startLowerFeatures } from '@/test/startLowerFeatures'

/** One process of the app. Importing this again after `jest.resetModules` gives another, with its own storage. */
export const app = {
  AsyncStorage,
  BraintreeModule,
  DepositPM,
  PaymentWebViewPM,
  WithdrawalPM,
  accountStore,
  answerAlerts,
  loginStore,
  paymentsStore,
  catchUp: () => Promise.all([depositWatch.catchUp(), withdrawalWatch.catchUp()]),
  setFeatures: (features: Parameters<typeof overrideFeatures>[0]) => (appStore.features = overrideFeatures(features)),
  skipModalDelay: () => void jest.spyOn(notices, 'modalGone').mockResolvedValue(undefined),
  async boot(port: number) {
    buildSettings.sandbox = `localhost:${port}`
    Object.assign(lookUpTiming, { pause: 20, limit: 0 })
    await installTexts()
    startLowerFeatures()
    start()
  },
}
