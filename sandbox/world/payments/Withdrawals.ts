/*
 * Takes a withdrawal from the request to its payout or refund. `request` shifts the amount from
 * the balance to the reserve at once, and later either `#refund` returns it or the last `advance`
 * lets it go. `state` says which step comes next, `status` names the ledger rows, and `dueAt`
 * tells `Payments.tick` when to call `advance`. Each change goes through `#record`, after the new
 * status has been set.
 */
import { refuseTyped } from '@sandbox/http/Refusal'
import type { Account } from '@sandbox/world/accounts/Account'
import { move, type NewMovement } from '@sandbox/world/accounts/money'
import { maxLimit, minLimit, type WithdrawalMethod } from './methods'
import type { Choice, SavedMethod, Withdrawal } from './model'
import type { OrderBook } from './OrderBook'
import type { SavedMethods } from './SavedMethods'

const minute = 60_000
const reviewTime = 20_000
const payoutTime = 10 * minute
/** A withdrawal that the customer leaves unfinished returns to the balance after this time. */
const abandonTime = 15 * minute
const coolingTime = minute
/** Larger amounts need the third-party determination. */
const determinationAbove = 200_000

interface WithdrawalRequest {
  method: WithdrawalMethod
  gateway: string
  cents: number
  saved: SavedMethod | undefined
  requestId: string
}

export class Withdrawals {
  readonly #book: OrderBook
  readonly #saved: SavedMethods

  constructor(book: OrderBook, saved: SavedMethods) {
    this.#book = book
    this.#saved = saved
  }

  of(account: Account): Withdrawal[] {
    return this.#book.of(account).filter((order) => order.purpose === 'withdrawal')
  }

  /** By its reference, or by the link of its ledger rows. */
  find(account: Account, reference: string): Withdrawal | undefined {
    return this.of(account).find(({ ref, id }) => ref === reference || String(id) === reference)
  }

  /** Moves the amount to the reserve at once. */
  request(account: Account, request: WithdrawalRequest): Withdrawal {
    // Without this, a resent request would reserve the amount twice. An empty id turns it off.
    const resent = request.requestId && this.of(account).find(({ requestId }) => requestId === request.requestId)
    if (resent) return resent
    // Comes before the order is added, or the cooling test would meet this very withdrawal.
    this.#check(account, request)
    // The amount is in cents, so exactly $2,000 still goes straight on.
    const awaitsDetermination = request.cents > determinationAbove
    const withdrawal = this.#book.add<Withdrawal>({
      purpose: 'withdrawal',
      account,
      status: 'PENDING',
      awaitsDetermination,
      dueAt: this.#book.now() + abandonTime,
      ...request,
    })
    const { cents } = withdrawal
    // For $50, the cash and the withdrawable amount fall by 5,000 cents and the reserve grows by
    // 5,000.
    this.#record(withdrawal, { cents: -cents, withdrawable: -cents, reserve: cents })
    if (!awaitsDetermination) this.proceed(withdrawal)
    return withdrawal
  }

  /** Starts the review, unless the customer still has a gateway's page to go through. */
  proceed(withdrawal: Withdrawal) {
    withdrawal.awaitsDetermination = false
    // With any other checkout the withdrawal stays open and the abandon time runs on until
    // `decide` is called. One that was cancelled during the determination is no longer open and is
    // left alone.
    if (withdrawal.state !== 'open' || !['direct', 'review'].includes(withdrawal.method.checkout)) return
    withdrawal.state = 'pending'
    withdrawal.dueAt = this.#book.now() + reviewTime
  }

  /** Records the customer's choice at the gateway. */
  decide(withdrawal: Withdrawal, choice: Choice) {
    // `later` changes nothing, not even the abandon time.
    if (withdrawal.state !== 'open' || withdrawal.awaitsDetermination || choice === 'later') return
    if (choice === 'pay') return this.#approve(withdrawal)
    if (choice === 'decline') withdrawal.reason = 'The payout was declined.'
    this.#refund(withdrawal, choice === 'decline' ? 'REJECTED' : 'CANCELLED')
  }

  /** False when it is too late. */
  cancel(withdrawal: Withdrawal): boolean {
    // The status stays `PENDING` through the gateway's page and the review; approval or a refund
    // ends it.
    if (withdrawal.status !== 'PENDING') return false
    this.#refund(withdrawal, 'CANCELLED')
    return true
  }

  /** The step that was due. */
  advance(withdrawal: Withdrawal) {
    // The state picks the step: an open withdrawal was abandoned, a pending one has finished its
    // review, and a paid one has reached its payout.
    const { account, state, cents, saved } = withdrawal
    if (state === 'open') return this.#refund(withdrawal, 'CANCELLED')
    if (state === 'pending') {
      // Whoever has closed the account or excluded themselves still gets their money.
      if (account.status === 'SUSPENDED') this.#refund(withdrawal, 'REJECTED')
      else this.#approve(withdrawal)
      // Read from the withdrawal again, since the call above has just changed its status to
      // `APPROVED` or `REJECTED`.
      const status = `WITHDRAWAL_${withdrawal.status}`
      return account.pushes.send({ WithdrawalCompletionUpdate: { recipientAccountId: account.id, status } })
    }
    // Clearing `dueAt` keeps `tick` from completing it twice. Only the reserve falls now, because
    // the balance was already charged at the request.
    Object.assign(withdrawal, { status: 'COMPLETED', dueAt: undefined })
    if (saved) saved.withdrawn += cents
    this.#record(withdrawal, { reserve: -cents })
  }

  #approve(withdrawal: Withdrawal) {
    // The new due time brings the withdrawal back to `advance` for the payout.
    Object.assign(withdrawal, { state: 'paid', status: 'APPROVED', dueAt: this.#book.now() + payoutTime })
    // A row without amounts: approval is logged, but the money stays in the reserve.
    this.#record(withdrawal, {})
  }

  /**
   * The exact reverse of the movement in `request`. The status must be set first, because the row
   * takes its type from it.
   */
  #refund(withdrawal: Withdrawal, status: 'CANCELLED' | 'REJECTED') {
    const { cents } = withdrawal
    Object.assign(withdrawal, { state: status === 'REJECTED' ? 'declined' : 'cancelled', status, dueAt: undefined })
    this.#record(withdrawal, { cents, withdrawable: cents, reserve: -cents })
  }

  #record(withdrawal: Withdrawal, change: Partial<NewMovement>) {
    move(withdrawal.account, { ...ledgerRowOf(withdrawal, this.#book.now()), ...change })
    // Each change that moves money here touches the reserve, so only the approval row goes
    // unannounced.
    if (change.reserve) this.#book.balanceChanged(withdrawal.account)
  }

  #check(account: Account, { method, cents, saved }: WithdrawalRequest) {
    const now = this.#book.now()
    // A method's own limit replaces the general one. Both are in dollars, unlike `cents`.
    const most = method.maxLimit ?? maxLimit
    const bonus = account.entitlements.find((each) => each.accountBonusState === 'ACTIVE' && each.bonus.depositBonus)
    // Only a cancelled withdrawal lifts the wait; a rejected one still counts.
    const isCooling = (earlier: Withdrawal) =>
      earlier.saved === saved && earlier.createdAt > now - coolingTime && earlier.status !== 'CANCELLED'

    if ((account.timeoutUntil ?? 0) > now) refuseTyped('error.funds.timeout', 'You are taking a time-out.')
    if (account.registration.registrationStatus !== 'COMPLETED')
      refuseTyped('error.funds.account.unverified', 'Please verify your account first.')
    if (cents < minLimit * 100)
      refuseTyped('error.funds.minimum.withdraw.amount', `Minimum withdraw amount should be greater than ${minLimit}`)
    if (cents > Math.min(account.withdrawable, account.wallets.CASH ?? 0))
      refuseTyped('error.funds.insufficient.funds', 'You do not have enough funds that can be withdrawn.')
    if (cents > most * 100)
      refuseTyped('error.funds.maximum.withdraw.amount', `This method pays out at most $${most} at a time.`)
    if (bonus)
      refuseTyped('error.funds.active.deposit.bonus', 'You have an active deposit bonus.', {
        placeholders: [{ value: bonus.bonus.bonusCode }],
      })
    // Any method needs a first deposit on the account. A card must also be a saved one that has
    // itself been deposited with.
    if (!account.registration.madeFirstDeposit || (method.isCard && !saved?.deposited))
      refuseTyped('error.funds.withdraw.closed.loop', 'This method was never used for a deposit.')
    if (method.isCard && this.of(account).some(isCooling))
      refuseTyped('error.funds.card.withdraw.cooling.period', 'Please wait a minute before you use this card again.')
    if (method.needsEnrollment && !this.#saved.isEnrolled(account, method.code))
      refuseTyped('error.funds.enrollment.required', `Please enroll with ${method.name} first.`)
  }
}

/**
 * The type follows the current status, such as `WITHDRAWAL_PENDING`. The time is passed in, so a
 * row can be dated back.
 */
export const ledgerRowOf = ({ id, status, method, gateway }: Withdrawal, at: number): NewMovement => ({
  at,
  type: `WITHDRAWAL_${status}`,
  link: id,
  description: method.name,
  info: { paymentBrand: method.code, WithdrawAdditionalInfo: { gateway, paymentBrand: method.code } },
})
