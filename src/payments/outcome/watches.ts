import { otherLevelsTracker } from '@/base/tracking/otherLevelsTracker'
import { promotionsStore } from '@/betslip/bonuses/promotionsStore'
import { serverNow } from '@/core/serverTime'
import { session } from '@/core/session'
import { paymentsApi } from '@/net/requests/payments'
import { refreshStatus } from '@/registration/identity/refreshStatus'
import { accountStore } from '@/session/account/accountStore'
import type { Entry, Finding, PaymentDetails } from './attempts'
import { depositNotices, lostWithdrawalNotices, showFinding } from './notices'
import { PaymentWatch } from './PaymentWatch'

type Listed = Omit<Entry, 'ref' | 'state'> & { ref: string | undefined }

/** What the server lists without a reference can't be told from earlier payments. */
async function readPayments(search: (state: 'pending' | 'completed') => Promise<Listed[]>): Promise<Entry[]> {
  const list = async (state: 'pending' | 'completed') =>
    (await search(state)).flatMap(({ ref, ...payment }) => (ref ? { ...payment, ref, state } : []))
  // Read first: one that completes between the two reads then shows twice, not never.
  const pending = await list('pending')
  return [...(await list('completed')), ...pending]
}

/** A bank transfer or a voucher for a shop can take this long. */
const longestPending = 31 * 24 * 60 * 60_000

const isoTime = (time: number) => new Date(time).toISOString()

const pendingDeposits = () => ({
  accountId: accountStore.accountId,
  from: isoTime(serverNow() - longestPending),
  to: isoTime(serverNow() + 60_000),
  status: 'PENDING',
})

export const depositWatch = new PaymentWatch({
  name: 'deposits',
  read: () =>
    readPayments(async (state) => {
      const filter = state === 'pending' ? pendingDeposits() : { status: 'completed' }
      return (await paymentsApi.checkForDeposits(filter)).map(
        ({ linkedTransRef: ref, requestId, amount, paymentMethod: method }) => ({ ref, requestId, amount, method }),
      )
    }),
  finalStates: ['completed'],
  // Its page was closed: only paying there moves money.
  unlisted: 'none',
  onFinding: afterDeposit,
  // One that was never listed has no notice: the gateway returns the customer to the failure page. One that has vanished
  // from the list is no news: it can have arrived, as not every list of completed ones names references.
  announce: (finding, wasListed) =>
    showFinding({ ...depositNotices, none: wasListed ? undefined : () => noteDeposit('failed') }, finding),
})

export const withdrawalWatch = new PaymentWatch({
  name: 'withdrawals',
  read: (gateway) =>
    readPayments(async (state) => {
      const status = state === 'pending' ? 'pending' : 'approved'
      return (await paymentsApi.searchWithdrawals({ gateway, status })).map(
        ({ transRef: ref, requestId, amount, paymentMethod: method }) => ({ ref, requestId, amount, method, gateway }),
      )
    }),
  // The decision on a pending one comes as a push.
  finalStates: ['pending', 'completed'],
  // One that has been paid out is not listed either.
  unlisted: 'unknown',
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
  // The first one completes the registration.
  void refreshStatus()
  if (!channel) return
  otherLevelsTracker.setTimestampTag('LastDeposit')
  otherLevelsTracker.registerEvent('depositCompleted', { depositAmount: String(amount), depositChannel: channel })
}
