import { sessionState } from '@/base/sessionState'
import { otherLevelsTracker } from '@/base/tracking/otherLevelsTracker'
import { promotionsStore } from '@/betslip/bonuses/promotionsStore'
import { paymentsApi } from '@/net/requests/payments'
import { accountStore } from '@/session/account/accountStore'
import { depositNotices, lostWithdrawalNotices, showFinding, showNeverArrived } from './notices'
import { PaymentWatch, type Finding, type PaymentDetails } from './PaymentWatch'

// Pending payments are read first: one that completes between the two reads then shows twice, not never.

export const depositWatch = new PaymentWatch({
  name: 'deposits',
  async read() {
    const search = async (status: string, state: 'pending' | 'completed') =>
      (await paymentsApi.checkForDeposits({ status })).map(({ linkedTransRef, requestId, amount, paymentMethod }) => ({
        ref: String(linkedTransRef),
        requestId,
        method: paymentMethod,
        amount,
        state,
      }))
    return [...(await search('PENDING', 'pending')), ...(await search('completed', 'completed'))]
  },
  finalStates: ['completed'],
  onFinding: afterDeposit,
  // One that was never listed has no notice: the gateway returns the customer to the failure page.
  announce: (finding, wasListed) =>
    showFinding({ ...depositNotices, none: wasListed ? showNeverArrived : noteFailedDeposit }, finding),
})

export const withdrawalWatch = new PaymentWatch({
  name: 'withdrawals',
  async read(gateway) {
    const search = async (status: string, state: 'pending' | 'completed') =>
      (await paymentsApi.searchWithdrawals({ gateway, status })).map(
        ({ transRef, requestId, amount, paymentMethod }) => ({
          ref: transRef,
          requestId,
          method: paymentMethod,
          gateway,
          amount,
          state,
        }),
      )
    return [...(await search('pending', 'pending')), ...(await search('approved', 'completed'))]
  },
  // The decision on a pending one comes as a push.
  finalStates: ['pending', 'completed'],
  onFinding: () => void accountStore.fetchAccountBalance(),
  announce: (finding) => showFinding(lostWithdrawalNotices, finding),
})

let isLastDepositCurrent: (() => boolean) | undefined
let isLastFailureCurrent: (() => boolean) | undefined

export function noteFailedDeposit(): void {
  isLastFailureCurrent = sessionState.mark()
}

/** Whether the server has confirmed a deposit of this session since the last call. */
export function takeConfirmedDeposit(): boolean {
  const isConfirmed = isLastDepositCurrent?.() ?? false
  isLastDepositCurrent = undefined
  return isConfirmed
}

/** Whether a deposit of this session has failed that only the failure page tells of, since the last call. */
export function takeFailedDeposit(): boolean {
  const hasFailed = isLastFailureCurrent?.() ?? false
  isLastFailureCurrent = undefined
  return hasFailed
}

function afterDeposit({ state, amount }: Finding, { channel }: PaymentDetails): void {
  if (state === 'none') return
  void accountStore.fetchAccountBalance()
  if (state !== 'completed') return
  isLastDepositCurrent = sessionState.mark()
  void promotionsStore.getPromotions()
  if (!channel) return
  otherLevelsTracker.setTimestampTag('LastDeposit')
  otherLevelsTracker.registerEvent('depositCompleted', { depositAmount: String(amount), depositChannel: channel })
}
