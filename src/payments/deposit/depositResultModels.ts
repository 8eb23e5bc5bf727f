import { runInAction, when } from 'mobx'
import { Platform } from 'react-native'
import { appStore, AppStateTypes } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import { segmentTracker } from '@/base/tracking/segmentTracker'
import { formatAmount } from '@/core/money'
import { session } from '@/core/session'
import { membersOf } from '@/core/wire/checks'
import { parseJson } from '@/core/wire/parseJson'
import { paymentsApi } from '@/net/requests/payments'
import { depositNotices } from '@/payments/outcome/notices'
import { depositWatch, takeDeposit, type DepositResult } from '@/payments/outcome/watches'
import { selfLimitsStore } from '@/safer-gambling/selfLimitsStore'
import { accountStore } from '@/session/account/accountStore'
import { registrationProgress } from '@/session/account/registrationProgress'

/** By the opening of the page that has told a result: whether that is still this session's. */
const toldAt = new Map<number, () => boolean>()

/** The customer is back on a page that has told them. */
const isToldHere = () => !appStore.isNewVisit && toldAt.get(appStore.visit.opening)?.() === true

/** Any link can open the result pages, so they ask whether the server has reported such a result. */
const resultOf = (result: DepositResult) =>
  new Resource(async () => {
    if (isToldHere()) return true
    const { opening } = appStore.visit
    // A link from another app arrives a moment before this one is active, and until then nothing is announced.
    await when(() => appStore.appState !== AppStateTypes.background)
    await depositWatch.catchUp()
    const isTrue = takeDeposit(result)
    if (isTrue) toldAt.set(opening, session.mark())
    return isTrue
  })

export class DepositSuccessPM {
  readonly isConfirmed = resultOf('confirmed')

  async fetch(): Promise<void> {
    const isReturn = isToldHere()
    if (!(await this.isConfirmed.load())) {
      // The gateway leads here once it has the money, of which the server may not know yet.
      if (takeDeposit('failed')) depositNotices.unknown()
      return
    }
    if (isReturn) return
    if (Globals.Features('account.deposit.v2') && registrationProgress.firstDeposit)
      runInAction(() => Object.assign(registrationProgress, { firstDeposit: false, registrationOfferCode: '' }))
    void selfLimitsStore.fetchRemaining()
    await accountStore.fetchAccountBalance()
    if (Globals.Features('tracking.segment.enabled')) await trackLastDeposit().catch(() => {})
  }
}

export class DepositFailPM {
  readonly hasFailed = resultOf('failed')

  async fetch(): Promise<void> {
    await this.hasFailed.load()
  }
}

/** A member of a record that comes as a JSON text. */
const memberOf = (json: unknown, name: string) => membersOf(parseJson(String(json)))[name]

async function trackLastDeposit(): Promise<void> {
  const deposits = await paymentsApi.checkForDeposits({ status: 'completed' })
  const deposit = deposits.at(-1)
  if (!deposit) return
  const balance = Number(accountStore.cashBalance)
  const { amount = 0 } = deposit
  segmentTracker.trackEvent('Deposit Succeeded', {
    account_balance_after: balance,
    account_balance_before: Number(formatAmount(balance - amount)),
    deposit_amount: amount,
    deposit_currency: deposit.currency,
    first_deposit: deposits.length === 1,
    payment_type: deposit.paymentMethod,
    platform: Platform.OS,
    saved_card: memberOf(memberOf(deposit.responseJson, 'RequestParams'), 'makeDefaultPaymentOptionForDeposits'),
  })
}
