import type { Account } from '@sandbox/world/accounts/Account'
import type { Accounts } from '@sandbox/world/accounts/Accounts'
import type { Clock } from '@sandbox/world/Clock'
import { Deposits } from './Deposits'
import type { WithdrawalMethod } from './methods'
import { newReference, type Choice, type Enrollment, type Order } from './model'
import { OrderBook } from './OrderBook'
import { SavedMethods } from './SavedMethods'
import { Withdrawals } from './Withdrawals'

/** The payment service together with the gateways' own records, which alone decide whether money moves. */
export class Payments {
  readonly book: OrderBook
  readonly saved = new SavedMethods()
  readonly deposits: Deposits
  readonly withdrawals: Withdrawals
  /** The drop-in's client tokens and its nonces; each is good once. */
  readonly #tickets = new Map<string, Account>()

  constructor(clock: Clock, accounts: Accounts) {
    this.book = new OrderBook(clock, accounts)
    this.deposits = new Deposits(this.book, this.saved)
    this.withdrawals = new Withdrawals(this.book, this.saved)
  }

  /** Takes the steps that are due: transfers arrive, withdrawals are decided and paid. */
  tick() {
    for (const order of this.book.all) {
      if (!order.dueAt || order.dueAt > this.book.now()) continue
      if (order.purpose === 'deposit') this.deposits.credit(order)
      else if (order.purpose === 'withdrawal') this.withdrawals.advance(order)
    }
  }

  openEnrollment(account: Account, method: WithdrawalMethod): Enrollment {
    return this.book.add<Enrollment>({ purpose: 'enrollment', account, method, cents: 0 })
  }

  /** The customer pressed a button on a gateway's page. */
  decide(order: Order, choice: Choice, card?: string, cents?: number) {
    if (order.purpose === 'deposit') this.deposits.decide(order, choice, card, cents)
    else if (order.purpose === 'withdrawal') this.withdrawals.decide(order, choice)
    else if (order.state === 'open') {
      order.state = choice === 'pay' ? 'paid' : 'cancelled'
      if (choice === 'pay') this.saved.enroll(order.account, order.method.code)
    }
  }

  issueTicket(kind: 'token' | 'nonce', account: Account): string {
    const ticket = newReference()
    this.#tickets.set(`${kind} ${ticket}`, account)
    return ticket
  }

  /** The ticket's owner. */
  spendTicket(kind: 'token' | 'nonce', ticket: string): Account | undefined {
    const account = this.#tickets.get(`${kind} ${ticket}`)
    this.#tickets.delete(`${kind} ${ticket}`)
    return account
  }
}
