import {
  either,
  listOf,
  optional,
  recordOf,
  trusted,
  type Check,
  type Checked,
  is,
  isMoneyRecord,
} from '@/core/wire/checks'
import { isStatusReply, type ReplyChecks } from './common'

const text = optional(is.text)
const range = {
  gateway: is.text,
  isAllowed: is.flag,
  minLimit: is.money,
  /** Absent or 0: no limit. */
  maxLimit: optional(is.money),
  currencyCode: is.currency,
}
const isDepositLimit = recordOf({ ...range, paymentMethod: text })
const isWithdrawalLimit = recordOf({ ...range, id: either(is.id, is.code), brand: text, paymentMethodCode: is.text })

export type DepositLimit = Checked<typeof isDepositLimit>
export type WithdrawalLimit = Checked<typeof isWithdrawalLimit>

/** How a payment continues outside the app: a URL, or a form posted to it. */
const paymentForm = {
  /** "NO_FORWARD": the payment is already complete. */
  url: text,
  amount: optional(is.money),
  formFields: text,
  formFieldsPrefill: text,
  merchantId: text,
  requestKey: text,
  digest: text,
}
const isPaymentForm = recordOf(paymentForm)

export type PaymentForm = Checked<typeof isPaymentForm>

/** A deposit always continues somewhere. */
const isDepositForm: Check<PaymentForm> = recordOf({ ...paymentForm, url: is.code })

const isWithdrawalOutcome = recordOf({
  ...paymentForm,
  /** "SUCCESS" or "ERROR". */
  status: is.code,
  transReference: text,
  /** The server's spelling. */
  reqiredThirdPartyValidation: optional(is.flag),
  ...trusted<{ error?: string; errorDescription?: string; value?: string; placeholders?: { value: string }[] }>(),
})

export type WithdrawalOutcome = Checked<typeof isWithdrawalOutcome>

const isCompletedDeposit = recordOf({
  amount: is.money,
  currency: is.currency,
  linkedTransRef: either(is.code, is.id),
  requestId: text,
  ...trusted<{
    paymentMethod: string
    /** A JSON string; its `RequestParams` is the JSON string of the deposit's extra fields. */
    responseJson?: string
  }>(),
})

const isSavedPaymentMethod = recordOf({
  id: either(is.id, is.code),
  type: is.text,
  gateway: is.text,
  displayName: is.text,
  totalDeposits: is.money,
  totalWithdrawals: is.money,
  netDeposit: is.money,
  ...trusted<{ defaultForDeposits: boolean; hidden: boolean; blocked: boolean; deleted: boolean }>(),
})

export type SavedPaymentMethod = Checked<typeof isSavedPaymentMethod>

const isFoundWithdrawal = recordOf({
  transRef: is.code,
  status: is.code,
  paymentMethod: is.text,
  gateway: is.text,
  amount: is.money,
  currency: is.currency,
  requestId: text,
})

export const paymentsReplies = {
  deposit: isDepositForm,
  depositResponse: isStatusReply,
  getDepositStatus: isMoneyRecord,
  depositLimits: recordOf({
    brandLimits: recordOf({ limits: listOf(isDepositLimit) }),
    firstDeposit: optional(is.flag),
  }),
  maxMonthlyDepositLimit: is.money,
  checkForDeposits: listOf(isCompletedDeposit),
  getBraintreeToken: recordOf({ token: is.code }),
  paymentRegistrations: recordOf({ registrations: listOf(isSavedPaymentMethod) }),
  refreshPaymentMethod: recordOf({ value: optional(is.text), details: optional(is.text) }),
  getGatewayEnrollmentURL: recordOf({ status: is.code, url: optional(is.text), errorDescription: optional(is.text) }),
  getWithdrawalLimits: recordOf({ brandLimits: recordOf({ limits: listOf(isWithdrawalLimit) }) }),
  getWithdrawalDetails: isWithdrawalOutcome,
  postWithdrawalDetails: isWithdrawalOutcome,
  getWithdrawalRegistrationDetails: isWithdrawalOutcome,
  thirdPartyDetermination: isWithdrawalOutcome,
  resumeWithdrawal: isWithdrawalOutcome,
  searchWithdrawals: listOf(isFoundWithdrawal),
  cancelWithdrawal: isStatusReply,
} satisfies ReplyChecks
