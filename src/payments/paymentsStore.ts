import { makeAutoObservable } from 'mobx'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { opensPage } from '@/base/lifecycle'
import { Resource } from '@/base/Resource'
import { analyticsStore } from '@/base/tracking/analyticsStore'
import { otherLevelsTracker } from '@/base/tracking/otherLevelsTracker'
import { xtremePushTracker } from '@/base/tracking/xtremePushTracker'
import { webToAppRoute } from '@/base/webToAppRoute'
import { session } from '@/core/session'
import { CriticalRequest } from '@/net/CriticalRequest'
import type { DepositLimit, PaymentForm, SavedPaymentMethod, WithdrawalOutcome } from '@/net/replies/payments'
import type { WithdrawalCompletion } from '@/net/replies/pushes'
import { paymentsApi } from '@/net/requests/payments'
import { accountStore } from '@/session/account/accountStore'
import { registrationProgress } from '@/session/account/registrationProgress'
import { showAlert } from '@/ui/overlays/showAlert'
import { GatewayLists } from './GatewayLists'
import { APPLE_PAY, canPayWithApple } from './gateways/applePay'
import { depositMethodKey, isBackedBySavedAccount, offeredForWithdrawal, type WithdrawalMethod } from './methodFilters'
import type { PaymentState } from './outcome/attempts'
import type { Payment } from './outcome/PaymentWatch'
import { Gateway } from './paymentTypes'

const { Features, translate } = Globals

const APPROVED = 'WITHDRAWAL_APPROVED'

/** Whoever is there already may be typing an amount. */
function openWithdrawal(): void {
  if (appStore.visit.routeName !== 'WITHDRAWAL_VIEW') Globals.navigate('WITHDRAWAL_VIEW')
}

/**
 * Notes the account's payments before the request, and looks for a new one when it is refused or its reply is lost.
 * `isDone`: whether a payment in this state shows that the request was carried out; undefined if it can't tell yet.
 * `movesMoney`: the request itself does, and not only a gateway's page after it.
 */
const watchedRequest = <Reply>(
  verdict: (reply: Reply) => 'confirmed' | 'refused' | 'unknown',
  isDone: (state: PaymentState, movesMoney: boolean) => boolean | undefined,
) =>
  new CriticalRequest({
    send: (payment: Payment, request: (requestId: string) => Promise<Reply>, _movesMoney: boolean) =>
      payment.begin().then(request),
    verdict,
    async holds(payment, _request, movesMoney) {
      const { state } = await payment.lookUp('none')
      if (state === 'unknown') return undefined
      return state !== 'none' && isDone(state, movesMoney)
    },
  })

/** The account's payment methods, limits and withdrawals. Being resources, they are all emptied at logout. */
export class PaymentsStore {
  /** Once it has a value, `registrationProgress` knows the account's standing. */
  readonly accountStatus = new Resource(() => registrationProgress.getRegistrationStatus().then(() => true), {
    repeatWhileObserved: true,
  })
  readonly depositLimits = new Resource(() => paymentsApi.depositLimits(), {
    onValue: ({ firstDeposit }) => void (registrationProgress.firstDeposit = firstDeposit === true),
  })
  readonly withdrawalLimits = new Resource(async () => (await paymentsApi.getWithdrawalLimits()).brandLimits.limits)
  /** The saved accounts of all gateways, for deposits too. */
  readonly registrations = new Resource(() => fetchRegistrations())
  /** Those that a withdrawal can be paid to. */
  readonly payoutAccounts = new GatewayLists(
    () => Features('account.withdrawal.paymentRegistrationsGateways') ?? [''],
    (gateway) => fetchRegistrations(gateway, gateway !== ''),
  )
  readonly pending = new GatewayLists(
    () => Features('account.withdrawal.paymentRegistrationsGateways') ?? [Gateway.Paysafe],
    (gateway) => paymentsApi.searchWithdrawals({ gateway, status: 'pending' }),
  )
  private readonly approved = new Resource(
    async (gateway: string) =>
      (await paymentsApi.searchWithdrawals({ gateway, status: 'approved' })).filter(
        ({ status }) => status === APPROVED,
      ),
    { repeatWhileObserved: true },
  )

  /**
   * "confirmed" says only that the server took the request: most deposits go on at a gateway, and some servers list them
   * as pending until then. One that charges at once is pending for a moment before it is complete or declined.
   */
  readonly deposit = watchedRequest<PaymentForm>(
    () => 'confirmed',
    (state, movesMoney) => state === 'completed' || (movesMoney ? undefined : false),
  )
  readonly withdrawal = watchedRequest<WithdrawalOutcome>(
    ({ status }) => {
      if (status === 'SUCCESS') return 'confirmed'
      return status === 'PENDING' ? 'unknown' : 'refused'
    },
    // Only the first step does. A later one leaves no mark in the list.
    (_state, movesMoney) => movesMoney,
  )

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get limits(): readonly DepositLimit[] {
    const limits = this.depositLimits.value?.brandLimits.limits ?? []
    return canPayWithApple() ? limits : limits.filter((limit) => depositMethodKey(limit) !== APPLE_PAY)
  }

  /** In the brand's order. */
  get depositMethods(): string[] {
    const allowed = this.limits.filter(({ isAllowed }) => isAllowed).map(depositMethodKey)
    return Features('account.deposit.depositMethodsAvailable')?.filter((key) => allowed.includes(key)) ?? []
  }

  get paymentRegistrations(): readonly SavedPaymentMethod[] {
    return this.registrations.value ?? []
  }

  get withdrawalMethods(): WithdrawalMethod[] {
    return offeredForWithdrawal(this.withdrawalLimits.value ?? [], this.payoutAccounts.entries)
  }

  get withdrawalMethodsFiltered(): WithdrawalMethod[] {
    return this.withdrawalMethods.filter(({ paymentMethodCode }) =>
      isBackedBySavedAccount(paymentMethodCode, this.payoutAccounts.entries),
    )
  }

  get pendingWithdrawals() {
    return this.pending.entries
  }

  get approvedWithdrawals() {
    return this.approved.value ?? []
  }

  get hasPendingWithdrawal(): boolean {
    return this.approvedWithdrawals.length > 0 || this.pendingWithdrawals.length > 0
  }

  async getDepositMethods(): Promise<void> {
    await this.depositLimits.load()
  }

  async updateWithdrawalLimits(): Promise<void> {
    await this.withdrawalLimits.load()
  }

  async updatePaymentRegistrations(): Promise<void> {
    await this.registrations.load()
  }

  /** Reads again what has been read before. */
  async reloadPaymentRegistrations(): Promise<void> {
    await Promise.all([this.registrations.reload(), this.payoutAccounts.reload()])
  }

  async getApprovedWithdrawals(gateway: string = Gateway.Paysafe): Promise<void> {
    await this.approved.load(gateway)
  }

  async getPendingWithdrawals(): Promise<void> {
    await this.pending.load()
  }

  async updateWithdrawals(): Promise<void> {
    await Promise.all([this.getApprovedWithdrawals(), this.getPendingWithdrawals()])
  }

  async withdrawalCompletitionUpdate(update?: WithdrawalCompletion): Promise<void> {
    if (!update || !session.isLoggedIn || update.recipientAccountId !== accountStore.accountId) return
    const isCurrent = session.mark()
    await this.updateWithdrawals()
    if (!isCurrent()) return
    // These refuse nothing.
    const isUndecided = ['', 'WITHDRAWAL_PENDING', 'WITHDRAWAL_COMPLETED'].includes(update.status)
    if (Features('account.withdrawal.noAlert') || isUndecided) void accountStore.fetchAccountBalance()
    else if (update.status === APPROVED)
      showAlert(translate('generic.success'), translate('withdrawal.request_approved'), [
        { text: translate('forms.continue'), onPress: opensPage(openWithdrawal) },
        { text: translate('generic.finish_later') },
      ])
    else
      showAlert(translate('generic.fail'), translate('withdrawal.request_rejected'), [
        { text: translate('forms.close'), onPress: opensPage(() => webToAppRoute('/home')) },
      ])
  }

  trackAnalytics(amount: number, isWithdrawal = false): void {
    analyticsStore.trackAmount(isWithdrawal ? 'withdraw' : 'deposit', amount)
    if (isWithdrawal) return
    xtremePushTracker.hitTagWithValue('Last_Deposit_Date')
    if (!registrationProgress.firstDeposit) return
    otherLevelsTracker.setTimestampTag('FirstDeposit')
    if (Features('tracking.appsFlyer.firstDeposit')) analyticsStore.track('firstDeposit', { amount })
  }
}

export async function fetchRegistrations(gateway = '', forWithdrawals = false) {
  const { registrations } = await paymentsApi.paymentRegistrations(gateway, forWithdrawals)
  return registrations.map((registration) => ({ ...registration, type: registration.type.toUpperCase() }))
}

export const paymentsStore = new PaymentsStore()
