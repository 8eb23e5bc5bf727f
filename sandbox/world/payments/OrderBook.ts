/*
 * Keeps the orders of all accounts in one map by reference, and passes on the clock and balance
 * notices, so `Deposits` and `Withdrawals` need only the book.
 */
import type { Account } from '@sandbox/world/accounts/Account'
import type { Accounts } from '@sandbox/world/accounts/Accounts'
import type { Clock } from '@sandbox/world/Clock'
import { newReference, type Order } from './model'

/** Above the ids of bets and bonuses, which share the ledger's links with payments. */
const firstId = 900_000_001

/** Every deposit, withdrawal and enrolment, oldest first. */
export class OrderBook {
  readonly #orders = new Map<string, Order>()
  readonly #clock: Clock
  readonly #accounts: Accounts

  constructor(clock: Clock, accounts: Accounts) {
    this.#clock = clock
    this.#accounts = accounts
  }

  get all(): Order[] {
    return [...this.#orders.values()]
  }

  now = () => this.#clock.now()

  balanceChanged = (account: Account) => this.#accounts.balanceChanged(account)

  find = (ref: string) => this.#orders.get(ref)

  of = (account: Account) => this.all.filter((order) => order.account === account)

  add<Kind extends Order>(fields: Omit<Kind, 'id' | 'ref' | 'createdAt' | 'state'>): Kind {
    // Counting on from the size gives unique ids only because orders are never removed.
    const id = firstId + this.#orders.size
    // The fields are spread first, so a caller cannot override the id, the time or the `open`
    // state.
    const order = { ...fields, id, ref: newReference(), createdAt: this.now(), state: 'open' } as Kind
    this.#orders.set(order.ref, order)
    return order
  }
}
