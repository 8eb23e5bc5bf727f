import { otherLevelsTracker } from '@/base/tracking/otherLevelsTracker'
import { promotionsStore } from '@/betslip/bonuses/promotionsStore'
import { session } from '@/core/session'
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
    showFinding({ ...depositNotices, none: wasListed ? showNeverArrived : () => noteDeposit('failed') }, finding),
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

/** "failed": the failure page is the only one to tell of it. */
export type DepositResult = 'confirmed' | 'failed'

/** What the result pages have to tell, and whether it is still this session's. */
const untold = new Map<DepositResult, () => boolean>()

export const noteDeposit = (result: DepositResult) => untold.set(result, session.mark())

/** Whether the server has reported a deposit with this result since the last call. */
export function takeDeposit(result: DepositResult): boolean {
  const isCurrent = untold.get(result)
  untold.delete(result)
  return isCurrent?.() ?? false
}

/** For a new deposit: its own result page must not tell of an earlier one. */
export const forgetDeposits = () => untold.clear()

function afterDeposit({ state, amount }: Finding, { channel }: PaymentDetails): void {
  if (state === 'none') return
  void accountStore.fetchAccountBalance()
  if (state !== 'completed') return
  noteDeposit('confirmed')
  void promotionsStore.getPromotions()
  if (!channel) return
  otherLevelsTracker.setTimestampTag('LastDeposit')
  otherLevelsTracker.registerEvent('depositCompleted', { depositAmount: String(amount), depositChannel: channel })
}
