/*
 * Takes a deposit from the request to its credit or failure. `open` checks the request and adds an
 * order to the book; `decide` checks it again with the gateway's answer and then fails it, credits
 * it or leaves it waiting; `credit` books the money and what follows from it. A pending deposit
 * with `dueAt` is paid and is credited by `Payments.tick`, while one without it still waits for
 * the customer. Paid ones count in the checks of other deposits through `awaited`.
 */
import { refuseTyped } from '@sandbox/http/Refusal'
import type { Account } from '@sandbox/world/accounts/Account'
import type { Entitlement } from '@sandbox/world/accounts/bonuses'
import {
  depositOffer,
  endFirstDepositOffers,
  grantDepositBonus,
  needsDeposit,
} from '@sandbox/world/accounts/entitlements'
import { move } from '@sandbox/world/accounts/money'
import { depositRefusal, type Refused } from './depositRefusal'
import { declineOf, isChecked, maskCard, maxLimit, minLimit, type DepositMethod } from './methods'
import type { Choice, Deposit, SavedMethod } from './model'
import type { OrderBook } from './OrderBook'
import { displayNameOf, type SavedMethods } from './SavedMethods'

/** How long a bank transfer takes. */
const transferTime = 20_000

interface DepositRequest {
  method: DepositMethod
  cents: number
  bonusCode: string
  saved: SavedMethod | undefined
  fields: Record<string, unknown>
  requestId: string
}

export class Deposits {
  readonly #book: OrderBook
  readonly #saved: SavedMethods

  constructor(book: OrderBook, saved: SavedMethods) {
    this.#book = book
    this.#saved = saved
  }

  of(account: Account): Deposit[] {
    return this.#book.of(account).filter((order) => order.purpose === 'deposit')
  }

  /** Paid, and not credited yet. */
  awaited = (account: Account): Deposit[] =>
    this.of(account).filter(({ state, dueAt }) => state === 'pending' && dueAt !== undefined)

  /** Moves no money: only `decide` does. */
  open(account: Account, request: DepositRequest): Deposit {
    // A repeated id gets the earlier deposit back in whatever state it is, before any check, so a
    // resend cannot add a second order. An empty id turns this off.
    const resent = request.requestId && this.of(account).find(({ requestId }) => requestId === request.requestId)
    if (resent) return resent
    // For cash, the customer may name the amount at the till.
    const isOpenAmount = request.cents === 0 && request.method.checkout === 'paynearme'
    // An open amount is checked as if it were the minimum, or the range rule would refuse the 0.
    // The order itself keeps 0 until `decide` fills it in.
    const refused = this.#refusal(account, isOpenAmount ? { ...request, cents: minLimit * 100 } : request)
    if (refused) refuseTyped(...refused)
    return this.#book.add<Deposit>({ purpose: 'deposit', account, ...request })
  }

  /** Records the customer's choice at the gateway. A deposit that has ended stays as it is. */
  decide(deposit: Deposit, choice: Choice, card = '', cents = 0) {
    // Lets through open deposits and pending ones that are not paid yet. Once `dueAt` is set, only
    // `credit` may finish the deposit.
    if (deposit.state !== 'open' && (deposit.state !== 'pending' || deposit.dueAt)) return
    if (choice === 'cancel') return this.#fail(deposit, 'cancelled')
    if (choice === 'decline') return this.#fail(deposit, 'declined', 'The payment was declined.')
    // Only an amount of 0 is filled in; one fixed at the request cannot be changed here. If both
    // are 0, the range check below declines the deposit.
    deposit.cents ||= cents
    const needsCard = choice === 'pay' && deposit.method.isCard && !deposit.saved && !deposit.maskedCard
    // Whoever stands at a till with the cash is not sent away for a bonus that has been used meanwhile.
    const asked = deposit.state === 'pending' ? { ...deposit, bonusCode: '' } : deposit
    // Limits and offers may have changed since `open`, so they are asked again, and they take
    // precedence over the card's own decline. Index 1 is the text for the customer.
    const reason = this.#refusal(deposit.account, asked)?.[1] ?? (needsCard ? declineOf(card) : '')
    if (reason) return this.#fail(deposit, 'declined', reason)
    if (needsCard) deposit.maskedCard = maskCard(card)
    // The state stays as it was, so a second `pay` passes the guard above, finds `maskedCard` set
    // and goes on without asking for the card again.
    if (needsCard && isChecked(card)) return
    if (choice === 'pay' && !deposit.method.isSlow) return this.credit(deposit)
    if (choice === 'pay') deposit.dueAt = this.#book.now() + transferTime
    // Written on leaving `open` only, so a waiting deposit that is paid later gets no second
    // pending row.
    if (deposit.state === 'open') this.#record(deposit, 'DEPOSIT_PENDING', 0)
    deposit.state = 'pending'
  }

  /**
   * Checks nothing itself; `decide` has done so. The state and `dueAt` change first: `tick` would
   * otherwise credit the deposit again, and `#takenCodes` would still count its own code among
   * those on their way.
   */
  credit(deposit: Deposit) {
    const { account, cents, bonusCode, method } = deposit
    deposit.state = 'paid'
    deposit.dueAt = undefined
    this.#record(deposit, 'DEPOSIT', cents)
    grantDepositBonus(account, bonusCode, cents, deposit.id, this.#book.now())
    account.registration.madeFirstDeposit = true
    // A Tappp card can carry no code, so it costs nobody their offer.
    if (method.code !== 'TAPPP') {
      endFirstDepositOffers(account, this.#takenCodes(account), this.#book.now())
      account.registration.registrationOfferCode = ''
    }
    this.#save(deposit)
    this.#book.balanceChanged(account)
    account.pushes.send({ DepositCompletionUpdate: { description: 'SUCCESS', depositId: deposit.id } })
  }

  /**
   * The first refusal wins: account, then amount, then bonus. A code that a paid deposit already
   * claims is treated as having no offer. The deposit being decided is not in `awaited`, so it
   * never blocks itself.
   */
  #refusal(account: Account, { method, cents, bonusCode }: Pick<Deposit, 'method' | 'cents' | 'bonusCode'>) {
    const now = this.#book.now()
    const offer = this.#takenCodes(account).includes(bonusCode) ? undefined : depositOffer(account, bonusCode, now)
    return (
      depositRefusal(account, cents, now, this.awaited(account)) ??
      rangeRefusal(cents) ??
      bonusRefusal(account, bonusCode, offer, method, cents)
    )
  }

  /** Their bonuses come with the deposits that are on their way. */
  #takenCodes = (account: Account) => this.awaited(account).map(({ bonusCode }) => bonusCode)

  /**
   * Only a decline leaves a ledger row, with no money in it. `decide` gets here before it sets
   * `dueAt`, so there is none to clear.
   */
  #fail(deposit: Deposit, state: 'declined' | 'cancelled', reason = '') {
    Object.assign(deposit, { state, reason })
    if (state === 'declined') this.#record(deposit, 'DEPOSIT_FAILED', 0)
    const update = state === 'declined' ? { description: 'FAILED', errorCode: reason } : { description: 'CANCELLED' }
    deposit.account.pushes.send({ DepositCompletionUpdate: { ...update, depositId: deposit.id } })
  }

  /**
   * A method without `savedAs` saves nothing, and one with several types adds the full amount to
   * each. `Withdrawals` later reads `deposited` to see whether a card may be paid out to.
   */
  #save({ account, method, saved, maskedCard, cents, fields }: Deposit) {
    const makesDefault = fields.makeDefaultPaymentOptionForDeposits
    const used = saved
      ? [saved]
      : (method.savedAs ?? []).map((type) =>
          this.#saved.remember(account, type, maskedCard ?? displayNameOf(account, type)),
        )
    for (const each of used) each.deposited += cents
    // `fields` holds unknown values, so only a real `true` counts. With several types, the first
    // becomes the default.
    if (makesDefault === true && used[0]) this.#saved.makeDefault(account, used[0])
  }

  #record({ account, id, method }: Deposit, type: string, cents: number) {
    move(account, {
      at: this.#book.now(),
      type,
      cents,
      withdrawable: cents,
      link: id,
      description: method.name,
      info: { paymentBrand: method.code },
    })
  }
}

/**
 * The limits are in dollars and the amount in cents; both ends are allowed.
 */
function rangeRefusal(cents: number): Refused | undefined {
  if (cents < minLimit * 100) return ['error.funds.minimum.deposit.amount', `The minimum deposit is $${minLimit}.`]
  if (cents > maxLimit * 100)
    return ['error.funds.maximum.deposit.amount', `The maximum deposit is $${maxLimit.toLocaleString('en-US')}.`]
  return undefined
}

function bonusRefusal(
  account: Account,
  code: string,
  offer: Entitlement | undefined,
  method: DepositMethod,
  cents: number,
) {
  if (!code) return undefined
  // Clients send the registration's offer with the first deposit, also one that needs none.
  if (!offer && code === account.registration.registrationOfferCode && !needsDeposit(account, code)) return undefined
  // An empty list allows everything, and a missing minimum counts as 0. Without an offer the lists
  // are empty too, but `fits` is then undefined and the code is refused. A minimum of 20 asks for
  // 2,000 cents.
  const { gateways = [], paymentMethods = [], minDeposits = [] } = offer?.bonus.depositBonus ?? {}
  const allows = (list: string[], name: string) => !list.length || list.includes(name)
  const fits =
    offer &&
    allows(gateways, method.gateway) &&
    allows(paymentMethods, method.code) &&
    cents >= (minDeposits[0]?.amount ?? 0) * 100
  return fits ? undefined : (['error.funds.bonus.invalid', 'This bonus cannot be used for your deposit.'] as const)
}
