import { randomBytes } from 'node:crypto'
import type { Account } from '@sandbox/world/accounts/Account'
import type { DepositMethod, WithdrawalMethod } from './methods'

export interface SavedMethod {
  id: number
  type: string
  gateway: string
  displayName: string
  defaultForDeposits: boolean
  hidden: boolean
  blocked: boolean
  /** In cents. */
  deposited: number
  withdrawn: number
}

/** "open" until the customer decides on the gateway's page. */
export type OrderState = 'open' | 'paid' | 'pending' | 'declined' | 'cancelled'

interface BaseOrder {
  /** Also the link of its ledger rows. */
  id: number
  /** The secret by which the gateway's pages know it. */
  ref: string
  account: Account
  cents: number
  createdAt: number
  state: OrderState
  /** Why it was declined. */
  reason?: string
  saved?: SavedMethod | undefined
  /** When the next automatic step is due. */
  dueAt?: number | undefined
}

/** The client's key of the request, by which a resent one is recognised. */
interface Requested {
  requestId: string
}

export interface Deposit extends BaseOrder, Requested {
  purpose: 'deposit'
  method: DepositMethod
  bonusCode: string
  /** The extra fields of the request. */
  fields: Record<string, unknown>
  /** Of an open deposit whose bank has yet to ask the customer, or of one that is paid. */
  maskedCard?: string
}

export interface Withdrawal extends BaseOrder, Requested {
  purpose: 'withdrawal'
  method: WithdrawalMethod
  /** As the request named it: a wallet can be saved with another gateway than its method's. */
  gateway: string
  status: 'PENDING' | 'APPROVED' | 'COMPLETED' | 'CANCELLED' | 'REJECTED'
  awaitsDetermination: boolean
}

export interface Enrollment extends BaseOrder {
  purpose: 'enrollment'
  method: WithdrawalMethod
}

/** Whatever a gateway's page can be opened for. */
export type Order = Deposit | Withdrawal | Enrollment

/** The button that the customer pressed on a gateway's page. */
export type Choice = 'pay' | 'later' | 'decline' | 'cancel'

/** Lower-case hex, so that no URL contains a status word by chance. */
export const newReference = () => randomBytes(16).toString('hex')

/** The cents of a typed amount; undefined unless it is a plain number with at most two decimals. */
export const centsOf = (amount: string): number | undefined =>
  /^(\d{1,9}\.?\d{0,2}|\.\d{1,2})$/.test(amount) ? Math.round(Number(amount) * 100) : undefined
